namespace Vantora.LocalServer;

/// <summary>Hides the bytes of one direction of a connection. Each direction walks through the key on its own.</summary>
internal sealed class StreamKey
{
    private readonly byte[] _key;
    private int _position;

    /// <param name="sent">The bytes as they travel in the handshake; each one is mixed with all before it.</param>
    public StreamKey(ReadOnlySpan<byte> sent)
    {
        _key = sent.ToArray();
        for (int i = 1; i < _key.Length; i++)
            _key[i] ^= _key[i - 1];
    }

    /// <summary>Hides plain bytes, or makes hidden ones plain again.</summary>
    public void Apply(Span<byte> bytes)
    {
        foreach (ref byte b in bytes)
        {
            b ^= _key[_position];
            _position = _position + 1 == _key.Length ? 0 : _position + 1;
        }
    }
}
