using System.Text.Json;
using Vantora.LocalServer.Pictures;
using Vantora.Net;

namespace Vantora.LocalServer.Data;

/// <summary>Heads, bodies and legs of all characters, by the numbers under which clients look for them.</summary>
internal sealed class BodyParts
{
    /// <summary>Pictures and their places come from parts.json; a part that isn't drawn yet borrows the look behind the bar.</summary>
    private static readonly (int Id, string Part)[] Table =
    [
        // What someone without clothes wears: Người and Khỉ, then Da Xanh.
        (57, "nguoi-body"), (58, "nguoi-legs"), (59, "daxanh-body"), (60, "daxanh-legs"),

        // The looks to choose from for a new character.
        (127, "nguoi-head"), (108, "nguoi2-head|nguoi-head"), (110, "nguoi3-head|nguoi-head"), (157, "nguoi-body"), (158, "nguoi-legs"),
        (128, "daxanh-head"), (111, "daxanh2-head|daxanh-head"), (113, "daxanh3-head|daxanh-head"), (153, "daxanh-body"), (154, "daxanh-legs"),
        (126, "khi-head"), (101, "khi2-head|khi-head"), (103, "khi3-head|khi-head"), (151, "khi-body"), (152, "khi-legs"),

        // Costumes to find and to buy.
        (160, "lua-body|nguoi-body"), (161, "lua-legs|nguoi-legs"), (162, "giap-body|khi-body"), (163, "giap-legs|khi-legs"),
        (164, "sen-body|daxanh-body"), (165, "sen-legs|daxanh-legs"),

        // People of the villages.
        (170, "truonglang-head|nguoi-head"), (171, "truonglang-body|nguoi-body"), (172, "truonglang-legs|nguoi-legs"),
        (173, "banthuoc-head|daxanh-head"), (174, "banthuoc-body|daxanh-body"), (175, "banthuoc-legs|daxanh-legs"),
        (176, "thoren-head|khi-head"), (177, "thoren-body|khi-body"), (178, "thoren-legs|khi-legs"),
        (179, "laido-head|nguoi-head"), (180, "laido-body|nguoi-body"), (181, "laido-legs|nguoi-legs"),
        (182, "suphu-head|khi-head"), (183, "suphu-body|khi-body"), (184, "suphu-legs|khi-legs"),
        (185, "lamlong-head|daxanh-head"), (186, "lamlong-body|daxanh-body"), (187, "lamlong-legs|daxanh-legs"),
    ];

    private static readonly (string Name, int Kind, int Frames)[] Kinds = [("head", 0, 3), ("body", 1, 17), ("legs", 2, 14)];

    public BodyParts(ContentFolder content, SmallImages images)
    {
        var drawn = JsonSerializer.Deserialize<Dictionary<string, PartEntry>>(content.Text("parts.json") ?? "{}", JsonSerializerOptions.Web) ?? [];
        var table = new DataWriter();
        table.WriteShort(Table.Max(p => p.Id) + 1);
        var parts = Table.ToDictionary(p => p.Id, p => p.Part.Split('|'));
        for (int id = 0; id <= Table.Max(p => p.Id); id++)
        {
            if (!parts.TryGetValue(id, out string[]? choice))
            {
                // An unused number: the smallest kind of part, drawn by nobody.
                table.WriteByte(3);
                table.Write(new byte[8]);
                continue;
            }
            string name = choice.FirstOrDefault(drawn.ContainsKey, choice[^1]);
            var kind = Kinds.Single(k => name.EndsWith("-" + k.Name, StringComparison.Ordinal));
            table.WriteByte(kind.Kind);
            for (int frame = 0; frame < kind.Frames; frame++)
            {
                var place = drawn.TryGetValue(name, out var part) ? part.Frames[frame] : new FrameEntry("part/" + name, -8, -8);
                table.WriteShort(images.Id(place.Picture));
                table.WriteByte(place.Dx);
                table.WriteByte(place.Dy);
            }
        }
        Record = table.Written.ToArray();
    }

    /// <summary>The table as clients store it.</summary>
    public byte[] Record { get; }

    private sealed record PartEntry(string Kind, FrameEntry[] Frames);

    private sealed record FrameEntry(string Picture, int Dx, int Dy);
}
