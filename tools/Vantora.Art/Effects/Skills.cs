using static Vantora.Art.Effects.EffectSheet;

namespace Vantora.Art.Effects;

/// <summary>
/// The three great skills: a beam of dragon breath (24), a volley of burning talismans (25), a gourd that swallows its enemies (26).
/// The numbers of frames are known to the game.
/// </summary>
internal static class Skills
{
    private const int BeamHeight = 60;

    public static readonly EffectSheet[] Sheets =
    [
        // A character's feet are 1 above the lower edge of these.
        new("x4/skills/Skills_24_1_0", 92, 76, 46, 74, 7, Strip, (pen, i) => Charge(pen, i, 7, Glow.Jade)),
        new("x4/skills/Skills_25_1_0", 80, 80, 40, 78, 3, Strip, (pen, i) => Charge(pen, i + 1, 5, Glow.Fire)),
        new("x4/skills/Skills_26_1_0", 72, 66, 36, 64, 3, Strip, (pen, i) => Charge(pen, i + 1, 5, Glow.Gold)),

        new("x4/skills/Skills_24_1_1", 62, 62, 31, 31, 6, Strip, (pen, i) => Orb(pen, i, 26, Glow.Jade)),
        new("x4/skills/Skills_25_1_1", 34, 34, 17, 17, 3, Strip, (pen, i) => Orb(pen, i, 13, Glow.Fire)),
        new("x4/skills/Skills_26_1_1", 48, 40, 24, 20, 4, Strip, (pen, i) => Orb(pen, i, 17, Glow.Gold)),

        new("x4/skills/Skills_24_1_2", 48, BeamHeight, 0, 30, 4, Strip, BeamStart),
        new("x4/skills/Skills_24_1_3", 24, BeamHeight, 0, 30, 4, Strip, (pen, i) => Beam(pen, i, -2, 26)),
        new("x4/skills/Skills_24_1_4", 52, BeamHeight, 0, 30, 4, Strip, BeamEnd),

        new("x4/skills/Skills_25_1_2", 66, 44, 0, 22, 4, Strip, Muzzle),
        new("x4/skills/Skills_25_1_3", 60, 50, 32, 25, 6, Strip, (pen, i) => BurningTalisman(pen, i, 1)),
        new("x4/skills/Skills_25_1_4", 84, 84, 42, 42, 2, Strip, (pen, i) => BurningTalisman(pen, i * 3, 1.7)),
        new("x4/skills/Skills_25_1_5", 90, 90, 45, 45, 6, Strip, (pen, i) => Blast(pen, i, 1)),
        new("x4/skills/Skills_25_1_6", 180, 150, 90, 75, 6, Strip, (pen, i) => Blast(pen, i, 1.65)),

        new("x4/skills/Skills_26_1_2", 140, 140, 70, 70, 4, Strip, Whirl),
        new("x4/skills/Skills_26_1_3", 64, 100, 32, 50, 6, Strip, Swallowed),
        new("x4/skills/Skills_26_1_4", 44, 50, 22, 48, 5, Strip + Vessels.Inked, Vessels.Gourd),
        new("x4/skills/Skills_26_1_5", 44, 50, 22, 48, 5, Strip + Vessels.Inked, Vessels.Jar),
        new("x4/skills/Skills_26_1_6", 72, 56, 36, 54, 5, Strip + Vessels.Inked, Vessels.Bell),
        new("x4/skills/Skills_26_1_7", 92, 46, 46, 38, 6, Strip, Landing),
    ];

    private static void Charge(Pen pen, int i, int frames, Glow glow)
    {
        Auras.Spirit(pen, i, glow);
        double reach = 10 + 28.0 * i / frames;
        pen.Ring(0, -6, reach, reach * .17, 2.4, glow.Core, .9);
        for (int k = 0; k < 4; k++)
            pen.Line($"M{-30 + 20 * k}-{Pen.N((k * 23 + i * 15) % 40 + 6)}v-{8 + k % 2 * 5}", glow.Pale, 1.5, .9);
    }

