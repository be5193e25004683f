namespace Vantora.World.Speech;

/// <summary>How long a line of speech stays.</summary>
internal enum BubbleStyle
{
    /// <summary>As long as it takes to read.</summary>
    Ordinary,

    /// <summary>Kept, but not shown.</summary>
    Silent,

    /// <summary>With a bar that runs out.</summary>
    Timed = 3,
}

/// <summary>Something that somebody said.</summary>
internal sealed class BubbleLine(string text, int displayTicks, Char? speaker = null, bool isYellowName = false)
{
    public string Text { get; } = text;

    /// <summary>Updates for which it is shown.</summary>
    public int DisplayTicks { get; } = displayTicks;

    /// <summary>Who chats; null for a line without a name.</summary>
    public Char? Speaker { get; } = speaker;
    public bool IsYellowName { get; } = isYellowName;

    /// <summary>Steps of a tenth of a second that are left to a timed line.</summary>
    public int CountdownLeft { get; set; }
    public int CountdownTotal { get; init; }
    public long LastStep { get; set; }
}
