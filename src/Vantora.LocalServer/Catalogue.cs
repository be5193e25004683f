using System.Security.Cryptography;
using Vantora.Core;
using Vantora.LocalServer.Accounts;
using Vantora.LocalServer.Data;
using Vantora.LocalServer.Pictures;

namespace Vantora.LocalServer;

/// <summary>All that clients load once and keep: pictures and tables, each set with a version that follows its content.</summary>
internal sealed class Catalogue
{
    private readonly byte[][] _dataTables;
    private readonly Dictionary<string, int> _bossPictures;

    public Catalogue(string contentFolder, TableVersions versions)
    {
        Content = new(contentFolder);
        Images = new(Content);
        var animations = new Animations(Content, Images);
        byte[] parts = new BodyParts(Content, Images).Record;
        MapTemplates = Write(table =>
        {
            table.WriteByte(Maps.Table.Max(m => m.Id) + 1);
            for (int id = 0; id <= Maps.Table.Max(m => m.Id); id++)
                table.WriteUTF(Maps.Find(id)?.Name ?? "");
            Npcs.Write(table);
            Mobs.Write(table);
        });
        SkillTemplates = Write(table => Skills.Write(table, Images));
        ItemTemplates = [.. Items.Tables(Images)];
        FlagPictures = [.. Enumerable.Range(Items.FirstFlag, 9).Select(id => Images.Id(Items.Get(id).Icon))];
        EmblemPictures = [.. Emblems.Table.Select(emblem => Images.Id(emblem.Picture))];
        BeanTrees = new(Content, Images);
        Captchas = Content.Names("captcha");
        CardPictures = Mobs.All.ToDictionary(mob => mob.Id, mob => Images.Id("card/" + mob.Art.Split('|')[0]));
        _bossPictures = Content.Names("boss").ToDictionary(name => name, name => Images.Id("boss/" + name));
        Faces = CharacterLooks.Heads.SelectMany(heads => heads).Append(CharacterLooks.DancerHead).Select(head => (head, Images.Id(BodyParts.FacePicture(head)))).ToArray();
        Portraits = [.. Npcs.Avatars.Select(name => (name, Images.Id(name)))];
        Decorations = new(Content);
        MobArt = new(Content);
        TileFlags = new(Content);
        _dataTables = [animations.DartRecord, animations.ProjectileRecord, animations.SmallAnimationRecord, Images.SheetTable(), parts, animations.SkillRecord];

        DataVersion = versions.Of("data", _dataTables);
        MapVersion = versions.Of("maps", MapTemplates);
        SkillVersion = versions.Of("skills", SkillTemplates);
        ItemVersion = versions.Of("items", [.. ItemTemplates]);
        ResourceVersion = 1 + (int)(BitConverter.ToUInt32(SHA256.HashData([.. _dataTables[3], .. Images.Checks(4)])) >> 2);
    }

    public ContentFolder Content { get; }

    public SmallImages Images { get; }

    public Decorations Decorations { get; }

    public MobArtBook MobArt { get; }

    public TileFlags TileFlags { get; }

    public int ResourceVersion { get; }

    public int DataVersion { get; }

    public int MapVersion { get; }

    public int SkillVersion { get; }

    public int ItemVersion { get; }

    public byte[] MapTemplates { get; }

    public byte[] SkillTemplates { get; }

    public byte[][] ItemTemplates { get; }

    public int[] FlagPictures { get; }

    public int[] EmblemPictures { get; }

    public BeanTreeArt BeanTrees { get; }

    /// <summary>The answers; each is the name of its picture.</summary>
    public string[] Captchas { get; }

    /// <summary>By the monster's number.</summary>
    public Dictionary<int, int> CardPictures { get; }

    /// <summary>The pictures of the players' own heads beside what they say.</summary>
    public (int Head, int Image)[] Faces { get; }

    private (string Name, int Image)[] Portraits { get; }

    public int IconOf(int item) => Images.Id(Items.Get(item).Icon);

    /// <summary>How a boss looks in the list.</summary>
    public int BossPicture(MobDefinition boss) => _bossPictures.GetValueOrDefault(boss.Art.Split('|')[0], -1);

    public int Portrait(string name) => Array.Find(Portraits, p => p.Name == name).Image;

    public void WriteDataTables(DataWriter message)
    {
        message.WriteByte(DataVersion);
        foreach (byte[] table in _dataTables)
        {
            message.WriteInt(table.Length);
            message.Write(table);
        }
    }

    private static byte[] Write(Action<DataWriter> write)
    {
        var table = new DataWriter();
        write(table);
        return table.Written.ToArray();
    }
}
