using Vantora.Client;

namespace Vantora.Automation.Overlay;

/// <summary>How long a message takes to the server and back, measured every other second.</summary>
internal sealed class Latency(GameClient client)
{
    private const int Pause = 2000, LongestWait = 5000;

    private Task<int>? _measuring;
    private long _changed = long.MinValue / 2;

    /// <summary>The last answer; 0 before there is one.</summary>
    public int Milliseconds { get; private set; }

    public void Update()
    {
        long passed = client.Clock.Now - _changed;
        if (_measuring is { IsCompleted: true } answer)
        {
            if (answer is { IsCompletedSuccessfully: true, Result: > 0 })
                Milliseconds = answer.Result;
            (_measuring, _changed) = (null, client.Clock.Now);
        }
        else if (_measuring is not null && passed > LongestWait)
        {
            (_measuring, _changed) = (null, client.Clock.Now);
        }
        else if (_measuring is null && passed > Pause && client.MainConnection.Host is { } host)
        {
            (_measuring, _changed) = (client.App.Machine.MeasureRoundTrip(host), client.Clock.Now);
        }
    }
}
