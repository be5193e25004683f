using Vantora.Core;
using Vantora.Draw;

namespace Vantora.Data;

/// <summary>
/// An animation cut from one picture: pieces of it, frames that place pieces around a point, and the order of the frames. Until
/// its data has come it is empty and draws nothing.
/// </summary>
internal sealed class DataEffectTemplate(int templateId)
{
    /// <summary>From this number on, an effect has an order of frames for each status of its owner.</summary>
    private const int FirstWithStates = 201;
    private const int StateCount = 16;

    /// <summary>Ends the frames of a status in the data: -500 status 0, -501 status 1 and so on.</summary>
    private const int StateMark = 500;

    private static readonly int[] FirstFrameOnly = [0];

    private Piece?[] _pieces = [];
    private FramePart[][] _frames = [];
    private int[][] _stateSequences = [];

    public int TemplateId { get; } = templateId;
    public TextureImage? Image { get; set; }

    /// <summary>Frame numbers in the order in which they play.</summary>
    public int[] Sequence { get; private set; } = [];

    /// <summary>Size of the first frame.</summary>
    public int Width { get; private set; }
    public int Height { get; private set; }

    /// <summary>The order of frames while the owner is in a status.</summary>
    public int[] StateSequence(int status)
    {
        if (_stateSequences.Length == 0)
            return FirstFrameOnly;
        var sequence = _stateSequences[status < _stateSequences.Length ? status : 0];
        return sequence.Length == 0 ? FirstFrameOnly : sequence;
    }

    /// <summary>Upper and lower edge of the first frame, seen from its point.</summary>
    public (int Top, int Bottom) FirstFrameSpan()
    {
        int top = int.MaxValue, bottom = int.MinValue;
        foreach (var part in _frames.Length > 0 ? _frames[0] : [])
        {
            top = Math.Min(top, part.Dy);
            bottom = Math.Max(bottom, part.Dy + (Find(part.PieceId)?.Height ?? 0));
        }

        return top < bottom ? (top, bottom) : (Height < 1 ? -24 : -Height, 0);
    }

    /// <summary>Reads the animation. A failure keeps the frames that came whole, in their order, or else what was there.</summary>
    /// <param name="data">The animation.</param>
    /// <param name="hasWidePlaces">Pieces lie at places of 16 bits in the picture.</param>
    /// <param name="hasStates">The order of frames names the statuses that it is for.</param>
    public void Read(DataReader data, bool hasWidePlaces = false, bool hasStates = true)
    {
        var pieces = data.ReadArray(data.ReadByte(), m => new Piece(
            m.ReadUnsignedByte(),
            hasWidePlaces ? m.ReadShort() : m.ReadUnsignedByte(),
            hasWidePlaces ? m.ReadShort() : m.ReadUnsignedByte(),
            m.ReadUnsignedByte(),
            m.ReadUnsignedByte()));
        var frames = new List<FramePart[]>();
        int[]? values = null;
        try
        {
            for (int count = data.ReadShort(); count > 0; count--)
                frames.Add(data.ReadArray(data.ReadByte(), static m => new FramePart(m.ReadShort(), m.ReadShort(), m.ReadUnsignedByte())));
            values = data.ReadArray(data.ReadShort(), static m => (int)m.ReadShort());
        }
        finally
        {
            if (frames.Count > 0)
                Take(pieces, [.. frames], values ?? [.. Enumerable.Range(0, frames.Count)], hasStates);
        }
    }

    /// <param name="g">Where to draw.</param>
    /// <param name="frame">Number of the frame; one that doesn't exist draws nothing.</param>
    /// <param name="x">The point that all pieces are placed around.</param>
    /// <param name="y">The point that all pieces are placed around.</param>
    /// <param name="transform">None, mirrored, or mirrored and turned.</param>
    public void PaintFrame(DrawContext g, int frame, int x, int y, Transform transform = Transform.None)
    {
        if (Image is null || (uint)frame >= (uint)_frames.Length)
            return;
        int side = transform == Transform.None ? 1 : -1;
        var anchor = transform switch
        {
            Transform.None => Anchor.TopLeft,
            Transform.Mirror => Anchor.Top | Anchor.Right,
            _ => Anchor.Center,
        };
        foreach (var part in _frames[frame])
        {
            if (Find(part.PieceId) is { } piece)
                g.DrawRegion(Image, piece.X, piece.Y, piece.Width, piece.Height, transform, x + side * part.Dx, y + part.Dy, anchor);
        }
    }

    private void Take(Piece[] pieces, FramePart[][] frames, int[] values, bool hasStates)
    {
        _pieces = new Piece?[pieces.Length == 0 ? 0 : pieces.Max(static piece => piece.Id) + 1];
        foreach (var piece in pieces)
            _pieces[piece.Id] = piece;
        _frames = frames;
        Sequence = values;
        _stateSequences = hasStates && TemplateId >= FirstWithStates ? SplitByState(values) : [];
        Measure(pieces);
    }

    private static int[][] SplitByState(int[] values)
    {
        var states = new int[StateCount][];
        Array.Fill(states, []);
        var run = new List<int>();
        foreach (int value in values)
        {
            if (value >= 0)
            {
                run.Add(value);
                continue;
            }

            int state = Math.Abs(value + StateMark);
            if (state < StateCount)
                states[state] = [.. run];
            run.Clear();
        }

        for (int state = 0; state < StateCount; state++)
        {
            if (states[state].Length == 0)
                states[state] = states[2];
        }

        return states;
    }

    private void Measure(Piece[] pieces)
    {
        int left = 0, top = 0, right = 0, bottom = 0;
        foreach (var part in _frames.Length > 0 ? _frames[0] : [])
        {
            if (part.PieceId >= pieces.Length)
                continue;
            var piece = pieces[part.PieceId];
            left = Math.Min(left, part.Dx);
            top = Math.Min(top, part.Dy);
            right = Math.Max(right, part.Dx + piece.Width);
            bottom = Math.Max(bottom, part.Dy + piece.Height);
        }

        (Width, Height) = (right - left, bottom - top);
    }

    private Piece? Find(int id) => id < _pieces.Length ? _pieces[id] : null;

    private readonly record struct Piece(int Id, int X, int Y, int Width, int Height);

    private readonly record struct FramePart(int Dx, int Dy, int PieceId);
}
