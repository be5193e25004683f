using System.Globalization;
using System.Text.RegularExpressions;
using SkiaSharp;

namespace Vantora.Art;

/// <summary>Turns a text into shapes, since pictures can't rely on a typeface being installed.</summary>
internal static partial class Lettering
{
    /// <summary>SVG path data, centred on x 0, with the base line at y 0.</summary>
    public static string Outline(string typeface, float size, string text)
    {
        using var face = SKTypeface.FromFile(typeface);
        using var font = new SKFont(face, size);
        using var path = font.GetTextPath(text, new SKPoint(-font.MeasureText(text) / 2, 0));
        return Coordinate().Replace(path.ToSvgPathData(), m =>
            float.Parse(m.Value, CultureInfo.InvariantCulture).ToString("0.##", CultureInfo.InvariantCulture));
    }

    [GeneratedRegex(@"-?\d+\.\d+")]
    private static partial Regex Coordinate();
}
