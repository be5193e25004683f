using Vantora.Client;
using Vantora.Draw;

namespace Vantora.World.Effects;

/// <summary>Short texts that rise from the place of a hit or a gain, stay for a moment and vanish. Five at a time.</summary>
internal sealed class FlyingTexts(GameClient client)
{
    private const int Step = 5;
    private const int Way = 15;
    private const int TicksAtEnd = 25;

    private readonly FlyingText[] _texts = new FlyingText[5];

    /// <param name="text">Dropped while all places are taken, or while the player sees the other client.</param>
    /// <param name="x">Middle of the text.</param>
    /// <param name="y">Its upper edge.</param>
    /// <param name="colour">How it is written.</param>
    public void Add(string text, int x, int y, FlyingTextColour colour)
    {
        int slot = Array.FindIndex(_texts, static t => t.Text is null);
        if (slot < 0 || !client.IsShown)
            return;
        var font = Font(colour);
        _texts[slot] = new FlyingText
        {
            Text = text,
            X = x,
            Y = y,
            End = y - Way,
            Width = font.WidthOf(text),
            Height = Math.Max(Way, font.Height),
            Colour = colour,
        };
        MakeRoom(slot);
    }

    public void Clear() => Array.Clear(_texts);

    public void Update()
    {
        foreach (ref var text in _texts.AsSpan())
        {
            if (text.Text is null)
                continue;
            if (text.Y != text.End)
                text.Y = Math.Max(text.End, text.Y - Step);
            else if (++text.Waited >= TicksAtEnd)
                text = default;
        }
    }

    public void Paint(DrawContext g)
    {
        foreach (ref readonly var text in _texts.AsSpan())
        {
            if (text.Text is null || !client.World.Camera.Sees(text.X, text.Y, 30))
                continue;
            Font(text.Colour).DrawString(g, text.Text, text.X, text.Y, TextAlign.Center);
        }
    }

    /// <summary>The newest text stands lowest: whatever it would cover makes room above it, and so on.</summary>
    private void MakeRoom(int slot)
    {
        ref readonly var text = ref _texts[slot];
        for (int i = 0; i < _texts.Length; i++)
        {
            ref var other = ref _texts[i];
            if (i == slot || other.Text is null || !text.Covers(other))
                continue;
            other.End = text.End - other.Height;
            other.Y = Math.Min(other.Y, text.Y - other.Height);
            MakeRoom(i);
        }
    }

    /// <summary>Large letters bring their contour with them.</summary>
    private GameFont Font(FlyingTextColour colour)
    {
        var fonts = client.Fonts;
        return colour switch
        {
            FlyingTextColour.Damage => fonts.Wound,
            FlyingTextColour.Yellow or FlyingTextColour.YellowOnBlack => fonts.LargeYellow,
            FlyingTextColour.Green or FlyingTextColour.GreenOnBlack => fonts.LargeGreen,
            FlyingTextColour.Critical => fonts.Critical,
            FlyingTextColour.Miss or FlyingTextColour.WhiteOnBlack => fonts.LargeWhite,
            FlyingTextColour.Crimson => fonts.Damage,
            FlyingTextColour.Hp => fonts.LargeRed,
            FlyingTextColour.Ki => fonts.LargeBlue,
            _ => fonts.LargeGrey,
        };
    }

    private struct FlyingText
    {
        public string? Text;
        public int X, Y, End, Width, Height, Waited;
        public FlyingTextColour Colour;

        /// <summary>Both would stand at the same place in the end.</summary>
        public readonly bool Covers(in FlyingText other) =>
            2 * Math.Abs(X - other.X) < Width + other.Width && End < other.End + other.Height && other.End < End + Height;
    }
}

/// <summary>The colours of flying texts, with the numbers that messages use.</summary>
internal enum FlyingTextColour
{
    Damage = 0,
    Yellow = 1,
    Green = 2,
    Critical = 3,
    Miss = 4,
    Crimson = 5,
    YellowOnBlack = 6,
    WhiteOnBlack = 7,
    GreenOnBlack = 8,
    Hp = 9,
    Ki = 10,

    /// <summary>Damage that a shield took.</summary>
    Shielded = 11,
}
