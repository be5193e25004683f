using static Vantora.Art.Effects.EffectSheet;

namespace Vantora.Art.Effects;

/// <summary>Numbered effects of the game: what binds, puts to sleep, hides or summons.</summary>
internal static class States
{
    public static readonly EffectSheet[] Sheets =
    [
        Numbered(18, 100, 100, 50, 50, 6, "0x2 1x3 2x3 3x3 4x3 5x3", SkyLight),
        Numbered(19, 96, 40, 43, 38, 6, "0x2 1x2 2x2 3x3 4x3 5x3", Dust),
        Numbered(20, 100, 100, 50, 50, 6, "0x3 1x3 2x3 3x3 4x3 5x3", Gathering),
        Numbered(21, 84, 76, 32, 63, 5, "0x2 1x2 2x2 3x2 4x2", (pen, i) => pen.Group(1, "translate(10 -25)", () => Hits.Burst(pen, i, 1.4, Glow.Gold))),
        Numbered(22, 72, 84, 36, 82, 6, "0x2 1x2 2x3 3x3 4x2 5x2", Crystals),
        Numbered(23, 44, 44, 22, 22, 4, "0x3 1x3 2x3 3x3", (pen, i) => { pen.Disc(0, 0, 15, Glow.Ice.Pale, .3); pen.Spark(0, 0, new[] { 5, 9, 11, 6 }[i], Glow.Ice.Strong); pen.Spark(0, 0, new[] { 3, 6, 7, 3 }[i], Glow.Ice.Core); }),
        Numbered(32, 64, 56, 32, 50, 4, "0x3 1x2 2x3 3x2", Vines),
        Numbered(34, 72, 64, 36, 32, 4, "0x5 1x5 2x5 3x5", Dream),
        Numbered(37, 68, 68, 34, 60, 6, "0x3 1x3 2x3 3x3 4x3 5x3", Healing),
        Numbered(38, 120, 92, 60, 56, 5, "0x4 1x4 2x4 3x12 4x12", LotusBed),
        Numbered(39, 64, 64, 32, 32, 6, "0x3 1x3 2x4 3x4 4x3 5x3", Talisman),
        Numbered(41, 56, 44, 28, 22, 5, "0x2 1x2 2x2 3x2 4x2", Spiral),
        Numbered(66, 76, 60, 38, 48, 5, "0x2 1x2 2x2 3x2 4x2", Seals),
        Numbered(70, 60, 76, 30, 62, 5, "0x2 1x2 2x2 3x2 4x2", Frozen),
        Numbered(105, 76, 76, 38, 66, 6, string.Join(' ', Enumerable.Repeat("0x3 1x3 2x3 3x3 4x3 5x3", 6)), Bubble),
        Numbered(107, 104, 84, 52, 72, 4, "0 1 2 3", Cloud),
        Numbered(121, 96, 96, 38, 83, 6, "0x2 1x2 2x3 3x3 4x3 5x2", Ranks),
    ];

    private static EffectSheet Numbered(int id, int width, int height, int anchorX, int anchorY, int frames, string order, Action<Pen, int> draw) =>
        new($"x4/effectdata/{id}/img", width, height, anchorX, anchorY, frames, Play(order), draw);

    private static double Fade(int i, int frames) => Math.Min(1, (frames - i) * 1.5 / frames);

    private static void SkyLight(Pen pen, int i)
    {
        double size = new[] { 12.0, 34, 40, 34, 24, 12 }[i];
        pen.Group(Fade(i, 6), "scale(1)", () =>
        {
            pen.Disc(0, 0, size, Glow.Jade.Strong, .25);
            pen.Flash(0, 0, size, 7, 17 * i, Glow.Jade);
            for (int k = 0; k < 3 && i is > 0 and < 4; k++)
            {
                var (x, y) = Pen.On(120 * k + 40 * i, 44, 44);
                pen.Bolt(x * .2, y * .2, x, y, 2.2, Glow.Jade);
            }
        });
    }

