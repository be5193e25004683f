/*
 * Turns the parsed JSON of a skeleton and its atlas into one Skeleton in which names have become
 * indexes. Read goes through bones, pictures, slots and animations in that order, because each
 * step looks up names that earlier ones put into the three dictionaries. The small helpers below
 * check each number and text on the way. Anything unknown, doubled or out of range throws, and
 * SkeletonLibrary catches that, logs it and has no skeleton. Only a missing page is forgiven: its
 * pictures are left out, and slots that name them hold -1.
 */
using System.Globalization;
using System.Text.Json;
using Vantora.Platform;

namespace Vantora.Draw.Skeletons;

/// <summary>
/// Reads a skeleton from its JSON form, which art/README.md describes. Whatever doesn't fit together is an error: a figure that is
/// only half there helps nobody.
/// </summary>
internal sealed class SkeletonReader
{
    /// <summary>
    /// The first two limit magnitudes, and a number beyond them throws. The delay is clamped
    /// instead.
    /// </summary>
    private const float FarthestPlace = 10_000, LongestAnimation = 600, LongestDelay = 1;

    /// <summary>
    /// From a name to its index in the matching list of the skeleton. Add throws on a name that
    /// comes twice.
    /// </summary>
    private readonly Dictionary<string, int> _bones = [], _slots = [], _pictures = [];
    private readonly TextAtlas _atlas;
    /// <summary>
    /// Runs parallel to the atlas's pages, so the page number from Find is an index here.
    /// </summary>
    private readonly IReadOnlyList<TextureImage?> _pages;

    private SkeletonReader(TextAtlas atlas, IReadOnlyList<TextureImage?> pages) => (_atlas, _pages) = (atlas, pages);

    /// <param name="root">The whole text.</param>
    /// <param name="atlas">Where the pictures lie.</param>
    /// <param name="pages">Its pages in their order; null for one that is missing.</param>
    public static Skeleton Read(JsonElement root, TextAtlas atlas, IReadOnlyList<TextureImage?> pages) => new SkeletonReader(atlas, pages).Read(root);

    private Skeleton Read(JsonElement root)
    {
        var bones = new List<Bone>();
        foreach (var bone in root.GetProperty("bones").EnumerateArray())
        {
            int parent = Text(bone, "parent") is { } carrier ? _bones[carrier] : -1;   // known already, so no bone carries itself
            // A delay of 1.5 becomes 1 and one of -0.2 becomes 0.
            bones.Add(new Bone(parent, new Joint(Number(bone, "x"), Number(bone, "y"), Radians(Number(bone, "turn")), 1, 1), Math.Clamp(Number(bone, "delay"), 0, LongestDelay)));
            _bones.Add(Name(bone), _bones.Count);
        }

        var pictures = new List<BonePicture>();
        foreach (var picture in root.GetProperty("pictures").EnumerateObject())
        {
            // Comes before the test for a missing page, so a picture that the atlas doesn't know
            // is an error in either case.
            var (page, source) = _atlas.Find(picture.Name);
            // A picture left out takes no index: if the second of three is skipped, the third gets
            // 1, and list and dictionary stay in step.
            if (_pages[page] is not { } image)
                continue;
            float[] place = [.. picture.Value.EnumerateArray().Select(static number => Within(number, FarthestPlace))];
            pictures.Add(new BonePicture(image, source, Area.At(place[0], place[1], place[2], place[3])));
            _pictures.Add(picture.Name, _pictures.Count);
        }

        var slots = new List<Slot>();
        foreach (var slot in root.GetProperty("slots").EnumerateArray())
        {
            // A slot must name a known bone, but may do without picture and colour.
            slots.Add(new Slot(_bones[Text(slot, "bone")!], Picture(Text(slot, "picture")), Text(slot, "colour") is { } colour ? ReadColour(colour) : Colour.White));
            _slots.Add(Name(slot), _slots.Count);
        }

        // ToDictionary runs the reading at once, which it must: the caller disposes the JSON
        // document afterwards. Two animations of one name throw here.
        var animations = root.GetProperty("animations").EnumerateObject().Select(ReadAnimation).ToDictionary(static animation => animation.Name);
        return new Skeleton(Number(root, "height"), [.. bones], [.. slots], [.. pictures], animations);
    }

    private SkeletonAnimation ReadAnimation(JsonProperty animation)
    {
        float seconds = Within(animation.Value.GetProperty("seconds"), LongestAnimation);
        var joints = new List<JointKeys>();
        foreach (var bone in Members(animation.Value, "bones"))
        {
            foreach (var value in bone.Value.EnumerateObject())
                joints.Add(ReadJoint(_bones[bone.Name], value));
        }

        // A JSON null as a key's value empties the slot from that moment on.
        var pictures = Members(animation.Value, "pictures").Select(slot => new PictureKeys(_slots[slot.Name], ReadKeys(slot.Value, key => Picture(key.GetString()))));
        var colours = Members(animation.Value, "colours").Select(slot =>
        {
            var keys = ReadKeys(slot.Value, static key => ReadColour(key.GetString()!));
            return new ColourKeys(_slots[slot.Name], new FadingKeys(keys.Times, keys.Values));
        });
        var orders = animation.Value.TryGetProperty("orders", out var order) ? ReadKeys(order, ReadOrder) : null;
        return new SkeletonAnimation(animation.Name, seconds, Number(animation.Value, "pace"), [.. joints], [.. pictures], [.. colours], orders);
    }

