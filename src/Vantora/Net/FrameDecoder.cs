namespace Vantora.Net;

/// <summary>A message as it arrived: its command and its fields.</summary>
internal readonly record struct Message(sbyte Command, byte[] Body);

/// <summary>Cuts the bytes of one connection into messages, however they are split on their way.</summary>
/// <param name="longForms">Commands whose length has three bytes instead of two.</param>
internal sealed class FrameDecoder(IReadOnlySet<Command> longForms)
{
    /// <summary>A body gets this much room at once; more only as its bytes arrive, whatever length was announced.</summary>
    private const int FirstRoom = ushort.MaxValue;

    private readonly byte[] _head = new byte[4];
    private readonly bool[] _isLong = [.. Enumerable.Range(0, 256).Select(command => longForms.Contains((Command)(sbyte)command))];
    private int _headCount;
    private byte[]? _body;
    private int _bodyCount;
    private int _length;

    /// <summary>Set between two messages, as soon as the server has given it.</summary>
    public KeyStream? Key { private get; set; }

    /// <summary>Uses up bytes until a message is complete. False when they end before that: the rest comes with the next ones.</summary>
    public bool TryRead(ref ReadOnlySpan<byte> bytes, out Message message)
    {
        message = default;
        if (_body is null && !TryReadHead(ref bytes))
            return false;
        if (!TryReadBody(ref bytes))
            return false;
        message = new Message((sbyte)_head[0], _body!);
        _body = null;
        _headCount = 0;
        return true;
    }

    private bool TryReadHead(ref ReadOnlySpan<byte> bytes)
    {
        do
        {
            if (bytes.IsEmpty)
                return false;
            _head[_headCount++] = Key?.Apply(bytes[0]) ?? bytes[0];
            bytes = bytes[1..];
        }
        while (_headCount < (_isLong[_head[0]] ? 4 : 3));

        _length = _isLong[_head[0]]
            ? (_head[1] ^ 0x80) | (_head[2] ^ 0x80) << 8 | (_head[3] ^ 0x80) << 16
            : _head[1] << 8 | _head[2];
        _body = _length == 0 ? [] : new byte[Math.Min(_length, FirstRoom)];
        _bodyCount = 0;
        return true;
    }

    private bool TryReadBody(ref ReadOnlySpan<byte> bytes)
    {
        while (_bodyCount < _length)
        {
            if (bytes.IsEmpty)
                return false;
            if (_bodyCount == _body!.Length)
                Array.Resize(ref _body, Math.Min(_length, _body.Length * 2));
            int count = Math.Min(bytes.Length, _body.Length - _bodyCount);
            var arrived = _body.AsSpan(_bodyCount, count);
            bytes[..count].CopyTo(arrived);
            Key?.Apply(arrived);
            bytes = bytes[count..];
            _bodyCount += count;
        }

        return true;
    }
}