    private static void Orb(Pen pen, int i, double size, Glow glow)
    {
        pen.Disc(0, 0, size, glow.Strong, .28);
        for (int k = 0; k < 6; k++)
        {
            var (x, y) = Pen.On(60 * k + 27 * i, size * .82, size * .82);
            pen.Line($"M{Pen.N(x)} {Pen.N(y)}L{Pen.N(x * .5)} {Pen.N(y * .5)}", glow.Pale, size * .09, .9);
        }

        double beat = i % 2 == 0 ? 1 : 1.1;
        pen.Disc(0, 0, size * .56 * beat, glow.Edge, .8);
        pen.Disc(0, 0, size * .46 * beat, glow.Strong);
        pen.Disc(0, 0, size * .3 * beat, glow.Core);
    }

    /// <summary>The first two frames grow, the last two are the full beam. Waves repeat after a body piece, so that pieces join.</summary>
    private static void Beam(Pen pen, int i, double from, double to)
    {
        double half = new[] { 9.0, 12, 19, 22 }[i];
        foreach (var (share, colour, strength) in new[] { (1.25, Glow.Jade.Edge, .4), (1, Glow.Jade.Strong, 1), (.66, Glow.Jade.Pale, 1), (.34, Glow.Jade.Core, 1) })
        {
            double h = half * share;
            string upper = "", lower = "";
            for (double x = from; x <= to; x += 2)
            {
                double wave = Math.Sin((x / 24 + i * .3) * Math.Tau) * 1.7 * share;
                upper += $"L{Pen.N(x)} {Pen.N(-h + wave)}";
                lower = $"L{Pen.N(x)} {Pen.N(h + wave)}" + lower;
            }

            pen.Path("M" + upper[1..] + lower + "Z", colour, strength);
        }
    }

    private static void BeamStart(Pen pen, int i)
    {
        Beam(pen, i, 24, 50);
        pen.Disc(25, 0, new[] { 13.0, 15, 21, 24 }[i], Glow.Jade.Strong);
        pen.Disc(25, 0, new[] { 9.0, 11, 16, 19 }[i], Glow.Jade.Pale);
        pen.Disc(25, 0, new[] { 5.0, 7, 11, 13 }[i], Glow.Jade.Core);
    }

    /// <summary>The end is the head of a dragon of light.</summary>
    private static void BeamEnd(Pen pen, int i)
    {
        Beam(pen, i, -2, 10);
        pen.Group(1, $"translate(23 0) scale({new[] { ".6", ".72", "1", "1.05" }[i]})", () =>
        {
            pen.Path("M-26-13L-12-28L-8-18L4-29L5-19C13-20 20-17 25-12L27-6L18-3L9 0L19 3L26 7C23 14 13 19 4 18L5 27L-6 20L-13 27L-16 17L-26 13Z", Glow.Jade.Edge);
            pen.Path("M-26-9L-13-22L-9-14L2-23L3-16C12-17 19-14 23-10L24-7L14-4L5 0L15 4L22 8C18 13 10 16 2 15L1 21L-8 15L-14 20L-17 12L-26 9Z", Glow.Jade.Strong);
            pen.Path("M-26-5C-14-12 2-14 14-10L4-6L-2 0L6 6L12 9C2 13-14 11-26 5Z", Glow.Jade.Core);
            pen.Path("M18-5L20-1L22-6ZM16 3.4L18 0L20 4.4Z", Glow.Jade.Core);
            pen.Path("M5-13L13-10L8-8Z", "#0F4C4A");
            pen.Line("M24-10C29-14 28-20 22-22", Glow.Jade.Pale, 1.5);
        });
    }

    private static void Muzzle(Pen pen, int i)
    {
        double size = new[] { .5, 1, .85, .5 }[i];
        pen.Group(new[] { 1, 1, .8, .5 }[i], $"translate(14 0) scale({Pen.N(size)})", () =>
        {
            pen.Path("M-12 0L0-9L8-19L14-7L48 0L14 7L8 19L0 9Z", Glow.Fire.Strong);
            pen.Path("M-8 0L2-6L9-11L14-4L36 0L14 4L9 11L2 6Z", Glow.Fire.Pale);
            pen.Path("M-4 0L6-4L22 0L6 4Z", Glow.Fire.Core);
        });
    }

