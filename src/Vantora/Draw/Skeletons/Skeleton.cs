using System.Numerics;
using Vantora.Platform;

namespace Vantora.Draw.Skeletons;

/// <summary>
/// A figure whose pictures hang on bones, and everything that it can do. It counts in half canvas units from the middle of its
/// feet, y downwards, and looks left. Whoever shows it shares it.
/// </summary>
/// <param name="Height">How tall its owner says it is; 0 when he doesn't.</param>
/// <param name="Bones">Parents before their children.</param>
/// <param name="Slots">From back to front.</param>
/// <param name="Pictures">What the slots can hold.</param>
/// <param name="Animations">By their names.</param>
internal sealed record Skeleton(float Height, Bone[] Bones, Slot[] Slots, BonePicture[] Pictures, IReadOnlyDictionary<string, SkeletonAnimation> Animations)
{
    /// <summary>The first animation of these names that it has.</summary>
    public SkeletonAnimation? Find(ReadOnlySpan<string> names)
    {
        foreach (string name in names)
        {
            if (Animations.TryGetValue(name, out var animation))
                return animation;
        }

        return null;
    }
}

/// <param name="Parent">Index of the bone that carries it; -1 for none.</param>
/// <param name="Rest">Where its joint lies while no animation moves it.</param>
/// <param name="Delay">So many seconds later than the rest it does everything: hair and cloth trail behind.</param>
internal readonly record struct Bone(int Parent, Joint Rest, float Delay);

/// <summary>The place of a bone's joint, seen from its parent's. The angle is in radians and grows clockwise.</summary>
internal record struct Joint(float X, float Y, float Angle, float ScaleX, float ScaleY)
{
    /// <summary>On the way from one place to another, turning the shorter way round.</summary>
    public static Joint Between(in Joint from, in Joint to, float share)
    {
        float turn = MathF.IEEERemainder(to.Angle - from.Angle, MathF.Tau);
        return new Joint(
            float.Lerp(from.X, to.X, share),
            float.Lerp(from.Y, to.Y, share),
            from.Angle + turn * share,
            float.Lerp(from.ScaleX, to.ScaleX, share),
            float.Lerp(from.ScaleY, to.ScaleY, share));
    }

    public readonly Matrix3x2 ToMatrix()
    {
        var (sin, cos) = MathF.SinCos(Angle);
        return new Matrix3x2(cos * ScaleX, sin * ScaleX, -sin * ScaleY, cos * ScaleY, X, Y);
    }
}

/// <summary>A place for one picture at a time.</summary>
/// <param name="Bone">Index of the bone on which it hangs.</param>
/// <param name="Picture">Index of the picture that it holds at first; -1 for none.</param>
/// <param name="Colour">What the picture is multiplied with.</param>
internal readonly record struct Slot(int Bone, int Picture, Colour Colour);

/// <param name="Page">The atlas page that it lies on.</param>
/// <param name="Source">Where on the page, in shares of its size.</param>
/// <param name="Place">What it covers, seen from the bone's joint.</param>
internal sealed record BonePicture(TextureImage Page, Area Source, Area Place);