    private static void Dust(Pen pen, int i) => pen.Group(Fade(i, 6), "translate(5 -8)", () =>
    {
        foreach (int side in (int[])[-1, 1])
        {
            for (int k = 0; k < 4; k++)
                pen.Puff(side * (5 + k * 4.6 + i * (1.2 + k * .7)), -2.4 - k % 2 * 2.6 - i * .8, (6.4 - k * 1.1) * (1 + .08 * i) * (1 - .07 * i), Glow.Dust);
        }
    });

    private static void Gathering(Pen pen, int i)
    {
        for (int arm = 0; arm < 5; arm++)
        {
            for (int k = 0; k < 7; k++)
            {
                double far = 46 - k * 6, angle = 72 * arm + k * 17 + 12 * i;
                var (x, y) = Pen.On(angle, far, far);
                pen.Spark(x, y, .9 + k * .28, k > 3 ? Glow.Jade.Core : Glow.Jade.Strong, .45 + k * .08);
            }
        }

        pen.Disc(0, 0, 11 + i % 2, Glow.Jade.Strong, .5);
        pen.Disc(0, 0, 7.6, Glow.Jade.Pale);
        pen.Disc(0, 0, 4.4 + i % 2, Glow.Jade.Core);
    }

    private static void Crystals(Pen pen, int i) => pen.Group(1, "translate(0 -12)", () =>
    {
        double rise = new[] { .3, .8, 1, 1, .7, .35 }[i];
        pen.Oval(0, 0, 26 * rise, 5, Glow.Jade.Strong, .4);
        foreach (var (x, height, lean) in new[] { (-17, 34, -13), (15, 40, 12), (-7, 56, -4), (6, 68, 4) })
        {
            double h = height * rise, tip = x + lean * rise;
            pen.Path($"M{x - 6} 0L{Pen.N(tip)} {Pen.N(-h)}L{x + 6} 0Z", Glow.Jade.Edge);
            pen.Path($"M{x - 4} 0L{Pen.N(tip)} {Pen.N(-h)}L{x + 3} 0Z", Glow.Jade.Strong);
            pen.Path($"M{x - 1} 0L{Pen.N(tip)} {Pen.N(-h)}L{x + 2} 0Z", Glow.Jade.Core);
        }

        for (int k = 0; k < 6; k++)
            pen.Spark(pen.Between(-24, 24), -pen.Between(6, 20 + 50 * rise), pen.Between(.8, 1.8), Glow.Jade.Pale);
    });

    private static void Vines(Pen pen, int i)
    {
        for (int k = 0; k < 4; k++)
        {
            double y = -6 - k * 10, sway = Math.Sin(i * 1.57 + k) * 1.2, reach = 19 - k * 1.2;
            string coil = $"M{Pen.N(-reach)} {Pen.N(y - 5 + sway)}C{Pen.N(-reach * .6)} {Pen.N(y + 4)} {Pen.N(reach * .6)} {Pen.N(y + 5)} {Pen.N(reach)} {Pen.N(y - 3 - sway)}";
            pen.Line(coil, "#0F4C4A", 5.4);
            pen.Line(coil, "#3F8E6C", 3.8);
            pen.Line($"M{Pen.N(-reach + 1)} {Pen.N(y - 5.4 + sway)}C{Pen.N(-reach * .6)} {Pen.N(y + 2.8)} {Pen.N(reach * .6)} {Pen.N(y + 3.8)} {Pen.N(reach - 1)} {Pen.N(y - 3.8 - sway)}", "#86C672", 1.1);
        }

        for (int k = 0; k < 7; k++)
            pen.Petal((k * 11 % 37) - 18, -3 - k * 6.4, 5.4 - k % 3, (k % 2 == 0 ? 55 : -55) + 8 * Math.Sin(i * 1.57 + k), Glow.Leaf);
    }

