using Vantora.Client;
using Vantora.Draw;

namespace Vantora.World.Effects;

/// <summary>Short texts that rise from the place of a hit or a gain, stay for a moment and vanish. Five at a time.</summary>
internal sealed class FlyingTexts(GameClient client)
{
    private const int Step = 5;
    private const int Way = 14;
    private const int TicksAtEnd = 25;

    private readonly FlyingText[] _texts = new FlyingText[5];

    /// <param name="text">Dropped while all places are taken, or while the player sees the other client.</param>
    /// <param name="x">Middle of the text.</param>
    /// <param name="y">Its upper edge.</param>
    /// <param name="colour">How it is written.</param>
    /// <param name="rises">Texts that sink may cover each other.</param>
    public void Add(string text, int x, int y, FlyingTextColour colour, bool rises = true)
    {
        int slot = Array.FindIndex(_texts, static t => t.Text is null);
        if (slot < 0 || !client.IsShown)
            return;
        _texts[slot] = new FlyingText { Text = text, X = x, Y = y, Start = y, Step = rises ? -Step : Step, Way = Way, Colour = colour };
        if (rises)
            RiseAbove(slot);
    }

    public void Clear() => Array.Clear(_texts);

    public void Update()
    {
        foreach (ref var text in _texts.AsSpan())
        {
            if (text.Text is null)
                continue;
            if (text.Travelled > text.Way)
            {
                if (++text.Waited >= TicksAtEnd)
                    text = default;
                continue;
            }

            text.Travelled += Step;
            text.Y += text.Step;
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

    /// <summary>A text goes on above those that would end at about the same place.</summary>
    private void RiseAbove(int slot)
    {
        ref var text = ref _texts[slot];
        for (int i = 0; i < _texts.Length; i++)
        {
            ref readonly var other = ref _texts[i];
            if (i == slot || other.Text is null || Math.Abs(text.X - other.X) > 25 || Math.Abs(text.End - other.End) > 9)
                continue;
            text.Way = text.Start - other.End + 15;
            i = -1;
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
        public int X, Y, Start, Step, Travelled, Way, Waited;
        public FlyingTextColour Colour;

        public readonly int End => Start - Way;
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
