using System.Buffers;
using System.Buffers.Binary;
using System.Text;

namespace Vantora.Core;

/// <summary>Writes the fields of a message or a record in order: big-endian numbers, texts behind their length.</summary>
internal sealed class DataWriter
{
    private readonly ArrayBufferWriter<byte> _buffer = new();

    public ReadOnlySpan<byte> Written => _buffer.WrittenSpan;

    public int Length => _buffer.WrittenCount;

    /// <summary>Writes the low 8 bits.</summary>
    public void WriteByte(int value)
    {
        _buffer.GetSpan(1)[0] = (byte)value;
        _buffer.Advance(1);
    }

    public void WriteBoolean(bool value) => WriteByte(value ? 1 : 0);

    /// <summary>Writes the low 16 bits.</summary>
    public void WriteShort(int value)
    {
        BinaryPrimitives.WriteInt16BigEndian(_buffer.GetSpan(2), (short)value);
        _buffer.Advance(2);
    }

    public void WriteInt(int value)
    {
        BinaryPrimitives.WriteInt32BigEndian(_buffer.GetSpan(4), value);
        _buffer.Advance(4);
    }

    public void WriteLong(long value)
    {
        BinaryPrimitives.WriteInt64BigEndian(_buffer.GetSpan(8), value);
        _buffer.Advance(8);
    }

    public void WriteDouble(double value) => WriteLong(BitConverter.DoubleToInt64Bits(value));

    /// <summary>Only the low 8 bits of the character arrive; the byte before them is 0.</summary>
    public void WriteChar(char character) => WriteShort((byte)character);

    /// <summary>Writes a text of up to 65,535 bytes; a longer one has no form on the wire.</summary>
    public void WriteUTF(string text)
    {
        int length = Encoding.UTF8.GetByteCount(text);
        if (length > ushort.MaxValue)
            throw new ArgumentException("The text is too long to be sent or stored.", nameof(text));
        WriteShort(length);
        Encoding.UTF8.GetBytes(text, _buffer.GetSpan(length));
        _buffer.Advance(length);
    }

    public void Write(ReadOnlySpan<byte> bytes) => _buffer.Write(bytes);
}
