using Vantora.Platform;

namespace Vantora.Draw.Skeletons;

/// <summary>Something that a skeleton does. What it doesn't mention stays as it is at rest.</summary>
/// <param name="Name">As the game asks for it.</param>
/// <param name="Seconds">How long it takes.</param>
/// <param name="Pace">How far it carries the figure in a second, so that the feet don't slide; 0 when it stays where it is.</param>
/// <param name="Joints">What moves the bones.</param>
/// <param name="Pictures">What the slots hold; -1 for nothing.</param>
/// <param name="Colours">What the slots' pictures are multiplied with.</param>
/// <param name="Orders">Slots from back to front.</param>
internal sealed record SkeletonAnimation(
    string Name, float Seconds, float Pace, JointKeys[] Joints, PictureKeys[] Pictures, ColourKeys[] Colours, Keys<int[]>? Orders);

internal readonly record struct JointKeys(int Bone, JointValue Value, MovingKeys Keys);

internal readonly record struct PictureKeys(int Slot, Keys<int> Keys);

internal readonly record struct ColourKeys(int Slot, FadingKeys Keys);

internal enum JointValue
{
    X,
    Y,
    Angle,
    ScaleX,
    ScaleY,
}

/// <summary>Values, each from a moment on.</summary>
/// <param name="times">In seconds, the earliest first.</param>
/// <param name="values">One for each moment.</param>
internal class Keys<T>(float[] times, T[] values)
{
    public float[] Times { get; } = times;
    public T[] Values { get; } = values;

    /// <summary>The key that holds at a moment. Before the first one, that is the first.</summary>
    public int IndexAt(float time)
    {
        int index = Times.Length - 1;
        while (index > 0 && Times[index] > time)
            index--;
        return index;
    }

    public T At(float time) => Values[IndexAt(time)];
}

/// <summary>Values that flow into each other.</summary>
/// <param name="times">In seconds, the earliest first.</param>
/// <param name="values">One for each moment.</param>
/// <param name="ways">How the value goes from each key to the next.</param>
internal sealed class MovingKeys(float[] times, float[] values, Easing[] ways) : Keys<float>(times, values)
{
    public new float At(float time)
    {
        int index = IndexAt(time);
        if (index == Times.Length - 1 || time <= Times[index])
            return Values[index];
        float share = (time - Times[index]) / (Times[index + 1] - Times[index]);
        return float.Lerp(Values[index], Values[index + 1], ways[index].At(share));
    }
}

/// <summary>Colours that turn evenly into each other.</summary>
internal sealed class FadingKeys(float[] times, Colour[] values) : Keys<Colour>(times, values)
{
    public new Colour At(float time)
    {
        int index = IndexAt(time);
        if (index == Times.Length - 1 || time <= Times[index])
            return Values[index];
        float share = (time - Times[index]) / (Times[index + 1] - Times[index]);
        Colour from = Values[index], to = Values[index + 1];
        return new Colour(Between(from.R, to.R, share), Between(from.G, to.G, share), Between(from.B, to.B, share), Between(from.A, to.A, share));
    }

    private static byte Between(byte from, byte to, float share) => (byte)(from + (to - from) * share + 0.5f);
}

/// <summary>A way from 0 to 1: gently off and to a halt, even, in one jump at its end, or along a curve of its own.</summary>
internal sealed class Easing
{
    private const int Parts = 16;

    public static readonly Easing Even = new([]), Step = new(new float[Parts + 1]), Gentle = Curve(0.4f, 0, 0.6f, 1);

    private readonly float[] _heights;

    private Easing(float[] heights) => _heights = heights;

    /// <summary>The curve from (0, 0) to (1, 1) that two more points pull to themselves.</summary>
    public static Easing Curve(float x1, float y1, float x2, float y2)
    {
        float[] heights = new float[Parts + 1];
        for (int i = 1; i < Parts; i++)
        {
            float low = 0, high = 1;
            for (int halving = 0; halving < 16; halving++)
            {
                float middle = (low + high) / 2;
                if (Bent(x1, x2, middle) < (float)i / Parts)
                    low = middle;
                else
                    high = middle;
            }

            heights[i] = Bent(y1, y2, low);
        }

        heights[Parts] = 1;
        return new Easing(heights);
    }

    public float At(float share)
    {
        if (_heights.Length == 0)
            return share;
        float place = share * Parts;
        int part = Math.Min((int)place, Parts - 1);
        return float.Lerp(_heights[part], _heights[part + 1], place - part);
    }

    private static float Bent(float first, float second, float t) =>
        3 * (1 - t) * (1 - t) * t * first + 3 * (1 - t) * t * t * second + t * t * t;
}
