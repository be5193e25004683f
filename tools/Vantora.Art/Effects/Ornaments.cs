using static Vantora.Art.Effects.EffectSheet;

namespace Vantora.Art.Effects;

/// <summary>Five small things that stand on maps and move in two pictures each: brazier, incense, lantern, banner, wind wheel.</summary>
internal static class Ornaments
{
    public static readonly EffectSheet[] Sheets =
    [
        new("x4/effectdata/106/img", 52, 78, 26, 74, 10, Play("0") + " data-ink=\"1\" data-light=\"1\"", (pen, i) => ((Action<Pen, int>[])[Brazier, Incense, Lantern, Banner, WindWheel])[i / 2](pen, i % 2)),
    ];

    private static void Brazier(Pen pen, int i)
    {
        pen.Flame(0, -22, 17, 29 - 4 * i, i == 0 ? 3 : -3, Glow.Fire);
        pen.Path("M-13-24H13L9-14H-9Z", "#5C6B80");
        pen.Path("M-14-26H14V-22H-14Z", "#8795A8");
        pen.Path("M-8-14L-11 0H-7L-3-12ZM8-14L11 0H7L3-12ZM-2-14H2V0H-2Z", "#3A4A60");
    }

    private static void Incense(Pen pen, int i)
    {
        double sway = i == 0 ? 3 : -3;
        pen.Line($"M0-34C{sway}-42 {-sway}-48 {sway}-56", "#C9D3DA", 2.6, .9);
        pen.Line("M-4-18L-6-33M0-18V-34M4-18L6-32", "#A83232", 1.4);
        pen.Path("M-13-18H13C14-10 10-4 6-4H-6C-10-4-14-10-13-18Z", "#D98A2B");
        pen.Path("M-13-12C-8-8 8-8 13-12C12-7 9-4 6-4H-6C-9-4-12-7-13-12Z", "#B3701F");
        pen.Path("M-15-20H15V-16.4H-15ZM-8-5L-10 0H-5L-4-4ZM8-5L10 0H5L4-4Z", "#F7C04A");
    }

    private static void Lantern(Pen pen, int i)
    {
        pen.Line("M-14 0V-54C-14-60-4-61 4-59", "#6B4636", 3.4);
        pen.Group(1, $"rotate({(i == 0 ? 4 : -4)} 4 -59)", () =>
        {
            pen.Line("M4-59V-53", "#3A2018", 1.2);
            pen.Path("M-2-52C-9-49-9-35-2-32H10C17-35 17-49 10-52Z", "#F0684B");
            pen.Path("M1-52C-3-48-3-36 1-32H7C11-36 11-48 7-52Z", "#F7C04A");
            pen.Path("M-3-54H11V-51H-3ZM-3-33H11V-30H-3Z", "#7A1E25");
            pen.Line("M4-30V-22", "#C5362F", 2.2);
        });
    }

    private static void Banner(Pen pen, int i)
    {
        double wave = i == 0 ? 3 : -3;
        pen.Line("M-13 0V-64", "#8A4B1B", 3);
        pen.Path($"M-12-62C-4 {Pen.N(-62 - wave)} 6 {Pen.N(-62 + wave)} 18-60L12-49L19-37C8 {Pen.N(-36 + wave)}-4 {Pen.N(-36 - wave)}-12-37Z", "#C5362F");
        pen.Path($"M-12-42C-4 {Pen.N(-41 - wave)} 8 {Pen.N(-41 + wave)} 16-42L19-37C8 {Pen.N(-36 + wave)}-4 {Pen.N(-36 - wave)}-12-37Z", "#7A1E25");
        pen.Disc(1, -50, 6, "#3FAE8C");
        pen.Disc(1, -50, 2.4, "#F4EBD6");
        pen.Disc(-13, -65, 2.4, "#F7C04A");
    }

    private static void WindWheel(Pen pen, int i)
    {
        pen.Line("M0 0V-40", "#C58A54", 2.8);
        for (int k = 0; k < 8; k++)
            pen.Group(1, $"translate(0 -42) rotate({45 * k + 22.5 * i})", () => pen.Path("M0 0L16-5L17 3Z", k % 2 == 0 ? "#F0684B" : "#F7C04A"));
        pen.Disc(0, -42, 3.4, "#3FAE8C");
    }
}
