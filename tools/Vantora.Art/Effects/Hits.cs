using static Vantora.Art.Effects.EffectSheet;

namespace Vantora.Art.Effects;

/// <summary>What is seen where something strikes, bursts or vanishes.</summary>
internal static class Hits
{
    private const string Folder = "server/fx/";

    public static readonly EffectSheet[] Sheets =
    [
        new(Folder + "chem", 84, 64, 42, 32, 6, Cut, Slash),
        new(Folder + "trung", 52, 52, 26, 26, 5, Cut, (pen, i) => Burst(pen, i, 1, Glow.Fire)),
        new(Folder + "trung-lon", 84, 84, 42, 42, 5, Cut, (pen, i) => Burst(pen, i, 1.65, Glow.Fire)),
        new(Folder + "quang", 56, 72, 28, 36, 5, Cut, Gleam),
        new(Folder + "no", 100, 104, 50, 54, 7, Cut, Explosion),
        new(Folder + "khoi", 104, 64, 52, 50, 6, Cut, Smoke),
        new(Folder + "vo-bang", 76, 72, 38, 40, 5, Cut, BrokenIce),
        new(Folder + "canhhoa", 80, 72, 40, 38, 6, Cut, Petals),
        new(Folder + "hoi-sinh", 64, 92, 32, 84, 8, Cut, Revival),
    ];

    public static void Burst(Pen pen, int i, double size, Glow glow)
    {
        double radius = new[] { 7.0, 14, 19, 21, 23 }[i] * size, hollow = new[] { 0, 0, 0, 17.6, 21 }[i] * size, strength = new[] { 1, 1, .95, .7, .35 }[i];
        pen.Group(strength, "scale(1)", () =>
        {
            if (hollow == 0)
                pen.Flash(0, 0, radius, 8, 12, glow);
            else
                pen.Ring(0, 0, (radius + hollow) / 2, (radius + hollow) / 2, radius - hollow, glow.Pale);
            for (int k = 0; k < 8; k++)
            {
                var (x, y) = Pen.On(45 * k + 28, radius * 1.02, radius * 1.02);
                pen.Disc(x, y, Math.Max(.6, 2.2 - i * .35) * size, k % 2 == 0 ? glow.Strong : glow.Core);
            }
        });
    }

    private static void Slash(Pen pen, int i)
    {
        double half = new[] { 26.0, 52, 70, 66, 48, 30 }[i], turn = new[] { -78.0, -46, -14, 8, 26, 38 }[i], thick = new[] { 4.0, 9, 13, 10, 6, 3 }[i];
        pen.Group(new[] { 1, 1, 1, .9, .65, .35 }[i], "scale(1)", () =>
        {
            pen.Slash(36, half, thick, turn, Glow.Jade);
            for (int k = 0; k < new[] { 0, 3, 6, 7, 6, 4 }[i]; k++)
            {
                double far = pen.Between(34, 39);
                var (x, y) = Pen.On(turn + pen.Between(-half, half), far, far * .72);
                pen.Spark(x, y, pen.Between(.6, 1.3), Glow.Jade.Pale);
            }
        });
    }

    private static void Gleam(Pen pen, int i)
    {
        double size = new[] { .4, 1, .9, .6, .3 }[i];
        pen.Group(new[] { .9, 1, .9, .7, .5 }[i], $"scale({Pen.N(size)})", () =>
        {
            pen.Disc(0, 0, 20, Glow.Gold.Pale, .25);
            pen.Disc(0, 0, 13, Glow.Gold.Pale, .4);
            pen.Path("M0-34C1.6-8 4-3 24 0C4 3 1.6 8 0 34C-1.6 8-4 3-24 0C-4-3-1.6-8 0-34Z", Glow.Gold.Strong);
            pen.Path("M0-26C1-6 2.6-2 17 0C2.6 2 1 6 0 26C-1 6-2.6 2-17 0C-2.6-2-1-6 0-26Z", Glow.Gold.Core);
        });
    }

