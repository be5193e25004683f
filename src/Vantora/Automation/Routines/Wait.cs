namespace Vantora.Automation.Routines;

/// <summary>What a routine waits for before it goes on. The default value lets one tick pass.</summary>
/// <param name="Milliseconds">At least so long, or at most, if something else is awaited, too.</param>
/// <param name="Until">What has to come about.</param>
internal readonly record struct Wait(long Milliseconds, Func<bool>? Until = null)
{
    public static Wait Tick => default;

    public static Wait Seconds(double seconds) => new((long)(seconds * 1000));

    /// <summary>Until something has come about, but no longer than a time if one is given. The routine looks for itself what came first.</summary>
    public static Wait For(Func<bool> until, double seconds = double.MaxValue / 1000) => new((long)(seconds * 1000), until);

    public bool IsOver(long waited) => waited >= Milliseconds || Until?.Invoke() == true;
}
