using static Vantora.Art.Effects.EffectSheet;

namespace Vantora.Art.Effects;

/// <summary>
/// Hats that go with costumes. The game draws what lies behind the head (sau) and before it (truoc), each also for a head that
/// leans forwards (ngang). The anchor is the middle of the lower edge, at the height of the eyes; the middle of the head lies 4 to its left.
/// </summary>
internal static class Hats
{
    private const int Side = 72, Frames = 8;

    private static readonly (Action<Pen, double> Behind, string Band, string Gem)[] All =
    [
        (FestivalHat, "#C5362F", "#F7C04A"),
        (LotusCrown, "#3FAE8C", "#FFDDE0"),
        (Plumes, "#F7C04A", "#C5362F"),
    ];

    public static readonly EffectSheet[] Sheets = [.. All.SelectMany((hat, n) => new[]
    {
        Make($"sau_{n + 1}", (pen, sway) => hat.Behind(pen, sway)),
        Make($"sau_ngang_{n + 1}", (pen, sway) => pen.Group(1, "translate(-4 0) rotate(-9 0 -8)", () => hat.Behind(pen, 1.8 * sway - 1.5))),
        Make($"truoc_{n + 1}", (pen, _) => Band(pen, hat.Band, hat.Gem)),
        Make($"truoc_ngang_{n + 1}", (pen, _) => pen.Group(1, "rotate(6 -4 -10)", () => Band(pen, hat.Band, hat.Gem))),
    })];

    private static EffectSheet Make(string name, Action<Pen, double> draw) =>
        new($"server/named/hat_{name}", Side, Side, Side / 2, Side, Frames, Strip + " data-ink=\"1\" data-light=\"1\"", (pen, i) => draw(pen, Math.Sin(2 * Math.PI * i / Frames)));

    private static void Band(Pen pen, string band, string gem)
    {
        pen.Path("M-16-13Q-4-9 8-13V-9.4Q-4-5.4-16-9.4Z", band);
        pen.Disc(-2, -9.4, 2.2, gem);
    }

    /// <summary>The wide flat hat of festival singers, worn far back, with its two silk tassels.</summary>
    private static void FestivalHat(Pen pen, double sway)
    {
        pen.Oval(-4, -14.6, 21, 11.4, "#DDA970");
        pen.Oval(-4, -14.6, 18.6, 9.4, "#F7CFA8");
        pen.Ring(-4, -14.6, 15, 7.2, 1, "#C58A54");
        pen.Ring(-4, -14.6, 20.3, 10.7, 1.2, "#A06F4C");
        foreach (int side in (int[])[-1, 1])
        {
            double x = -4 + 18.4 * side, end = x + 1.6 * sway;
            pen.Line($"M{x} -15Q{Pen.N(x + side)} -12 {Pen.N(end)} -8.6", "#C5362F", 1.4);
            pen.Path($"M{Pen.N(end - 1.5)}-9H{Pen.N(end + 1.5)}L{Pen.N(end + 2.4 + sway)}-2H{Pen.N(end - 2.4 + sway)}Z", "#C5362F");
            pen.Disc(end, -9.4, 1.5, "#F7C04A");
        }
    }

    private static void LotusCrown(Pen pen, double sway)
    {
        foreach (var (turns, length, dark, light) in new[] { ((int[])[-72, -36, 0, 36, 72], 22.0, "#B5566E", "#F3A6B4"), ([-54, -18, 18, 54], 19.5, "#CF7488", "#FFDDE0") })
        {
            foreach (int turn in turns)
            {
                pen.Group(1, $"translate(-4 -5) rotate({Pen.N(turn * (1 + .03 * sway))})", () =>
                {
                    pen.Path($"M0 0C-7-7-6 {-length + 7} 0 {-length}C6 {-length + 7} 7-7 0 0Z", dark);
                    pen.Path($"M0 0C-5-7-4 {-length + 8} 0 {-length + 2}C4 {-length + 8} 5-7 0 0Z", light);
                });
            }
        }
    }

    /// <summary>Two pheasant feathers of a general on the stage, low enough for the head of an ape.</summary>
    private static void Plumes(Pen pen, double sway)
    {
        pen.Path("M-17-4L-14-14L-9-10L-4-17L1-10L6-14L9-4Z", "#F7C04A");
        pen.Path("M-17-4L-16-8H8L9-4Z", "#B3701F");
        pen.Disc(-4, -12, 2, "#C5362F");
        foreach (int side in (int[])[-1, 1])
        {
            double tipX = -4 + side * 22 + sway, tipY = -12 - side * sway, bendY = -34 + sway;
            string d = $"M{-4 + 8 * side} -9C{-4 + 9 * side} -24 {Pen.N(-4 + 16 * side)} {Pen.N(bendY)} {Pen.N(tipX)} {Pen.N(tipY)}";
            pen.Line(d, "#A83232", 3.4);
            pen.Line(d, "#F0684B", 1.4);
            pen.Disc(tipX, tipY, 2.4, "#F7C04A");
        }
    }
}
