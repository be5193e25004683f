using Vantora.Draw;

namespace Vantora.Automation.Overlay;

/// <summary>A line that is written anew only when what it tells has changed.</summary>
/// <param name="font">Font in which it is measured.</param>
/// <param name="write">Makes words of the facts.</param>
internal sealed class KeptText<T>(GameFont font, Func<T, GameFont, string> write)
    where T : IEquatable<T>
{
    private T? _facts;
    private bool _isWritten;

    public GameFont Font { get; } = font;
    public string Text { get; private set; } = "";
    public int Width { get; private set; }

    public void Tell(T facts)
    {
        if (_isWritten && facts.Equals(_facts))
            return;
        (_facts, _isWritten) = (facts, true);
        Text = write(facts, Font);
        Width = Font.WidthOf(Text);
    }
}
