namespace Vantora.Art.Effects;

/// <summary>What holds the swallowed: closed, opening, open, and shaking to both sides.</summary>
internal static class Vessels
{
    public const string Inked = " data-ink=\"1\" data-light=\"1\"";

    private static readonly int[] Lean = [0, 0, 0, -13, 13];

    public static void Gourd(Pen pen, int i) => Stand(pen, i, -37, "#C5362F", () =>
    {
        pen.Path("M-3.4-36H3.4C3.6-33 5-32 6-29C8-24 6.4-21 5-19C14-17 17-11 16-7C15-2 9 0 0 0C-9 0-15-2-16-7C-17-11-14-17-5-19C-6.4-21-8-24-6-29C-5-32-3.6-33-3.4-36Z", "#3FAE8C");
        pen.Path("M-16-7C-8-3 8-3 16-7C15-2 9 0 0 0C-9 0-15-2-16-7Z", "#1F7A6B");
        pen.Path("M-11-12C-9-15-6-16-4-16C-7-13-8-10-8-7C-11-8-12-10-11-12ZM-4-29C-3-31-2-31-1-31C-3-28-3-26-3-24C-5-25-5-27-4-29Z", "#A9F0D0");
        pen.Path("M-6.6-21.4Q0-18.6 6.6-21.4L6-17.6Q0-15.4-6-17.6Z", "#C5362F");
        pen.Path("M4-17.6L8-9L4.6-10L2.6-7Z", "#A83232");
    });

    public static void Jar(Pen pen, int i) => Stand(pen, i, -33, "#C5362F", () =>
    {
        pen.Path("M-7-32H7L7.6-28C14-26 18-20 17-13C16-5 12 0 9 0H-9C-12 0-16-5-17-13C-18-20-14-26-7.6-28Z", "#B3701F");
        pen.Path("M-17-12C-8-7 8-7 17-12C16-5 12 0 9 0H-9C-12 0-16-5-17-12Z", "#8A4B1B");
        pen.Path("M-8.4-30H8.4V-27H-8.4Z", "#D98A2B");
        pen.Path("M-6-22H6V-8H-6Z", "#C5362F");
        pen.Line("M-3-18H3M0-20V-10M-3-14L0-16L3-14", "#F7C04A", 1.4);
    });

    public static void Bell(Pen pen, int i) => Stand(pen, i, -42, "#8A4B1B", () =>
    {
        pen.Path("M-8-41C-4-44 4-44 8-41C14-36 16-26 17-14L21-3C14 1-14 1-21-3L-17-14C-16-26-14-36-8-41Z", "#1F7A6B");
        pen.Path("M-21-3L-19.4-7.6C-10-4 10-4 19.4-7.6L21-3C14 1-14 1-21-3Z", "#D98A2B");
        pen.Path("M-15.6-26C-8-23 8-23 15.6-26L16.2-22C8-19-8-19-16.2-22Z", "#D98A2B");
        pen.Line("M-8-38C-11-33-12-29-12.6-26M0-20V-7M-7-18.6L-8-7.4M7-18.6L8-7.4", "#5FCFA4", 1.6);
    });

    private static void Stand(Pen pen, int i, double mouth, string lid, Action vessel) => pen.Group(1, $"translate(0 {(Lean[i] == 0 ? 0 : -4)}) rotate({Lean[i]})", () =>
    {
        if (i is 1 or 2)
            pen.Oval(0, mouth, 5, 1.6, "#FFE9A0");
        vessel();
        var (x, y, turn) = i switch { 1 => (3, mouth - 3, 24), 2 => (14, mouth + 13, 80), _ => (0, mouth, 0) };
        pen.Group(1, $"translate({Pen.N(x)} {Pen.N(y)}) rotate({turn})", () =>
        {
            pen.Path("M-4.4-2.4H4.4L3.4 2H-3.4Z", lid);
            pen.Disc(0, -4, 2.4, "#F7C04A");
        });
    });
}