    private static void Dream(Pen pen, int i)
    {
        double breath = new[] { 1, 1.05, 1.08, 1.04 }[i];
        pen.Oval(0, 0, 31 * breath, 27 * breath, Glow.Ice.Strong, .22);
        pen.Ring(0, 0, 30 * breath, 26 * breath, 1.6, Glow.Ice.Pale, .9);
        pen.Line("M-22-11C-18-19-10-22-4-23", Glow.Ice.Core, 2.4, .9);
        pen.Path("M14-16A9 9 0 1 0 24-6A7.4 7.4 0 0 1 14-16Z", Glow.Gold.Pale);
        for (int k = 0; k < 5; k++)
            pen.Spark(-14 + 8 * k, 15 - (k * 7 + i * 4) % 26, 1 + k % 2 * .7, Glow.Ice.Core);
    }

    private static void Healing(Pen pen, int i)
    {
        pen.Group(Fade(i, 6), "scale(1)", () =>
        {
            for (int k = 0; k < 3; k++)
                pen.Ring(0, -(k * 17 + i * 6) % 50, 27 - k * 3, 6 - k * .6, 2.2, k == 0 ? Glow.Jade.Core : Glow.Jade.Strong, .9 - .2 * k);
            for (int k = 0; k < 8; k++)
                pen.Petal(pen.Between(-24, 24), -(k * 9 + i * 8) % 54, 3.8, k * 47 + i * 20, Glow.Leaf);
        });
    }

    private static void LotusBed(Pen pen, int i)
    {
        double close = new[] { 78.0, 58, 36, 18, 14 }[i];
        foreach (double share in (double[])[1, .62, .26])
        {
            foreach (int side in (int[])[-1, 1])
            {
                pen.Group(.93, $"translate(0 26) rotate({Pen.N(side * close * share)})", () =>
                {
                    pen.Path("M0 0C-15-12-15-38 0-56C15-38 15-12 0 0Z", Glow.Lotus.Edge);
                    pen.Path("M0-2C-12-13-12-37 0-53C12-37 12-13 0-2Z", Glow.Lotus.Strong);
                    pen.Path("M0-6C-6-16-6-36 0-48C6-36 6-16 0-6Z", Glow.Lotus.Pale);
                });
            }
        }
    }

    private static void Talisman(Pen pen, int i)
    {
        double size = new[] { .6, 1, 1.12, 1.06, 1, .9 }[i];
        pen.Disc(0, 0, 26 * size, Glow.Gold.Strong, i < 4 ? .28 : .14);
        pen.Group(Fade(i, 6), $"scale({Pen.N(size)}) rotate({new[] { -14, -4, 0, 2, 3, 5 }[i]})", () =>
        {
            pen.Path("M-10-19H10V19H-10Z", Glow.Gold.Edge);
            pen.Path("M-8.6-17.6H8.6V17.6H-8.6Z", Glow.Gold.Strong);
            pen.Line("M0-13V12M-5-9H5M-5-2L0-6L5-2M-5 5H5M-3 11L0 8L3 11", "#A83232", 1.8);
            pen.Disc(0, -13, 2.6, "#C5362F");
        });
        if (i is 1 or 2)
            pen.Ring(0, 0, 25, 25, 2, Glow.Gold.Core, .8);
    }

    private static void Spiral(Pen pen, int i)
    {
        pen.Oval(0, 0, 24, 17, Glow.Violet.Strong, .3);
        for (int arm = 0; arm < 2; arm++)
        {
            string d = "M" + string.Join('L', Enumerable.Range(0, 20).Select(k =>
            {
                var (x, y) = Pen.On(180 * arm + k * 21 - 36 * i, 1 + k * 1.1, 1 + k * .78);
                return $"{Pen.N(x)} {Pen.N(y)}";
            }));
            pen.Line(d, Glow.Violet.Edge, 4.2);
            pen.Line(d, arm == 0 ? Glow.Violet.Core : Glow.Violet.Pale, 2.2);
        }
    }

