using static Vantora.Art.Effects.EffectSheet;

namespace Vantora.Art.Effects;

/// <summary>Signs that hang over a head.</summary>
internal static class Marks
{
    private const string Inked = Cut + " data-ink=\".9\" data-light=\"1\"";
    private const string Question = "M-5-13C-5-18-1.6-20 .6-20C4.4-20 6.6-17.4 6.4-14.2C6.2-10.6 2.4-10.4 2.4-6.4H-1.8C-1.8-11.6 2-11.8 2.2-14.2C2.2-15.6 1.4-16.2 .4-16.2C-.8-16.2-1.6-15.2-1.6-13ZM-2-4.4H2.6V0H-2Z";
    private const string Exclamation = "M-2.8-20H3.6L2.2-6.4H-1.4ZM-2-4.4H2.8V0H-2Z";

    private static readonly double[] Hop = [0, 2, 3, 2, 0, 0];

    public static readonly EffectSheet[] Sheets =
    [
        new("server/fx/dau-hoi", 24, 32, 12, 27, 6, Inked, (pen, i) => Sign(pen, i, Question, Glow.Gold)),
        new("server/fx/dau-than", 24, 32, 12, 27, 6, Inked, (pen, i) => Sign(pen, i, Exclamation, Glow.Fire)),
        new("server/fx/dau-cham", 28, 20, 14, 14, 6, Inked, Dots),
        new("server/fx/sao-choang", 48, 26, 24, 13, 6, Inked, Stars),
    ];

    private static void Sign(Pen pen, int i, string shape, Glow glow) =>
        pen.Group(1, $"translate(0 {-Hop[i]}) scale({(i == 5 ? "1.1 .88" : "1")})", () =>
        {
            pen.Path(shape, glow.Strong);
            pen.Line("M-1.6-18.4L2-18.6", glow.Core, 1);
        });

    private static void Dots(Pen pen, int i)
    {
        for (int k = 0; k < 3; k++)
            pen.Disc(-7 + 7 * k, -Hop[(i + 6 - k) % 6], 2.4, "#FFFDF5");
    }

    private static void Stars(Pen pen, int i)
    {
        for (int k = 0; k < 4; k++)
        {
            double angle = 90 * k + 15 * i;
            var (x, y) = Pen.On(angle, 16, 5);
            pen.Star(x, y, y > 0 ? 4.6 : 3.6, y > 0 ? 2 : 1.6, 5, -90 + 20 * i, y > 0 ? "#F7C04A" : "#D98A2B");
        }
    }
}
