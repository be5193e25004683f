using Vantora.Client;

namespace Vantora.Automation.Routines;

/// <summary>
/// Work that takes its time: it does something, says what it waits for, and goes on from there in a later tick. Whoever stops it
/// simply forgets it; its "finally" blocks run.
/// </summary>
/// <param name="client">Whose time passes.</param>
/// <param name="name">What it does, for the log.</param>
/// <param name="steps">The work; each "yield return" is a <see cref="Wait"/>.</param>
internal sealed class Routine(GameClient client, string name, IEnumerable<Wait> steps)
{
    private readonly IEnumerator<Wait> _steps = steps.GetEnumerator();
    private Wait _wait;
    private long _since;
    private bool _isActing;

    public bool IsRunning { get; private set; } = true;

    /// <summary>It ended by a mistake; to start it again at once would only repeat that.</summary>
    public bool HasFailed { get; private set; }

    public void Update()
    {
        long now = client.Clock.Now;
        if (!IsRunning || !_wait.IsOver(now - _since))
            return;
        _isActing = true;
        try
        {
            IsRunning = _steps.MoveNext() && IsRunning;
            (_wait, _since) = (_steps.Current, now);
        }
        catch (Exception e)
        {
            client.Log.Failure(name, e);
            IsRunning = false;
            HasFailed = true;
        }

        _isActing = false;
        if (!IsRunning)
            _steps.Dispose();
    }

    /// <summary>It may also stop itself, by what it does: then it ends at its next wait.</summary>
    public void Stop()
    {
        IsRunning = false;
        if (!_isActing)
            _steps.Dispose();
    }
}
