using static Vantora.Art.Effects.EffectSheet;

namespace Vantora.Art.Effects;

/// <summary>The dragons that a summoner calls. They hang in the air with their clouds until they are sent away.</summary>
internal static class Dragons
{
    private const int Joints = 64;
    private const string Inked = " data-ink=\"1.2\" data-light=\"1\"";

    public static readonly EffectSheet[] Sheets =
    [
        new("x4/effectdata/17/img", 200, 124, 98, 62, 4, Play("0x8 1x8 2x8 3x8") + Inked, (pen, i) => Draw(pen, i, .95, Glow.Jade, "#F7C04A", "#F0684B")),
        new("x4/effectdata/25/img", 254, 160, 125, 80, 4, Play("0x8 1x8 2x8 3x8") + Inked, (pen, i) => Draw(pen, i, 1.22, Glow.Gold, "#C5362F", "#A83232")),
    ];

    private static void Draw(Pen pen, int i, double size, Glow skin, string fins, string mane) => pen.Group(1, $"scale({Pen.N(size * 10)}) scale(.1)", () =>
    {
        double phase = i * Math.Tau / 4;
        for (int k = 0; k < 5; k++)
            pen.Puff(-74 + 34 * k + 2 * Math.Sin(phase + k), 44 + k % 2 * 5, 13 - k % 2 * 3, Glow.Smoke);

        var spine = Enumerable.Range(0, Joints).Select(k => Joint((double)k / (Joints - 1), phase)).ToArray();
        for (int k = 4; k < Joints - 4; k += 4)
        {
            var (x, y, radius) = spine[k];
            double angle = Math.Atan2(spine[k + 1].Y - spine[k - 1].Y, spine[k + 1].X - spine[k - 1].X) * 180 / Math.PI;
            pen.Group(1, $"translate({Pen.N(x)} {Pen.N(y)}) rotate({Pen.N(angle)})", () => pen.Path($"M{Pen.N(-radius * .8)} {Pen.N(-radius * .7)}L{Pen.N(-radius * .7)} {Pen.N(-radius * 1.8)}L{Pen.N(radius * .8)} {Pen.N(-radius * .7)}Z", fins));
        }

        foreach (var (share, shift, colour) in new[] { (1, 0, skin.Edge), (.82, -.14, skin.Strong), (.42, .5, skin.Pale) })
        {
            foreach (var (x, y, radius) in spine)
                pen.Disc(x, y + shift * radius, radius * share, colour);
        }

        foreach (int k in (int[])[22, 48])
            Leg(pen, spine[k].X, spine[k].Y + spine[k].Radius * .6, 7 * Math.Sin(phase + k), skin.Edge, fins);
        Head(pen, spine[^1].X, spine[^1].Y, 3 * Math.Sin(phase), skin, fins, mane);
        pen.Puff(-62, 40, 12, Glow.Smoke);
        pen.Puff(44, 47, 11, Glow.Smoke);
    });

    /// <summary>From the tail, low on the left, in ever higher waves to the head.</summary>
    private static (double X, double Y, double Radius) Joint(double t, double phase) =>
        (-84 + 138 * t, 20 - 34 * t + (10 + 12 * t) * Math.Sin(t * 14.5 - phase * .5 + .6), 3 + 8 * Math.Min(1, t * 1.5));

    private static void Leg(Pen pen, double x, double y, double swing, string skin, string claws) => pen.Group(1, $"translate({Pen.N(x)} {Pen.N(y)}) rotate({Pen.N(swing)})", () =>
    {
        pen.Path("M-5-2H6L5 9L11 13L4 14L3 18L0 14L-5 17L-4 12L-9 11L-4 8Z", skin);
        pen.Path("M11 13L15 12.4L10 15ZM3 18L4 22L6 16ZM-5 17L-7 20.6L-2.6 16Z", claws);
    });

    private static void Head(Pen pen, double x, double y, double nod, Glow skin, string horns, string mane) => pen.Group(1, $"translate({Pen.N(x + 4)} {Pen.N(y - 4)}) rotate({Pen.N(nod)})", () =>
    {
        pen.Path("M4-14C-6-22-18-20-27-25C-24-17-18-15-14-13C-22-12-27-8-32-9C-27-2-20-1-14-3C-19 2-21 7-26 9C-18 12-9 8-4 2Z", mane);
        pen.Path("M0-14C-4-24-2-31 5-36C5-31 8-28 12-26C12-30 15-33 19-34C18-26 14-19 8-14Z", horns);
        pen.Path("M-9-4C-9-15 3-19 13-15C18-13 20-10 26-11C33-11 37-7 36-2L23-1L12 2L22 5L32 4C31 11 22 14 13 12C3 13-9 7-9-4Z", skin.Edge);
        pen.Path("M-7-5C-6-14 4-17 12-13C17-11 20-8 26-9C31-9 34-7 34-4L22-3L11 0C4 3-4 2-7-5Z", skin.Strong);
        pen.Path("M22-1L24 3L26-1.6ZM28-1.8L30 1.4L31.4-2ZM18 4.4L20 1L22 5Z", "#FFFDF5");
        pen.Disc(9, -8, 4, "#FFFDF5");
        pen.Disc(10.4, -7.8, 2, "#1C2030");
        pen.Line("M4-14L14-11.6", horns, 2.4);
        pen.Line("M32-9C40-14 42-22 37-28M30 6C37 9 39 16 34 21", horns, 1.7);
    });
}
