using System.Buffers.Binary;
using System.Text;

namespace Vantora.Core;

/// <summary>Reads the fields of a message or a record in order: big-endian numbers, texts behind their length.</summary>
internal sealed class DataReader(ReadOnlyMemory<byte> data, int numberForm = 0)
{
    private int _mark;

    public int Position { get; private set; }

    /// <summary>Bytes left.</summary>
    public int Available => data.Length - Position;

    public sbyte ReadByte() => (sbyte)Take(1)[0];

    public int ReadUnsignedByte() => Take(1)[0];

    public short ReadShort() => BinaryPrimitives.ReadInt16BigEndian(Take(2));

    public int ReadUnsignedShort() => BinaryPrimitives.ReadUInt16BigEndian(Take(2));

    public int ReadInt() => BinaryPrimitives.ReadInt32BigEndian(Take(4));

    public long ReadLong() => BinaryPrimitives.ReadInt64BigEndian(Take(8));

    public double ReadDouble() => BinaryPrimitives.ReadDoubleBigEndian(Take(8));

    /// <summary>True for 1 to 127 only: that is how servers mean it.</summary>
    public bool ReadBoolean() => ReadByte() > 0;

    /// <summary>A text in composed form, so that every Vietnamese letter is one character.</summary>
    public string ReadUTF()
    {
        int length = ReadShort();
        if (length < 0)
            throw new EndOfDataException();
        return Encoding.UTF8.GetString(Take(length)).Composed();
    }

    /// <summary>The next text, or null when none is left that is whole.</summary>
    public string? TryReadUTF()
    {
        try
        {
            return ReadUTF();
        }
        catch (EndOfDataException)
        {
            return null;
        }
    }

    /// <summary>A number whose width on the wire depends on the server.</summary>
    public double ReadNumber() => numberForm switch
    {
        1 => ReadInt(),
        2 => ReadDouble(),
        _ => ReadLong(),
    };

    /// <summary>The same number as <see cref="ReadNumber"/>, whole; what doesn't fit becomes the nearest value that does.</summary>
    public long ReadNumberAsLong() => numberForm switch
    {
        1 => ReadInt(),
        2 => (long)ReadDouble(),
        _ => ReadLong(),
    };

    /// <summary>The next bytes. A length that is negative or larger than what is left fails before anything is allocated.</summary>
    public byte[] ReadBytes(int length) => Take(length).ToArray();

    /// <summary>Bytes behind their 32-bit length; null when there are fewer than two or they end early.</summary>
    public byte[]? ReadByteArray()
    {
        try
        {
            int length = ReadInt();
            return length <= 1 ? null : ReadBytes(length);
        }
        catch (EndOfDataException)
        {
            return null;
        }
    }

    /// <summary>Entries behind their number. A number that can't be true fails before anything is allocated.</summary>
    public T[] ReadArray<T>(int count, Func<DataReader, T> read)
    {
        if ((uint)count > (uint)Available)
            throw new EndOfDataException();
        var entries = new T[count];
        for (int i = 0; i < count; i++)
            entries[i] = read(this);
        return entries;
    }

    /// <summary>Remembers this place for <see cref="Reset"/>.</summary>
    public void Mark() => _mark = Position;

    public void Reset() => Position = _mark;

    private ReadOnlySpan<byte> Take(int length)
    {
        if ((uint)length > (uint)Available)
        {
            Position = data.Length;
            throw new EndOfDataException();
        }

        var taken = data.Span.Slice(Position, length);
        Position += length;
        return taken;
    }
}

/// <summary>A message or record ended before the field that was to be read.</summary>
internal sealed class EndOfDataException() : Exception("The data ends early.");
