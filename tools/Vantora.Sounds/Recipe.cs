namespace Vantora.Sounds;

/// <summary>How one clip is made: what plays in it, in how large a room, and how loud it is at its peak.</summary>
internal sealed record Recipe(string Name, string Subject, double Length, Action<Clip, Ensemble> Play)
{
    public double Room { get; init; } = 0.12;
    public double Peak { get; init; } = 0.6;
    public bool Stereo { get; init; }
    public bool Loops { get; init; }
    public double Quality { get; init; } = 4;

    public Clip Render()
    {
        var clip = new Clip(Length, Stereo, Loops);
        // The name gives the seed, so a clip keeps its bytes when others come or go.
        Play(clip, new Ensemble(new Random(Name.Aggregate(17, (seed, letter) => unchecked(seed * 31 + letter)))));
        clip.Finish(Room, Peak);
        return clip;
    }
}
