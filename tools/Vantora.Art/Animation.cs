using System.Buffers.Binary;
using System.Globalization;
using SkiaSharp;

namespace Vantora.Art;

/// <summary>
/// The frames of a drawing packed into one picture, with the description that the game reads beside it:
/// the pieces of the picture, the piece and offset of each frame, and the order in which the frames play.
/// </summary>
internal sealed class Animation : IDisposable
{
    private const int Gap = 1;
    private const int LargestByte = byte.MaxValue;

    private readonly List<Frame> _pieces = [];
    private readonly List<int> _pieceOfFrame = [];
    private readonly List<SKPointI> _offsets = [];
    private readonly SKPointI[] _places;
    private readonly short[] _order;
    private readonly bool _wide;

    /// <param name="wide">Two bytes for a piece's place, as in the messages of the server; packaged files have one.</param>
    public Animation(Drawing drawing, bool wide)
    {
        _wide = wide;
        var frames = Frame.Cut(drawing);
        int[] used = drawing.UsedFrames is { } list ? [.. Order(list)] : [.. Enumerable.Range(0, frames.Count)];
        foreach (var frame in used.Select(n => frames[n]))
        {
            int known = _pieces.FindIndex(p => HaveSamePixels(p, frame));
            _offsets.Add(new SKPointI(frame.X, frame.Y));
            _pieceOfFrame.Add(known < 0 ? _pieces.Count : known);
            if (known < 0)
                _pieces.Add(frame);
        }

        _order = [.. Order(drawing.PlayingOrder ?? "0").Select(n => (short)n)];
        _places = Pack([.. _pieces.Select(p => p.Size)], wide ? short.MaxValue : LargestByte, drawing.Path);
        Picture = Draw();
    }

    public SKBitmap Picture { get; }

    /// <summary>"0x8 1x4 2" is frame 0 eight times, frame 1 four times, frame 2 once.</summary>
    public static IEnumerable<int> Order(string text) =>
        text.Split(' ', StringSplitOptions.RemoveEmptyEntries).SelectMany(run =>
        {
            string[] parts = run.Split('x');
            int count = parts.Length > 1 ? int.Parse(parts[1], CultureInfo.InvariantCulture) : 1;
            return Enumerable.Repeat(int.Parse(parts[0], CultureInfo.InvariantCulture), count);
        });

    public byte[] Describe()
    {
        using var bytes = new MemoryStream();
        void Byte(int value) => bytes.WriteByte((byte)value);
        void Short(int value)
        {
            Span<byte> two = stackalloc byte[2];
            BinaryPrimitives.WriteInt16BigEndian(two, (short)value);
            bytes.Write(two);
        }

        Byte(_pieces.Count);
        for (int i = 0; i < _pieces.Count; i++)
        {
            Byte(i);
            foreach (int place in (int[])[_places[i].X, _places[i].Y])
            {
                if (_wide)
                    Short(place);
                else
                    Byte(place);
            }

            Byte(_pieces[i].Size.Width);
            Byte(_pieces[i].Size.Height);
        }

        Short(_offsets.Count);
        for (int i = 0; i < _offsets.Count; i++)
        {
            Byte(1);
            Short(_offsets[i].X);
            Short(_offsets[i].Y);
            Byte(_pieceOfFrame[i]);
        }

        Short(_order.Length);
        foreach (short frame in _order)
            Short(frame);
        return bytes.ToArray();
    }

    public void Dispose()
    {
        Picture.Dispose();
        _pieces.ForEach(p => p.Dispose());
    }

    private static bool HaveSamePixels(Frame a, Frame b) =>
        a.Size == b.Size && a.Bitmap.GetPixelSpan().SequenceEqual(b.Bitmap.GetPixelSpan());

    /// <summary>Of all widths the one that gives the smallest picture whose pieces begin where the game can look for them.</summary>
    private static SKPointI[] Pack(SKSizeI[] sizes, int lastPlace, string path)
    {
        if (sizes.Length > sbyte.MaxValue || sizes.Any(s => Math.Max(s.Width, s.Height) > LargestByte))
            throw new InvalidDataException(path + ": more than 127 pieces, or one above 255 units");
        (SKPointI[] Places, int Area) best = ([], int.MaxValue);
        for (int width = sizes.Max(s => s.Width); width <= 2 * LargestByte; width += 4)
        {
            var (places, area) = Shelves(sizes, width, lastPlace);
            if (area < best.Area && places.All(p => Math.Max(p.X, p.Y) <= lastPlace))
                best = (places, area);
        }

        return best.Places.Length > 0 ? best.Places : throw new InvalidDataException(path + ": the frames don't fit into one picture");
    }

    /// <summary>Pieces of like height share a shelf. The widest ends its shelf and the highest shelf comes last: only where a piece begins is limited.</summary>
    private static (SKPointI[] Places, int Area) Shelves(SKSizeI[] sizes, int width, int lastPlace)
    {
        var shelves = new List<List<int>> { new() };
        foreach (int i in Enumerable.Range(0, sizes.Length).OrderByDescending(i => sizes[i].Height))
        {
            int[] widths = [.. shelves[^1].Append(i).Select(n => sizes[n].Width + Gap)];
            if (widths.Sum() - Gap > width || widths.Sum() - widths.Max() > lastPlace)
                shelves.Add([]);
            shelves[^1].Add(i);
        }

        var places = new SKPointI[sizes.Length];
        int y = 0, used = 0;
        foreach (var shelf in Enumerable.Reverse(shelves))
        {
            int x = 0;
            foreach (int i in shelf.OrderBy(i => sizes[i].Width))
            {
                places[i] = new SKPointI(x, y);
                x += sizes[i].Width + Gap;
            }

            used = Math.Max(used, x);
            y += shelf.Max(i => sizes[i].Height) + Gap;
        }

        return (places, used * y);
    }

    private SKBitmap Draw()
    {
        int width = _places.Select((p, i) => p.X + _pieces[i].Size.Width).Max(), height = _places.Select((p, i) => p.Y + _pieces[i].Size.Height).Max();
        var picture = Bitmaps.Blank(width * Drawing.Scale, height * Drawing.Scale);
        using var canvas = new SKCanvas(picture);
        for (int i = 0; i < _pieces.Count; i++)
            canvas.DrawBitmap(_pieces[i].Bitmap, _places[i].X * Drawing.Scale, _places[i].Y * Drawing.Scale, SKSamplingOptions.Default);
        return picture;
    }
}