    private static void Explosion(Pen pen, int i)
    {
        double grow = new[] { .35, .75, 1, 1.08, 1.12, 1.16, 1.2 }[i];
        for (int k = 0; k < 7 && i > 1; k++)
        {
            var (x, y) = Pen.On(k * 51 + 10, 27 * grow, 24 * grow);
            pen.Puff(x, y, (15 - i * 1.4) * grow, Glow.Smoke, i < 4 ? .95 : .8 - .2 * (i - 4));
        }

        if (i < 5)
            pen.Flash(0, 0, new[] { 16.0, 36, 40, 30, 16 }[i], 9, i * 13, Glow.Fire);
        if (i is 1 or 2)
            pen.Disc(0, 0, 12 * grow, Glow.Fire.Core);
    }

    private static void Smoke(Pen pen, int i)
    {
        double grow = new[] { .6, .95, 1.1, 1.15, 1.15, 1.1 }[i], strength = new[] { 1, 1, .95, .8, .55, .3 }[i];
        for (int k = 0; k < 5; k++)
        {
            double side = (k - 2) * (6 + 2.6 * i), rise = k % 2 == 0 ? 4 + i * 3 : 9 + i * 3.6;
            pen.Puff(side, -rise, (k == 2 ? 15 : 11) * grow * (1 - .08 * i), Glow.Smoke, strength);
        }
    }

    private static void BrokenIce(Pen pen, int i)
    {
        for (int k = 0; k < 10; k++)
        {
            double angle = 36 * k + pen.Between(-8, 8), far = 6 + i * 6.5, size = (k % 3 == 0 ? 8 : 5.4) * (1 - .1 * i);
            var (x, y) = Pen.On(angle, far, far * .8);
            pen.Group(1 - .17 * i, $"translate({Pen.N(x)} {Pen.N(y + i * i * .8)}) rotate({Pen.N(angle + 30 * i)}) scale({Pen.N(size)})", () =>
            {
                pen.Path("M-1-.3L.2-.7L1 .1L-.3 .7Z", Glow.Ice.Strong);
                pen.Path("M-1-.3L.2-.7L.1 0Z", Glow.Ice.Core);
                pen.Path("M1 .1L-.3 .7L.1 0Z", Glow.Ice.Edge);
            });
        }
    }

    private static void Petals(Pen pen, int i)
    {
        if (i < 3)
            pen.Ring(0, 0, 8 + i * 7, 7 + i * 6, 3 - i, Glow.Lotus.Pale, .8);
        for (int k = 0; k < 9; k++)
        {
            double far = 4 + i * (3.4 + k % 3);
            var (x, y) = Pen.On(40 * k + 12 * i, far, far * .8);
            pen.Group(i < 4 ? 1 : 1.5 - .25 * i, "scale(1)", () => pen.Petal(x, y + i * .8, 6.4 - k % 3 * .9, 40 * k + 90 + 30 * i, Glow.Lotus));
        }
    }

    private static void Revival(Pen pen, int i)
    {
        double open = new[] { .2, .6, 1, 1, 1, .8, .5, .2 }[i], strength = new[] { .6, .9, 1, 1, .9, .7, .5, .3 }[i];
        pen.Group(strength, "scale(1)", () =>
        {
            pen.Path($"M{Pen.N(-18 * open)} 0L{Pen.N(-13 * open)}-80H{Pen.N(13 * open)}L{Pen.N(18 * open)} 0Z", Glow.Jade.Strong, .35);
            pen.Path($"M{Pen.N(-10 * open)} 0L{Pen.N(-7 * open)}-80H{Pen.N(7 * open)}L{Pen.N(10 * open)} 0Z", Glow.Jade.Core, .6);
            pen.Ring(0, 0, 22 * open, 5 * open, 2, Glow.Jade.Pale);
            foreach (int side in (int[])[-1, 1])
            {
                pen.Petal(side * 15 * open, -4, 7 * open + 1, side * 52, Glow.Lotus);
                pen.Petal(side * 7 * open, -7, 8 * open + 1, side * 22, Glow.Lotus);
            }

            for (int k = 0; k < 7; k++)
                pen.Spark(pen.Between(-16, 16), -(k * 12 + i * 9) % 78, pen.Between(.8, 1.7), Glow.Jade.Core);
        });
    }
}
