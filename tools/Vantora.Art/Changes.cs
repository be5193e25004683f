using System.Diagnostics;
using Vantora.Art.Effects;

namespace Vantora.Art;

/// <summary>
/// What was drawn since the last commit. Sources are committed together with what they become, so the rest is up to date;
/// file times alone don't tell, since a fresh clone gives every file its own.
/// </summary>
internal sealed class Changes
{
    private const string Effects = "tools/Vantora.Art/Effects/";

    private readonly string _project;
    private readonly HashSet<string> _files;
    private readonly bool _haveNewEffects;

    private Changes(string project, HashSet<string> files)
    {
        _project = project;
        _files = files;
        _haveNewEffects = files.Any(file => file.StartsWith(Effects, StringComparison.Ordinal));
    }

    public static Changes Find(string project)
    {
        using var git = Process.Start(new ProcessStartInfo("git", ["status", "--porcelain", "-z", "--no-renames", "--untracked-files=all", "--", "art", Effects])
        {
            WorkingDirectory = project,
            RedirectStandardOutput = true,
        })!;
        string[] lines = git.StandardOutput.ReadToEnd().Split('\0', StringSplitOptions.RemoveEmptyEntries);
        git.WaitForExit();
        return git.ExitCode == 0
            ? new Changes(project, [.. lines.Select(line => line["XY ".Length..])])
            : throw new InvalidOperationException("git doesn't tell what has changed; \"all\" renders every picture");
    }

    /// <summary>Whether a picture has to be rendered. The text of a skeleton lies beside its drawing and counts as much.</summary>
    /// <param name="source">The drawing; an effect that is made by numbers has none and is as old as this program.</param>
    /// <param name="lender">Another drawing, from which it has some of its parts.</param>
    /// <param name="target">What it has become.</param>
    public bool Concern(string source, string? lender, string target)
    {
        if (!File.Exists(target))
            return true;
        if (!File.Exists(source))
            return _haveNewEffects && IsOlder(typeof(EffectBook).Assembly.Location);
        return HasChanged(source) || HasChanged(Path.ChangeExtension(source, ".json")) || (lender is not null && HasChanged(lender));

        bool HasChanged(string file) => _files.Contains(Path.GetRelativePath(_project, file).Replace('\\', '/')) && IsOlder(file);

        bool IsOlder(string file) => File.GetLastWriteTimeUtc(target) < File.GetLastWriteTimeUtc(file);
    }
}
