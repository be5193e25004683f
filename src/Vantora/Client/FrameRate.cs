namespace Vantora.Client;

/// <summary>How many frames the player gets in a second.</summary>
internal sealed class FrameRate
{
    private const int Period = 1000;

    private long _begin;
    private int _frames;

    /// <summary>The average of the last second.</summary>
    public int PerSecond { get; private set; }

    /// <summary>Another frame has begun.</summary>
    /// <param name="now">The machine's milliseconds.</param>
    public void Count(long now)
    {
        _frames++;
        if (now - _begin < Period)
            return;
        PerSecond = (int)(_frames * 1000L / (now - _begin));
        (_begin, _frames) = (now, 0);
    }
}
