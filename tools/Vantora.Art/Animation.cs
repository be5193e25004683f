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

    private static SKPointI[] Pack(SKSizeI[] sizes, int lastPlace, string path)
    {
        if (sizes.Length > sbyte.MaxValue || sizes.Any(s => Math.Max(s.Width, s.Height) > LargestByte))
            throw new InvalidDataException(path + ": more than 127 pieces, or one above 255 units");
        return Packing.Pack(sizes, 2 * LargestByte, lastPlace) ?? throw new InvalidDataException(path + ": the frames don't fit into one picture");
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
