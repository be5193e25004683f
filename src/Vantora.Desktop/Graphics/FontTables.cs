using System.Buffers.Binary;

namespace Vantora.Desktop;

/// <summary>The exact measures in a font file. The library rounds them to whole pixels, which runs small words together.</summary>
internal sealed class FontTables
{
    private readonly byte[] _file;
    private readonly int _metrics, _metricCount;
    private readonly int _characters;

    public FontTables(byte[] file)
    {
        _file = file;
        int head = Table("head"), lines = Table("hhea"), map = Table("cmap");
        UnitsPerEm = Unsigned(head + 18);
        Ascent = Signed(lines + 4);
        Descent = -Signed(lines + 6);
        _metricCount = Unsigned(lines + 34);
        _metrics = Table("hmtx");
        for (int i = 0; i < Unsigned(map + 2); i++)
        {
            int table = map + Offset(map + 8 + i * 8);
            if (Unsigned(table) == 4)
                _characters = table;
        }

        if (_characters == 0)
            throw new InvalidDataException("The font has no table of characters that this program can read.");
    }

    public int UnitsPerEm { get; }
    public int Ascent { get; }

    /// <summary>Positive.</summary>
    public int Descent { get; }

    public int Advance(int codePoint) => Unsigned(_metrics + 4 * Math.Min(GlyphOf(codePoint), _metricCount - 1));

    /// <summary>0 when the font lacks the character.</summary>
    public int GlyphOf(int codePoint)
    {
        if (codePoint > 0xffff)
            return 0;
        int doubled = Unsigned(_characters + 6);
        int ends = _characters + 14, starts = ends + doubled + 2, shifts = starts + doubled, ranges = shifts + doubled;
        for (int i = 0; i < doubled; i += 2)
        {
            if (Unsigned(ends + i) < codePoint)
                continue;
            int start = Unsigned(starts + i), range = Unsigned(ranges + i), shift = Unsigned(shifts + i);
            if (start > codePoint)
                return 0;
            if (range == 0)
                return (codePoint + shift) & 0xffff;
            int glyph = Unsigned(ranges + i + range + 2 * (codePoint - start));
            return glyph == 0 ? 0 : (glyph + shift) & 0xffff;
        }

        return 0;
    }

    private int Table(string name)
    {
        for (int i = 0; i < Unsigned(4); i++)
        {
            int entry = 12 + i * 16;
            if (name.AsSpan().SequenceEqual([(char)_file[entry], (char)_file[entry + 1], (char)_file[entry + 2], (char)_file[entry + 3]]))
                return Offset(entry + 8);
        }

        throw new InvalidDataException($"The font lacks its table {name}.");
    }

    private int Unsigned(int at) => BinaryPrimitives.ReadUInt16BigEndian(_file.AsSpan(at));

    private int Signed(int at) => BinaryPrimitives.ReadInt16BigEndian(_file.AsSpan(at));

    private int Offset(int at) => BinaryPrimitives.ReadInt32BigEndian(_file.AsSpan(at));
}
