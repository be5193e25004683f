using System.Globalization;
using System.Xml.Linq;

namespace Vantora.Art;

/// <summary>
/// The frames that many figures share. A drawing with data-rig="body" brings only the parts that are its own;
/// frames, missing parts and sizes come from art/rigs/body.svg.
/// </summary>
internal sealed class Rig
{
    private const string Far = "Far";
    private const string Hurt = "Hurt";
    private const string Wind = "Wind";

    private static readonly char[] Capitals = [.. Enumerable.Range('A', 26).Select(c => (char)c)];
    private static readonly XNamespace Svg = "http://www.w3.org/2000/svg";

    private readonly Dictionary<string, XElement> _parts = [];
    private readonly XElement _figure;

    private Rig(XElement drawing, XElement rig, IEnumerable<XElement> lent)
    {
        _figure = new XElement(rig);
        foreach (var attribute in drawing.Attributes().Where(a => !a.IsNamespaceDeclaration))
            _figure.SetAttributeValue(attribute.Name, attribute.Value);

        var defs = _figure.Element(Svg + "defs")!;
        defs.RemoveNodes();
        foreach (var part in Parts(drawing).Concat(lent).Concat(Parts(rig)))
        {
            string id = (string?)part.Attribute("id") ?? throw new InvalidDataException("a part without an id");
            if (_parts.TryAdd(id, new XElement(part)))
                defs.Add(_parts[id]);
        }
    }

    public static XElement Complete(string path, XElement drawing)
    {
        if ((string?)drawing.Attribute("data-rig") is not { } name)
            return drawing;
        string folder = RigFolder(path);
        XElement Load(string rigName) => XDocument.Load(Path.Combine(folder, rigName + ".svg")).Root!;

        var lender = LenderOf(path, drawing) is { } other ? XDocument.Load(other).Root! : null;
        var lent = lender is null ? [] : Parts(lender).Concat(Parts(Load((string)lender.Attribute("data-rig")!)));
        var rig = new Rig(drawing, Load(name), lent);
        rig.Connect();
        rig.Colour(lender);
        rig.KeepStandingFrame();
        return rig._figure;
    }

    public static string? LenderOf(string path, XElement drawing) =>
        (string?)drawing.Attribute("data-parts-of") is { } other ? Path.GetFullPath(Path.Combine(Path.GetDirectoryName(path)!, other)) : null;

    private static string RigFolder(string path)
    {
        for (var folder = Directory.GetParent(Path.GetFullPath(path)); folder is not null; folder = folder.Parent)
        {
            string rigs = Path.Combine(folder.FullName, "rigs");
            if (Directory.Exists(rigs))
                return rigs;
        }

        throw new DirectoryNotFoundException("no folder rigs above " + path);
    }

    private static IEnumerable<XElement> Parts(XElement drawing) => drawing.Element(Svg + "defs")?.Elements() ?? [];

    /// <summary>A frame may name a part that this figure doesn't have: the next plainer one stands in (feet for feetStepA), or nothing.</summary>
    private void Connect()
    {
        foreach (var use in _figure.Elements(Svg + "g").Descendants(Svg + "use").ToArray())
        {
            string? id = StandIn(((string)use.Attribute("href")!)[1..]);
            if (id is null)
                use.Remove();
            else
                use.SetAttributeValue("href", "#" + id);
        }
    }

    private string? StandIn(string id)
    {
        if (_parts.ContainsKey(id))
            return id;
        if (id.EndsWith(Hurt, StringComparison.Ordinal) && StandIn(id[..^Hurt.Length] + Wind) is { } blown)
            return blown;
        if (!id.EndsWith(Far, StringComparison.Ordinal))
            return id.LastIndexOfAny(Capitals) is var last and > 0 ? StandIn(id[..last]) : null;
        if (!_parts.TryGetValue(id[..^Far.Length], out var near))
            return null;

        var far = new XElement(near);
        far.SetAttributeValue("id", id);
        far.SetAttributeValue("data-far", 1);
        _parts.Add(id, far);
        _figure.Element(Svg + "defs")!.Add(far);
        return id;
    }

    /// <summary>"$cloth" stands for the colour in the root's data-cloth; the far limbs are a tone darker.</summary>
    private void Colour(XElement? lender)
    {
        foreach (var attribute in _figure.Descendants().Attributes().Where(a => a.Value.StartsWith('$')))
        {
            string name = "data-" + attribute.Value[1..];
            attribute.Value = (string?)_figure.Attribute(name) ?? (string?)lender?.Attribute(name) ?? "none";
        }

        foreach (var attribute in _parts.Values.Where(p => p.Attribute("data-far") is not null).DescendantsAndSelf().Attributes("fill"))
            attribute.Value = Darker(attribute.Value);
    }

    private static string Darker(string colour)
    {
        if (colour.Length != 7 || colour[0] != '#')
            return colour;
        int value = int.Parse(colour.AsSpan(1), NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        return string.Create(CultureInfo.InvariantCulture,
            $"#{(value >> 16) * 78 / 100:X2}{(value >> 8 & 0xFF) * 76 / 100:X2}{(value & 0xFF) * 84 / 100:X2}");
    }

    /// <summary>A figure that only stands needs one frame.</summary>
    private void KeepStandingFrame()
    {
        if (_figure.Attribute("data-still") is null)
            return;
        int cell = (int)_figure.Attribute("data-cell")!, height = (int)_figure.Attribute("height")! / Drawing.Scale;
        _figure.SetAttributeValue("width", cell * Drawing.Scale);
        _figure.SetAttributeValue("viewBox", string.Create(CultureInfo.InvariantCulture, $"{(int)_figure.Attribute("data-stands")! * cell} 0 {cell} {height}"));
    }
}