    private static JointKeys ReadJoint(int bone, JsonProperty value)
    {
        var kind = value.Name switch
        {
            "x" => JointValue.X,
            "y" => JointValue.Y,
            "turn" => JointValue.Angle,
            "width" => JointValue.ScaleX,
            "height" => JointValue.ScaleY,
            _ => throw new FormatException($"Nothing about a bone is called {value.Name}."),
        };
        // The limit applies to the degrees, before they become radians.
        var keys = ReadKeys(value.Value, key => kind == JointValue.Angle ? Radians(Within(key, FarthestPlace)) : Within(key, FarthestPlace));
        // One way for each key, in the same order. The last key's way is checked too, though
        // MovingKeys never uses it.
        return new JointKeys(bone, kind, new MovingKeys(keys.Times, keys.Values, [.. value.Value.EnumerateArray().Select(ReadEasing)]));
    }

    /// <summary>Each key is a list: the moment, the value, and for values that move the way to the next one.</summary>
    private static Keys<T> ReadKeys<T>(JsonElement list, Func<JsonElement, T> read)
    {
        // IndexAt searches backwards and relies on rising times. Times of 0, 0.5, 0.5 are refused.
        float[] times = [.. list.EnumerateArray().Select(static key => Within(key[0], LongestAnimation))];
        for (int i = 1; i < times.Length; i++)
        {
            if (times[i] <= times[i - 1])
                throw new FormatException($"A key at {times[i]} follows one at {times[i - 1]}.");
        }

        // For an empty list IndexAt would give -1, which is no index.
        return times.Length > 0 ? new Keys<T>(times, [.. list.EnumerateArray().Select(key => read(key[1]))]) : throw new FormatException("A list of keys is empty.");
    }

    /// <summary>Behind the value stands how it goes on: nothing, a word, or the two points that bend a curve.</summary>
    private static Easing ReadEasing(JsonElement key) => key.GetArrayLength() switch
    {
        2 => Easing.Gentle,
        3 => key[2].GetString() switch
        {
            "even" => Easing.Even,
            "step" => Easing.Step,
            var way => throw new FormatException($"No way is called {way}."),
        },
        _ => Easing.Curve(Within(key[2], 1), Within(key[3], FarthestPlace), Within(key[4], 1), Within(key[5], FarthestPlace)),
    };

    /// <summary>
    /// Needs all slots to be known. Both counts matter: with three slots, 2, 0, 2 has the right
    /// length but a double, and 2, 0, 1, 1 has three different ones but is too long.
    /// </summary>
    private int[] ReadOrder(JsonElement names)
    {
        int[] order = [.. names.EnumerateArray().Select(name => _slots[name.GetString()!])];
        return order.Distinct().Count() == _slots.Count && order.Length == _slots.Count ? order : throw new FormatException("An order needs every slot once.");
    }

    /// <summary>A picture on a page that is missing is none.</summary>
    private int Picture(string? name)
    {
        if (name is null)
            return -1;
        // Called only for its exception, which tells a misspelt name from a picture that was left
        // out.
        _atlas.Find(name);
        return _pictures.GetValueOrDefault(name, -1);
    }

    private static string Name(JsonElement part) => Text(part, "name") ?? throw new FormatException("A part has no name.");

    /// <summary>
    /// Null both for a missing member and for a JSON null; a number or a list throws.
    /// </summary>
    private static string? Text(JsonElement part, string name) => part.TryGetProperty(name, out var value) ? value.GetString() : null;

    private static float Number(JsonElement part, string name) => part.TryGetProperty(name, out var value) ? Within(value, FarthestPlace) : 0;

    /// <summary>
    /// The limit itself still passes; infinity doesn't.
    /// </summary>
    private static float Within(JsonElement value, float limit) =>
        value.GetSingle() is var number && Math.Abs(number) <= limit ? number : throw new FormatException($"{value} is out of reach.");

    private static float Radians(float degrees) => degrees / 180 * MathF.PI;

    /// <summary>RRGGBBAA.</summary>
    private static Colour ReadColour(string text)
    {
        // FF800040 gives red 255, green 128, blue 0 and alpha 64, as each cast keeps the lowest
        // eight bits.
        uint value = uint.Parse(text, NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        return new Colour((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
    }

    /// <summary>
    /// A default enumerator yields nothing, so a missing section counts as an empty one.
    /// </summary>
    private static JsonElement.ObjectEnumerator Members(JsonElement part, string name) =>
        part.TryGetProperty(name, out var members) ? members.EnumerateObject() : default;
}