    private static void Seals(Pen pen, int i)
    {
        pen.Ring(0, -16, 31, 9, 1.4, Glow.Gold.Strong, .8);
        for (int k = 0; k < 5; k++)
        {
            var (x, y) = Pen.On(72 * k + 14.4 * i, 31, 9);
            double near = y > 0 ? 1 : .74, turned = Math.Max(.35, Math.Abs(Math.Cos((72 * k + 14.4 * i + 90) * Math.PI / 180)));
            pen.Group(y > 0 ? 1 : .75, $"translate({Pen.N(x)} {Pen.N(y - 16)}) scale({Pen.N(near * turned)} {Pen.N(near)})", () =>
            {
                pen.Path("M-6-11H6V11H-6Z", Glow.Gold.Edge);
                pen.Path("M-5-10H5V10H-5Z", Glow.Gold.Pale);
                pen.Line("M0-7V7M-3-4H3M-3 1L0-2L3 1M-3 5H3", "#C5362F", 1.3);
            });
        }
    }

    private static void Frozen(Pen pen, int i) => pen.Group(1, "translate(0 4)", () =>
    {
        pen.Group(.66, "scale(1)", () =>
        {
            pen.Path("M-24 6L-27-18L-17-44L-4-56L13-50L24-32L26-6L20 6Z", Glow.Ice.Edge);
            pen.Path("M-21 4L-24-18L-15-42L-4-53L-8-20L-10 4Z", Glow.Ice.Pale);
            pen.Path("M-4-53L11-48L21-31L4-22L-8-20Z", Glow.Ice.Strong);
            pen.Path("M21-31L23-6L18 4H4L4-22Z", Glow.Ice.Edge);
            pen.Path("M-8-20L4-22L4 4H-10Z", Glow.Ice.Strong);
        });
        pen.Line($"M{-18 + i * 7}-38L{-23 + i * 7}-14", Glow.Ice.Core, 2.2, .9);
        pen.Spark(-13 + i * 6, -42 + i * 7, 2.8, Glow.Ice.Core);
    });

    private static void Bubble(Pen pen, int i)
    {
        double wide = 30 + new[] { 0, 1, 2, 2, 1, 0 }[i], high = 31 - new[] { 0, 1, 2, 2, 1, 0 }[i];
        pen.Oval(0, -30, wide, high, Glow.Violet.Strong, .26);
        pen.Ring(0, -30, wide, high, 2.4, Glow.Violet.Strong, .9);
        pen.Ring(0, -30, wide - 3, high - 3, 1, Glow.Violet.Core, .7);
        pen.Line("M-22-40C-19-50-11-55-4-57", Glow.Violet.Core, 3, .95);
        for (int k = 0; k < 6; k++)
        {
            var (x, y) = Pen.On(60 * k + 10 * i, wide - 6, high - 6);
            pen.Spark(x, y - 30, 1.6, Glow.Violet.Core);
        }
    }

    private static void Cloud(Pen pen, int i)
    {
        for (int k = 0; k < 8; k++)
        {
            double boil = Math.Sin(i * 1.57 + k * 1.9);
            pen.Puff((k * 37 % 60) - 29 + boil * 1.5, -6 - k * 6.6 + boil * 2, 17 - k * .9 + boil, Glow.Smoke, .96);
        }
    }

    private static void Ranks(Pen pen, int i) => pen.Group(Fade(i, 6), "translate(10 -35)", () =>
    {
        double size = new[] { 14.0, 26, 34, 39, 42, 44 }[i];
        pen.Ring(0, 0, size, size, 5 - i * .7, Glow.Gold.Strong);
        pen.Ring(0, 0, size * .8, size * .8, 2, Glow.Gold.Core, .8);
        if (i < 5)
            pen.Flash(0, 0, new[] { 10.0, 22, 26, 20, 12 }[i], 8, 9 * i, Glow.Gold);
    });
}
