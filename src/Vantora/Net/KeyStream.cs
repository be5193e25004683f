namespace Vantora.Net;

/// <summary>The key as one direction of a connection uses it: byte after byte, from the start again at its end.</summary>
internal sealed class KeyStream(byte[] key)
{
    private int _position;

    /// <summary>Decodes a key that has arrived: each of its bytes was combined with the one before it.</summary>
    public static byte[] Unfold(ReadOnlySpan<byte> received)
    {
        byte[] key = received.ToArray();
        for (int i = 1; i < key.Length; i++)
            key[i] ^= key[i - 1];
        return key;
    }

    public byte Apply(byte value)
    {
        value ^= key[_position];
        if (++_position == key.Length)
            _position = 0;
        return value;
    }

    public void Apply(Span<byte> bytes)
    {
        int position = _position;
        foreach (ref byte value in bytes)
        {
            value ^= key[position];
            if (++position == key.Length)
                position = 0;
        }

        _position = position;
    }
}
