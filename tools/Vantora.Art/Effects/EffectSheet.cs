using System.Globalization;
using System.Xml.Linq;

namespace Vantora.Art.Effects;

/// <summary>
/// An effect made by numbers. Its frames are drawn around the anchor, the point of each cell that lies on the game's position.
/// Path is that of the source that it stands in for; with {0} in it each frame is a picture of its own.
/// </summary>
internal sealed record EffectSheet(string Path, int Width, int Height, int AnchorX, int AnchorY, int Frames, string Attributes, Action<Pen, int> Draw)
{
    /// <summary>Each frame becomes a trimmed picture, as the server sends them.</summary>
    public const string Cut = "data-frames=\"1\"";

    /// <summary>The frames stand below each other.</summary>
    public const string Strip = "data-strip=\"1\"";

    public static string Play(string order) => $"data-play=\"{order}\"";

    public IEnumerable<(string Path, Func<XElement> Make)> Sources() => Path.Contains("{0}", StringComparison.Ordinal)
        ? Enumerable.Range(0, Frames).Select(i => (string.Format(CultureInfo.InvariantCulture, Path, i), (Func<XElement>)(() => Make(i, 1))))
        : [(Path, () => Make(0, Frames))];

    private XElement Make(int first, int count)
    {
        string frames = string.Concat(Enumerable.Range(0, count).Select(i =>
        {
            var pen = new Pen(first + i);
            Draw(pen, first + i);
            return $"<g transform=\"translate({i * Width + AnchorX} {AnchorY})\" clip-path=\"url(#cell)\">{pen.Svg}</g>";
        }));
        return XElement.Parse($"""
            <svg xmlns="http://www.w3.org/2000/svg" width="{count * Width * Drawing.Scale}" height="{Height * Drawing.Scale}" viewBox="0 0 {count * Width} {Height}" data-cell="{Width}" data-anchor="{AnchorX} {AnchorY}" {Attributes}><clipPath id="cell"><rect x="{-AnchorX}" y="{-AnchorY}" width="{Width}" height="{Height}"/></clipPath>{frames}</svg>
            """);
    }
}
