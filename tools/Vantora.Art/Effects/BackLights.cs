using static Vantora.Art.Effects.EffectSheet;

namespace Vantora.Art.Effects;

/// <summary>
/// What a character carries on its back instead of a companion. The anchor lies behind the shoulder: the middle of the head is 15 before it,
/// and the figure covers whatever is nearer.
/// </summary>
internal static class BackLights
{
    private const int Frames = 6, HeadX = 15, HeadY = -4, ShoulderX = 9, ShoulderY = 7;

    /// <summary>-502 ends the run that is played whatever the owner does.</summary>
    private const string Order = "0x5 1x5 2x5 3x5 4x5 5x5 -502";

    public static readonly EffectSheet[] Sheets =
    [
        Make(209, "", JadeDisc),
        Make(210, "", LotusLight),
        Make(211, "", (pen, i) => Wings(pen, i, Glow.Fire, 5)),
        Make(212, "", (pen, i) => Wings(pen, i, Glow.Ice, 4)),
        Make(213, " data-ink=\".9\" data-light=\"1\"", Flags),
        Make(214, "", DrumSun),
    ];

    private static EffectSheet Make(int id, string finish, Action<Pen, int> draw) =>
        new($"x4/effectdata/{id}/img", 84, 78, 34, 48, Frames, Play(Order) + finish, draw);

    private static double Wave(int i, double shift = 0) => Math.Sin(2 * Math.PI * (i + shift) / Frames);

    private static void JadeDisc(Pen pen, int i)
    {
        pen.Disc(HeadX, HeadY, 27 + Wave(i), Glow.Jade.Strong, .22);
        pen.Ring(HeadX, HeadY, 23, 23, 4.6, Glow.Jade.Edge, .9);
        pen.Ring(HeadX, HeadY, 23.6, 23.6, 2.2, Glow.Jade.Strong);
        pen.Ring(HeadX, HeadY, 18.6, 18.6, .9, Glow.Jade.Pale, .9);
        for (int k = 0; k < 8; k++)
        {
            var (x, y) = Pen.On(45 * k + 45.0 * i / Frames, 23.4, 23.4);
            pen.Spark(HeadX + x, HeadY + y, 1.7, Glow.Jade.Core);
        }
    }

    private static void LotusLight(Pen pen, int i)
    {
        pen.Disc(HeadX, HeadY, 26, Glow.Lotus.Strong, .22);
        foreach (var (first, size) in new[] { (0.0, 1.0), (22.5, .84) })
        {
            for (int k = 0; k < 8; k++)
            {
                double reach = (26 + 1.6 * Wave(i, k * 3)) * size;
                pen.Group(size < 1 ? .95 : .85, $"translate({HeadX} {HeadY}) rotate({Pen.N(45 * k + first)})", () =>
                {
                    pen.Path($"M0-8C-9-13-7 {Pen.N(-reach + 5)} 0 {Pen.N(-reach)}C7 {Pen.N(-reach + 5)} 9-13 0-8Z", size < 1 ? Glow.Lotus.Pale : Glow.Lotus.Strong);
                    pen.Path($"M0-8C-3-13-2 {Pen.N(-reach + 6)} 0 {Pen.N(-reach + 2)}C2 {Pen.N(-reach + 6)} 3-13 0-8Z", Glow.Lotus.Core, .6);
                });
            }
        }
    }

    /// <summary>Feathers of light: the far wing is paler and a little ahead.</summary>
    private static void Wings(Pen pen, int i, Glow glow, int feathers)
    {
        foreach (bool near in (bool[])[false, true])
        {
            double beat = 12 * Wave(i, near ? 0 : .5);
            pen.Group(near ? 1 : .55, $"translate({(near ? ShoulderX : ShoulderX + 12)} {ShoulderY}) scale({(near ? "1" : "-.8")} 1)", () =>
            {
                for (int k = feathers - 1; k >= 0; k--)
                {
                    double length = 40 - 5.5 * k, turn = -38 - 19 * k + beat * (1 - .12 * k);
                    pen.Group(1, $"rotate({Pen.N(turn)})", () =>
                    {
                        foreach (var (share, colour) in new[] { (1.0, glow.Edge), (.84, glow.Strong), (.6, glow.Pale), (.34, glow.Core) })
                            pen.Path($"M2 2C{Pen.N(-3 * share)} {Pen.N(-6 - 2 * share)} {Pen.N(-7 * share)} {Pen.N(-length * share * .7)} {Pen.N(-2 * share)} {Pen.N(-length * share)}C{Pen.N(5 * share)} {Pen.N(-length * share * .8)} {Pen.N(6 * share)}-9 2 2Z", colour);
                    });
                }
            });
        }
    }

    /// <summary>The four command flags of a general on the stage.</summary>
    private static void Flags(Pen pen, int i)
    {
        (double Turn, string Cloth, string Dark)[] flags = [(38, "#3FAE8C", "#0F4C4A"), (-62, "#3B8FD9", "#2B4478"), (12, "#F7C04A", "#B3701F"), (-30, "#C5362F", "#7A1E25")];
        for (int k = 0; k < flags.Length; k++)
        {
            var (turn, cloth, dark) = flags[k];
            double wave = 1.6 * Wave(i, k * 1.5);
            pen.Group(1, $"translate({ShoulderX + 4} {ShoulderY + 2}) rotate({Pen.N(turn + wave)})", () =>
            {
                pen.Line("M0 0V-43", "#8A4B1B", 1.8);
                pen.Path($"M-.6-42L-17 {Pen.N(-32 + wave)}Q-9 {Pen.N(-27 - wave)}-.6-22Z", dark);
                pen.Path($"M-.6-38L-11 {Pen.N(-32 + wave)}Q-6 {Pen.N(-29 - wave)}-.6-26Z", cloth);
                pen.Disc(0, -43.4, 1.6, "#F7C04A");
            });
        }
    }

    /// <summary>The sun in the middle of a bronze drum.</summary>
    private static void DrumSun(Pen pen, int i)
    {
        pen.Disc(HeadX, HeadY, 28 + Wave(i), Glow.Gold.Strong, .22);
        pen.Disc(HeadX, HeadY, 24, Glow.Gold.Edge, .85);
        pen.Star(HeadX, HeadY, 21, 11, 14, 360.0 / 14 * i / Frames, Glow.Gold.Strong);
        pen.Star(HeadX, HeadY, 18, 9, 14, 360.0 / 14 * i / Frames, Glow.Gold.Pale);
        pen.Ring(HeadX, HeadY, 24, 24, 1.6, Glow.Gold.Pale);
        pen.Ring(HeadX, HeadY, 26.6, 26.6, 1, Glow.Gold.Strong, .9);
    }
}
