using Vantora.Core;

namespace Vantora.Data.Tables;

/// <summary>Entries of the tables from which figures, skills and projectiles are drawn.</summary>
internal static class AnimationTables
{
    /// <summary>Shown on a target when the skill names no animation.</summary>
    private const int UsualHitEffect = 80;

    /// <summary>A skill animation with this number takes the last place of its table.</summary>
    private const int LastPlace = 1111;

    /// <summary>The table has at least so many places, however few skills there are.</summary>
    private const int LeastSkillAnims = 600;

    public static CharPart ReadPart(DataReader data)
    {
        var kind = (CharPartKind)data.ReadByte();
        if (CharPart.FrameCount(kind) == 0)
            throw new InvalidDataException($"Nobody has a body part of kind {kind}.");
        var part = new CharPart(kind);
        for (int i = 0; i < part.Frames.Length; i++)
            part.Frames[i] = new CharPartFrame(data.ReadShort(), data.ReadByte(), data.ReadByte());
        return part;
    }

    /// <summary>Each of them begins with its number, which is its place as well.</summary>
    public static SmallAnim ReadSmallAnim(DataReader data)
    {
        data.ReadShort();
        return new SmallAnim(data.ReadArray(data.ReadByte(), static d => new SmallAnimFrame(d.ReadShort(), d.ReadByte(), d.ReadByte())));
    }

    public static ProjectileImageSet ReadProjectile(DataReader data)
    {
        data.ReadShort();
        return new ProjectileImageSet([data.ReadShort(), data.ReadShort(), data.ReadShort()]);
    }

    public static DartTemplate ReadDart(DataReader data)
    {
        data.ReadShort();   // its number is its place in the list
        return new DartTemplate
        {
            StepsPerTick = data.ReadShort(),
            Speed = data.ReadShort() * 256,   // sent in quarter units
            SparkChance = data.ReadShort(),
            TrailImages = ReadList(data),
            TrailBackImages = ReadList(data),
            SparkImages = ReadList(data),
            SparkImagesAlt = ReadList(data),
            HeadImages = data.ReadArray(data.ReadShort(), ReadList),
            HeadBackImages = data.ReadArray(data.ReadShort(), ReadList),
        };
    }

    public static FrameSet ReadSkillAnim(DataReader data)
    {
        int id = data.ReadShort(), hitEffect = data.ReadShort();
        data.ReadByte();
        return new FrameSet(id, hitEffect < 1 ? UsualHitEffect : hitEffect, ReadSteps(data), ReadSteps(data));
    }

    /// <summary>Puts each skill animation at its number.</summary>
    /// <param name="read">The animations in the order of their table.</param>
    /// <param name="skillCount">Levels of all skills together; numbers beyond them belong to nobody.</param>
    public static FrameSet?[] ArrangeSkillAnims(IReadOnlyList<FrameSet> read, int skillCount)
    {
        var anims = new FrameSet?[Math.Max(LeastSkillAnims, skillCount)];
        foreach (var anim in read)
        {
            int place = anim.Id == LastPlace ? read.Count - 1 : anim.Id;
            if ((uint)place < (uint)anims.Length)
                anims[place] = anim with { Id = place };
        }

        return anims;
    }

    private static int[] ReadList(DataReader data) => data.ReadArray(data.ReadShort(), static d => (int)d.ReadShort());

    private static SkillFrame[] ReadSteps(DataReader data) => data.ReadArray(data.ReadByte(), static d =>
        new SkillFrame(d.ReadByte(), ReadPlaced(d), ReadPlaced(d), ReadPlaced(d), ReadPlaced(d)));

    private static PlacedId ReadPlaced(DataReader data) => new(data.ReadShort(), data.ReadShort(), data.ReadShort());
}
