using System.Text.Json;
using Vantora.LocalServer.Pictures;
using Vantora.Net;

namespace Vantora.LocalServer.Data;

/// <summary>Heads, bodies and legs of all characters, by the numbers under which clients look for them.</summary>
internal sealed class BodyParts
{
    /// <summary>The pictures of a part and their places stand in parts.json under its name.</summary>
    private static readonly (int Id, string Part)[] Table =
    [
        // What someone without clothes wears: Người and Khỉ, then Da Xanh.
        (57, "nguoi-body"), (58, "nguoi-legs"), (59, "daxanh-body"), (60, "daxanh-legs"),

        // The looks to choose from for a new character.
        (127, "nguoi-head"), (108, "nguoi-nu-head"), (110, "nguoi-khan-head"), (157, "nguoi-body"), (158, "nguoi-legs"),
        (128, "daxanh-head"), (111, "daxanh-nam-head"), (113, "daxanh-mam-head"), (153, "daxanh-body"), (154, "daxanh-legs"),
        (126, "khi-head"), (101, "khi-vang-head"), (103, "khi-nau-head"), (151, "khi-body"), (152, "khi-legs"),

        // Costumes to find and to buy: three for each people.
        (160, "nguoi-aotoi-body"), (161, "nguoi-aotoi-legs"), (162, "nguoi-aodai-body"), (163, "nguoi-aodai-legs"), (164, "nguoi-giap-body"), (165, "nguoi-giap-legs"),
        (166, "daxanh-la-body"), (167, "daxanh-la-legs"), (168, "daxanh-tre-body"), (169, "daxanh-tre-legs"), (170, "daxanh-sen-body"), (171, "daxanh-sen-legs"),
        (172, "khi-hoi-body"), (173, "khi-hoi-legs"), (174, "khi-su-body"), (175, "khi-su-legs"), (176, "khi-tuong-body"), (177, "khi-tuong-legs"),

        // The people of the villages.
        (200, "npc-truonglang-head"), (201, "npc-truonglang-body"), (202, "npc-truonglang-legs"),
        (203, "npc-banthuoc-head"), (204, "npc-banthuoc-body"), (205, "npc-banthuoc-legs"),
        (206, "npc-thoren-head"), (207, "npc-thoren-body"), (208, "npc-thoren-legs"),
        (209, "npc-laido-head"), (210, "npc-laido-body"), (211, "npc-laido-legs"),
        (212, "npc-suthay-head"), (213, "npc-suthay-body"), (214, "npc-suthay-legs"),
        (215, "npc-thaydo-head"), (216, "npc-thaydo-body"), (217, "npc-thaydo-legs"),
        (218, "npc-chuquan-head"), (219, "npc-chuquan-body"), (220, "npc-chuquan-legs"),
        (221, "npc-linhgac-head"), (222, "npc-linhgac-body"), (223, "npc-linhgac-legs"),
        (224, "npc-mucdong-head"), (225, "npc-mucdong-body"), (226, "npc-mucdong-legs"),
        (227, "npc-ngunu-head"), (228, "npc-ngunu-body"), (229, "npc-ngunu-legs"),
    ];

    private static readonly (string Name, int Kind, int Frames)[] Kinds = [("head", 0, 3), ("body", 1, 17), ("legs", 2, 14)];

    public BodyParts(ContentFolder content, SmallImages images)
    {
        var drawn = JsonSerializer.Deserialize<Dictionary<string, PartEntry>>(content.Text("parts.json") ?? "{}", JsonSerializerOptions.Web) ?? [];
        var table = new DataWriter();
        table.WriteShort(Table.Max(p => p.Id) + 1);
        var parts = Table.ToDictionary(p => p.Id, p => p.Part);
        for (int id = 0; id <= Table.Max(p => p.Id); id++)
        {
            if (!parts.TryGetValue(id, out string? name))
            {
                // An unused number: the smallest kind of part, drawn by nobody.
                table.WriteByte(3);
                table.Write(new byte[8]);
                continue;
            }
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

    /// <summary>The standing picture of a head.</summary>
    public static string FacePicture(int head) => $"part/{Array.Find(Table, p => p.Id == head).Part}/0";

    /// <summary>The table as clients store it.</summary>
    public byte[] Record { get; }

    private sealed record PartEntry(string Kind, FrameEntry[] Frames);

    private sealed record FrameEntry(string Picture, int Dx, int Dy);
}