    private static void BurningTalisman(Pen pen, int i, double size) => pen.Group(1, $"scale({Pen.N(size)}) rotate({(i % 2 == 0 ? -5 : 5)})", () =>
    {
        for (int k = 0; k < 3; k++)
            pen.Group(1, "rotate(-90)", () => pen.Flame(-7 + 7 * k, 4, 12, 20 + (k == 1 ? 5 : 0) + i * 2 % 5, (i % 3 - 1) * 2, Glow.Fire));
        pen.Path("M-8-8H15V8H-8Z", Glow.Fire.Edge);
        pen.Path("M-7-6.6H13.6V6.6H-7Z", Glow.Gold.Pale);
        pen.Line("M-4 0H10M0-4V4M5-4L8 0L5 4", "#C5362F", 1.8);
    });

    private static void Blast(Pen pen, int i, double size)
    {
        double grow = new[] { .4, .8, 1, 1.06, 1.1, 1.12 }[i];
        pen.Group(1, $"scale({Pen.N(size)})", () =>
        {
            for (int k = 0; k < 8 && i > 1; k++)
            {
                var (x, y) = Pen.On(45 * k + 20, 28 * grow, 24 * grow);
                pen.Puff(x, y, 13 - i, Glow.Smoke, 1.1 - .17 * i);
            }

            if (i < 5)
                pen.Flash(0, 0, new[] { 14.0, 32, 37, 27, 14 }[i], 9, 14 * i, Glow.Fire);
            if (i is > 0 and < 4)
                pen.Ring(0, 0, 38 * grow, 34 * grow, 2.4 - .4 * i, Glow.Fire.Core, .8);
        });
    }

    private static void Whirl(Pen pen, int i)
    {
        pen.Disc(0, 0, 66, Glow.Gold.Strong, .12);
        for (int arm = 0; arm < 6; arm++)
        {
            string d = "M" + string.Join('L', Enumerable.Range(0, 14).Select(k =>
            {
                var (x, y) = Pen.On(60 * arm + k * 9 + 15 * i, 10 + k * 4.2, 10 + k * 4.2);
                return $"{Pen.N(x)} {Pen.N(y)}";
            }));
            pen.Line(d, arm % 2 == 0 ? Glow.Gold.Strong : Glow.Gold.Pale, arm % 2 == 0 ? 3.4 : 1.8, .8);
        }

        pen.Disc(0, 0, 12, Glow.Gold.Strong, .9);
        pen.Disc(0, 0, 7.5, Glow.Gold.Core);
    }

    /// <summary>Three frames of a whirling ball, then three in which it pours down into the vessel.</summary>
    private static void Swallowed(Pen pen, int i)
    {
        if (i < 3)
        {
            Orb(pen, i, 25, Glow.Gold);
            return;
        }

        double wide = new[] { 24.0, 17, 9 }[i - 3], top = new[] { -42.0, -20, 8 }[i - 3];
        foreach (var (share, colour) in new[] { (1, Glow.Gold.Edge), (.78, Glow.Gold.Strong), (.44, Glow.Gold.Core) })
            pen.Path($"M0 49C{Pen.N(-4 * share)} 30 {Pen.N(-wide * share)} {Pen.N(top + 34)} {Pen.N(-wide * share)} {Pen.N(top + 16)}C{Pen.N(-wide * share)} {Pen.N(top)} {Pen.N(wide * share)} {Pen.N(top)} {Pen.N(wide * share)} {Pen.N(top + 16)}C{Pen.N(wide * share)} {Pen.N(top + 34)} {Pen.N(4 * share)} 30 0 49Z", colour);
    }

    private static void Landing(Pen pen, int i) => pen.Group(new[] { 1, 1, .95, .8, .55, .3 }[i], "scale(1)", () =>
    {
        double reach = 12 + i * 4.4;
        pen.Ring(0, 0, reach, reach * .16, 2.4, Glow.Gold.Pale);
        foreach (int side in (int[])[-1, 1])
        {
            for (int k = 0; k < 3; k++)
                pen.Puff(side * (reach - 4 * k), -4 - k * 4, (8.6 - k * 1.6) * (1 - .06 * i), Glow.Dust);
        }
    });
}
