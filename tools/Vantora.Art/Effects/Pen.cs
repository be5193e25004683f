using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Vantora.Art.Effects;

/// <summary>Writes the shapes of one frame. Angles are in degrees, clockwise from the right.</summary>
internal sealed class Pen(int seed)
{
    private readonly StringBuilder _svg = new();
    private readonly Random _random = new(seed);

    public string Svg => _svg.ToString();

    public static string N(double value) => Math.Round(value, 1).ToString(CultureInfo.InvariantCulture);

    /// <summary>A point on an ellipse.</summary>
    public static (double X, double Y) On(double angle, double radiusX, double radiusY) =>
        (radiusX * Math.Cos(angle * Math.PI / 180), radiusY * Math.Sin(angle * Math.PI / 180));

    public double Between(double low, double high) => low + _random.NextDouble() * (high - low);

    /// <summary>What is drawn inside shares an opacity and a transform.</summary>
    public void Group(double opacity, string transform, Action draw)
    {
        _svg.Append(CultureInfo.InvariantCulture, $"<g opacity=\"{N2(opacity)}\" transform=\"{transform}\">");
        draw();
        _svg.Append("</g>");
    }

    public void Path(string d, string fill, double opacity = 1) =>
        _svg.Append(CultureInfo.InvariantCulture, $"<path d=\"{d}\" fill=\"{fill}\"{Opacity(opacity)}/>");

    public void Line(string d, string colour, double width, double opacity = 1) =>
        _svg.Append(CultureInfo.InvariantCulture, $"<path d=\"{d}\" fill=\"none\" stroke=\"{colour}\" stroke-width=\"{N2(width)}\" stroke-linecap=\"round\" stroke-linejoin=\"round\"{Opacity(opacity)}/>");

    public void Disc(double x, double y, double radius, string fill, double opacity = 1) => Oval(x, y, radius, radius, fill, opacity);

    public void Oval(double x, double y, double radiusX, double radiusY, string fill, double opacity = 1)
    {
        if (radiusX > 0 && radiusY > 0)
            _svg.Append(CultureInfo.InvariantCulture, $"<ellipse cx=\"{N(x)}\" cy=\"{N(y)}\" rx=\"{N2(radiusX)}\" ry=\"{N2(radiusY)}\" fill=\"{fill}\"{Opacity(opacity)}/>");
    }

    public void Ring(double x, double y, double radiusX, double radiusY, double width, string colour, double opacity = 1) =>
        _svg.Append(CultureInfo.InvariantCulture, $"<ellipse cx=\"{N(x)}\" cy=\"{N(y)}\" rx=\"{N2(radiusX)}\" ry=\"{N2(radiusY)}\" fill=\"none\" stroke=\"{colour}\" stroke-width=\"{N2(width)}\"{Opacity(opacity)}/>");

    /// <summary>A finished picture with its corner at (x, y).</summary>
    public void Picture(SKBitmap picture, int x, int y)
    {
        using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
        _svg.Append(CultureInfo.InvariantCulture, $"<image x=\"{x}\" y=\"{y}\" width=\"{picture.Width / Drawing.Scale}\" height=\"{picture.Height / Drawing.Scale}\" href=\"data:image/png;base64,{Convert.ToBase64String(png.AsSpan())}\"/>");
    }

    /// <summary>A small four-pointed light.</summary>
    public void Spark(double x, double y, double size, string colour, double opacity = 1) =>
        Path($"M{N(x)} {N(y - size * 1.7)}L{N(x + size * .5)} {N(y - size * .5)}L{N(x + size * 1.7)} {N(y)}L{N(x + size * .5)} {N(y + size * .5)}L{N(x)} {N(y + size * 1.7)}L{N(x - size * .5)} {N(y + size * .5)}L{N(x - size * 1.7)} {N(y)}L{N(x - size * .5)} {N(y - size * .5)}Z", colour, opacity);

    public void Star(double x, double y, double outer, double inner, int points, double turn, string colour, double opacity = 1)
    {
        var corners = Enumerable.Range(0, 2 * points).Select(k =>
        {
            double radius = (k % 2 == 0 ? outer : inner) * (k % 4 == 0 ? 1.14 : 1);
            var (dx, dy) = On(turn + 180.0 * k / points, radius, radius);
            return $"{N(x + dx)} {N(y + dy)}";
        });
        Path("M" + string.Join('L', corners) + "Z", colour, opacity);
    }

    /// <summary>A star of three tones.</summary>
    public void Flash(double x, double y, double size, int points, double turn, Glow glow)
    {
        Star(x, y, size, size * .42, points, turn, glow.Edge);
        Star(x, y, size * .78, size * .34, points, turn, glow.Strong);
        Star(x, y, size * .5, size * .26, points, turn, glow.Core);
    }

