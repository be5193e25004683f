using static Vantora.Art.Effects.EffectSheet;

namespace Vantora.Art.Effects;

/// <summary>
/// The general, a boss who is an ordinary character until he attacks. Then the game shows these frames,
/// so they are made of his own parts in their poses.
/// </summary>
internal static class General
{
    private const int Side = 116;

    private static readonly Lazy<Poses.Figure> Figure = new(() => new Poses.Figure("tuong-head", "giap-body", "giap-legs"));

    /// <summary>Raising the ground: a gathering light, then the fist that sends the wave. From frame 6 on: getting ready to dash.</summary>
    private static readonly int[] Wave = [0, 17, 18, 18, 11, 13, 24, 24, 17, 20, 16];

    /// <summary>Thirteen frames of a challenge, four of the dash; then the wave itself.</summary>
    private static readonly int[] Dash = [0, 1, 17, 18, 11, 11, 14, 14, 13, 13, 20, 20, 0, 15, 16, 15, 16];
    private const int WaveFrames = 4;

    public static readonly EffectSheet[] Sheets =
    [
        new("x4/effectdata/102/img", Side, 92, Side / 2, 84, Wave.Length, Play("0"), ShowWave),
        new("x4/effectdata/103/img", Side, 92, Side / 2, 84, Dash.Length + WaveFrames, Play("17x2 18x2 19x3 20x3"), ShowDash),
    ];

    private static void ShowWave(Pen pen, int i)
    {
        if (i is > 0 and < 5)
        {
            pen.Ring(0, -1, 14 + 5 * i, 3 + i, 2, Glow.Fire.Pale, .9);
            for (int k = 0; k < 5; k++)
                pen.Flame(-24 + 12 * k, 0, 9, 8 + 4 * i + 5 * (k % 2), k % 2 == 0 ? 2 : -2, Glow.Fire);
        }

        Stand(pen, Wave[i]);
        if (i == 5)
            pen.Group(1, "translate(11 -17)", () => pen.Slash(24, 62, 9, 4, Glow.Fire));
        if (i > 6)
            pen.Flash(12, -20, 5 + 2 * (i - 6), 8, 15 * i, Glow.Gold);
    }

    private static void ShowDash(Pen pen, int i)
    {
        if (i >= Dash.Length)
        {
            int step = i - Dash.Length;
            for (int k = 0; k < 4; k++)
                pen.Flame(-18 + 12 * k, 0, 13, new[] { 18, 36, 30, 14 }[step] + 8 * ((k + step) % 2), step % 2 == 0 ? 3 : -3, Glow.Fire);
            pen.Oval(0, 0, 28, 4, Glow.Fire.Pale, .7);
            return;
        }

        bool dashing = i >= 13;
        for (int k = 0; k < 5 && dashing; k++)
            pen.Line($"M{-54 + k % 2 * 9 + i % 2 * 4} {-8 - 8 * k}H{-16 + k % 3 * 3}", k % 2 == 0 ? Glow.Gold.Strong : Glow.Gold.Core, 3 - k % 2, .8);
        if (i is > 3 and < 12)
            pen.Ring(0, -26, 20 + 2 * (i - 3), 22 + (i - 3), 2, Glow.Gold.Strong, .9 - .09 * (i - 3));
        Stand(pen, Dash[i]);
        if (dashing)
            pen.Group(1, "translate(3 -18)", () => pen.Slash(26, 50 + 8 * (i % 2), 10, 0, Glow.Gold));
    }

    private static void Stand(Pen pen, int pose)
    {
        foreach (var (picture, x, y) in Figure.Value.In(pose))
            pen.Picture(picture, x, y);
    }
}
