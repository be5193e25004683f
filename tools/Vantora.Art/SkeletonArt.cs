using System.Globalization;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using SkiaSharp;

namespace Vantora.Art;

/// <summary>
/// The parts of a skeleton, packed into one page with a text that says where each lies. The skeleton itself is written by hand and
/// only learns here what its pictures cover.
/// </summary>
internal static class SkeletonArt
{
    private const string Contour = "-ink";

    /// <summary>Sides of a page in pixels. The game keeps the smallest one together with other pictures, which draws faster.</summary>
    private static readonly int[] PageSizes = [512, 1024, 2048];

    /// <summary>Left free round each picture, in canvas units: a turned edge is smooth only where nothing touches it.</summary>
    private const int Margin = 1;

    /// <summary>Skeletons count in half canvas units.</summary>
    private const int UnitsInOne = 2;

    private static readonly JsonSerializerOptions Plain = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <param name="drawing">Its cells are the parts.</param>
    /// <param name="target">Path of the files, without their endings.</param>
    public static void Write(Drawing drawing, string target)
    {
        var pictures = Cut(drawing);
        var places = Pack([.. pictures.Select(p => p.Size)]) ?? throw new InvalidDataException(drawing.Path + ": the parts don't fit on one page");
        using (var picture = Draw(pictures, places))
        {
            Bitmaps.Save(picture, target + ".png");
            File.WriteAllText(target + ".atlas.txt", Describe(Path.GetFileName(target) + ".png", picture, pictures, places));
        }

        var skeleton = JsonNode.Parse(File.ReadAllText(Path.ChangeExtension(drawing.Path, ".json")), null, new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true })!.AsObject();
        skeleton["pictures"] = new JsonObject(pictures.Select(p => KeyValuePair.Create<string, JsonNode?>(
            p.Name, new JsonArray(p.X * UnitsInOne, p.Y * UnitsInOne, p.Size.Width * UnitsInOne, p.Size.Height * UnitsInOne))));
        if (drawing.HasContour)
            AddContours(skeleton);
        File.WriteAllText(target + ".json", skeleton.ToJsonString(Plain) + "\n");
        pictures.ForEach(p => p.Bitmap.Dispose());
    }

    private static SKPointI[]? Pack(SKSizeI[] sizes)
    {
        int tallest = sizes.Max(size => size.Height);
        return PageSizes.Select(size => Packing.Pack(sizes, size / Drawing.Scale, size / Drawing.Scale - tallest)).FirstOrDefault(places => places is not null);
    }

    private static List<Part> Cut(Drawing drawing)
    {
        var parts = new List<Part>();
        foreach (bool hasContour in drawing.HasContour ? [false, true] : new[] { false })
        {
            using var sheet = drawing.Render(hasContour);
            parts.AddRange(drawing.Parts.Zip(Frame.Cut(drawing, sheet), (name, frame) => new Part(hasContour ? name + Contour : name, frame.Bitmap, frame.X - Margin, frame.Y - Margin)));
        }

        return parts;
    }

    private static SKBitmap Draw(List<Part> pictures, SKPointI[] places)
    {
        int width = places.Select((p, i) => p.X + pictures[i].Size.Width).Max(), height = places.Select((p, i) => p.Y + pictures[i].Size.Height).Max();
        var page = Bitmaps.Blank(width * Drawing.Scale, height * Drawing.Scale);
        using var canvas = new SKCanvas(page);
        for (int i = 0; i < pictures.Count; i++)
            canvas.DrawBitmap(pictures[i].Bitmap, (places[i].X + Margin) * Drawing.Scale, (places[i].Y + Margin) * Drawing.Scale, SKSamplingOptions.Default);
        return page;
    }

    private static string Describe(string name, SKBitmap page, List<Part> pictures, SKPointI[] places)
    {
        var text = new StringBuilder(string.Create(CultureInfo.InvariantCulture, $"{name}\nsize: {page.Width}, {page.Height}\n"));
        for (int i = 0; i < pictures.Count; i++)
        {
            var (place, size) = (places[i], pictures[i].Size);
            text.Append(CultureInfo.InvariantCulture, $"{pictures[i].Name}\nbounds: {place.X * Drawing.Scale}, {place.Y * Drawing.Scale}, {size.Width * Drawing.Scale}, {size.Height * Drawing.Scale}\n");
        }

        return text.ToString();
    }

    /// <summary>All contours lie behind all parts, so that they run only round the whole figure.</summary>
    private static void AddContours(JsonObject skeleton)
    {
        var slots = skeleton["slots"]!.AsArray();
        foreach (var (i, slot) in slots.ToArray().Index())
        {
            var behind = slot!.DeepClone().AsObject();
            foreach (string name in ((string[])["name", "picture"]).Where(behind.ContainsKey))
                behind[name] = behind[name]!.GetValue<string>() + Contour;
            slots.Insert(i, behind);
        }

        foreach (var (_, animation) in skeleton["animations"]!.AsObject())
        {
            foreach (var (slot, keys) in animation!["colours"]?.AsObject().ToArray() ?? [])
                animation["colours"]![slot + Contour] = keys!.DeepClone();
            foreach (var (slot, keys) in animation["pictures"]?.AsObject().ToArray() ?? [])
            {
                var behind = keys!.DeepClone().AsArray();
                foreach (var key in behind.Where(key => key![1] is not null))
                    key![1] = key[1]!.GetValue<string>() + Contour;
                animation["pictures"]![slot + Contour] = behind;
            }

            foreach (var key in animation["orders"]?.AsArray() ?? [])
            {
                string[] order = [.. key![1]!.AsArray().Select(name => name!.GetValue<string>())];
                key[1] = new JsonArray([.. order.Select(name => name + Contour).Concat(order).Select(name => (JsonNode)name)]);
            }
        }
    }

    /// <summary>A picture, and where its upper left corner lies with its margin, in canvas units from the joint.</summary>
    private sealed record Part(string Name, SKBitmap Bitmap, int X, int Y)
    {
        /// <summary>With the margin.</summary>
        public SKSizeI Size => new(Bitmap.Width / Drawing.Scale + 2 * Margin, Bitmap.Height / Drawing.Scale + 2 * Margin);
    }
}