    /// <summary>The trace of a blade: a crescent that opens to the left, turned about the hand.</summary>
    public void Crescent(double radius, double half, double thick, double turn, string colour, double opacity = 1, double flat = .72)
    {
        var (x, y) = On(half, radius, radius);
        double inner = radius - thick, back = Math.Abs((inner - x) / 2 + y * y / (2 * (inner - x)));
        Group(opacity, $"scale(1 {N2(flat)}) rotate({N(turn)})", () => Path(
            $"M{N(x)} {N(-y)}A{N(radius)} {N(radius)} 0 {(half > 90 ? 1 : 0)} 1 {N(x)} {N(y)}A{N(back)} {N(back)} 0 0 {(inner > x ? 0 : 1)} {N(x)} {N(-y)}Z", colour));
    }

    public void Slash(double radius, double half, double thick, double turn, Glow glow)
    {
        Crescent(radius + 1, half, thick + 3, turn, glow.Edge, .5);
        Crescent(radius, half - 2, thick, turn, glow.Strong);
        Crescent(radius - .6, half - 8, thick * .62, turn + 3, glow.Pale);
        Crescent(radius - 1, half - 14, thick * .34, turn + 5, glow.Core);
    }

    /// <summary>A tongue of fire with its foot at (x, y).</summary>
    public void Flame(double x, double y, double width, double height, double sway, Glow glow)
    {
        foreach (var (share, colour) in new[] { (1, glow.Edge), (.74, glow.Strong), (.48, glow.Pale), (.26, glow.Core) })
        {
            double w = width * share / 2, h = height * share, s = sway * share;
            Path($"M{N(x)} {N(y)}C{N(x - w * 1.5)} {N(y)} {N(x - w * 1.3)} {N(y - h * .45)} {N(x - w * .3 + s * .5)} {N(y - h * .62)}C{N(x - w * .1 + s * .8)} {N(y - h * .76)} {N(x + s)} {N(y - h * .86)} {N(x + s)} {N(y - h)}C{N(x + w * .5 + s)} {N(y - h * .74)} {N(x + w * 1.2)} {N(y - h * .6)} {N(x + w)} {N(y - h * .3)}C{N(x + w * .9)} {N(y - h * .1)} {N(x + w * .5)} {N(y)} {N(x)} {N(y)}Z", colour);
        }
    }

    /// <summary>Lightning between two points.</summary>
    public void Bolt(double fromX, double fromY, double toX, double toY, double width, Glow glow)
    {
        double length = Math.Sqrt((toX - fromX) * (toX - fromX) + (toY - fromY) * (toY - fromY));
        double acrossX = -(toY - fromY) / length, acrossY = (toX - fromX) / length;
        int bends = Math.Max(3, (int)(length / 12));
        var points = Enumerable.Range(0, bends + 1).Select(i =>
        {
            double t = (double)i / bends, off = i == 0 || i == bends ? 0 : Between(2.5, 5.5) * (i % 2 == 0 ? 1 : -1) * width / 2.4;
            return $"{N(fromX + (toX - fromX) * t + acrossX * off)} {N(fromY + (toY - fromY) * t + acrossY * off)}";
        });
        string d = "M" + string.Join('L', points);
        Line(d, glow.Edge, width * 2.2, .45);
        Line(d, glow.Strong, width * 1.3);
        Line(d, glow.Core, width * .55);
    }

    /// <summary>A ball of cloud: dark below, pale above.</summary>
    public void Puff(double x, double y, double size, Glow glow, double opacity = 1) => Group(opacity, $"translate({N(x)} {N(y)}) scale({N2(size)})", () =>
    {
        foreach (var (share, lift, colour) in new[] { (1, 0, glow.Edge), (.88, -.1, glow.Strong), (.6, -.24, glow.Core) })
        {
            Disc(0, lift, .74 * share, colour);
            Disc(-.66 * share, .16 + lift, .42 * share, colour);
            Disc(.68 * share, .12 + lift, .44 * share, colour);
            Disc(-.36 * share, -.46 * share + lift, .46 * share, colour);
            Disc(.36 * share, -.5 * share + lift, .42 * share, colour);
        }
    });

    public void Petal(double x, double y, double size, double turn, Glow glow) => Group(1, $"translate({N(x)} {N(y)}) rotate({N(turn)}) scale({N2(size)})", () =>
    {
        Path("M0-1C.7-.7 .8 .2 0 1C-.8 .2-.7-.7 0-1Z", glow.Strong);
        Path("M0-1C.3-.5 .3 .4 0 1C-.8 .2-.7-.7 0-1Z", glow.Pale);
    });

    private static string N2(double value) => Math.Round(value, 2).ToString(CultureInfo.InvariantCulture);

    private static string Opacity(double value) => value < 1 ? $" opacity=\"{N2(value)}\"" : "";
}
