using Vantora.Core;
using Vantora.LocalServer.Pictures;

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
        (127, "nguoi-head"), (108, "nguoi2-head"), (110, "nguoi3-head"), (157, "nguoi-body"), (158, "nguoi-legs"),
        (128, "daxanh-head"), (111, "daxanh2-head"), (113, "daxanh3-head"), (153, "daxanh-body"), (154, "daxanh-legs"),
        (126, "khi-head"), (101, "khi2-head"), (103, "khi3-head"), (151, "khi-body"), (152, "khi-legs"),

        // Costumes to find and to buy: three for each people.
        (160, "aotoi-body"), (161, "aotoi-legs"), (162, "lua-body"), (163, "lua-legs"), (164, "giap-body"), (165, "giap-legs"),
        (166, "la-body"), (167, "la-legs"), (168, "tre-body"), (169, "tre-legs"), (170, "sen-body"), (171, "sen-legs"),
        (172, "hoi-body"), (173, "hoi-legs"), (174, "casa-body"), (175, "casa-legs"), (176, "tuong-body"), (177, "tuong-legs"),

        // The people of the villages.
        (200, "truonglang-head"), (201, "truonglang-body"), (202, "truonglang-legs"),
        (203, "banthuoc-head"), (204, "banthuoc-body"), (205, "banthuoc-legs"),
        (206, "thoren-head"), (207, "thoren-body"), (208, "thoren-legs"),
        (209, "laido-head"), (210, "laido-body"), (211, "laido-legs"),
        (212, "suphu-head"), (213, "suphu-body"), (214, "suphu-legs"),
        (215, "thaydo-head"), (216, "thaydo-body"), (217, "thaydo-legs"),
        (218, "chuquan-head"), (219, "chuquan-body"), (220, "chuquan-legs"),
        (221, "linhgac-head"), (222, "linhgac-body"), (223, "linhgac-legs"),
        (224, "mucdong-head"), (225, "mucdong-body"), (226, "mucdong-legs"),
        (227, "ngunu-head"), (228, "ngunu-body"), (229, "ngunu-legs"),
        (230, "lamlong-head"), (231, "lamlong-body"), (232, "lamlong-legs"),
        (233, "khi3-head"), (234, "tuong-body"), (235, "tuong-legs"),
        (236, "phale-head"), (237, "phale-body"), (238, "phale-legs"),
        (239, "ngaymai-head"), (240, "ngaymai-body"), (241, "ngaymai-legs"),
        (242, "giuden-head"), (243, "giuden-body"), (244, "giuden-legs"),

        // The crane dancer. Clients have a skeleton for her head; the parts are for lists.
        (CharacterLooks.DancerHead, "vuhac-head"), (CharacterLooks.DancerBody, "vuhac-body"), (CharacterLooks.DancerLegs, "vuhac-legs"),
    ];

    private static readonly (string Name, int Kind, int Frames)[] Kinds = [("head", 0, 3), ("body", 1, 17), ("legs", 2, 14)];

    public BodyParts(ContentFolder content, SmallImages images)
    {
        var drawn = content.Table("parts.json", ContentJson.Default.DictionaryStringPartEntry) ?? [];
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

    internal sealed record PartEntry(string Kind, FrameEntry[] Frames);

    internal sealed record FrameEntry(string Picture, int Dx, int Dy);
}
