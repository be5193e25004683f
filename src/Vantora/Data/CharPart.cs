namespace Vantora.Data;

/// <summary>The pictures of one head, body, pair of legs or fourth part of a figure.</summary>
internal sealed class CharPart(CharPartKind kind)
{
    public CharPartFrame[] Frames { get; } = new CharPartFrame[FrameCount(kind)];

    /// <summary>The number of pictures follows from the kind; the data doesn't repeat it.</summary>
    public static int FrameCount(CharPartKind kind) => kind switch
    {
        CharPartKind.Head => 3,
        CharPartKind.Body => 17,
        CharPartKind.Leg => 14,
        CharPartKind.Extra => 2,
        _ => 0,
    };

    /// <summary>A picture by its number, or an empty one.</summary>
    public CharPartFrame Frame(int index) => (uint)index < (uint)Frames.Length ? Frames[index] : CharPartFrame.None;
}

internal enum CharPartKind
{
    Head,
    Body,
    Leg,
    Extra,
}

/// <param name="ImageId">A small image.</param>
/// <param name="Dx">Shifts it from where the pose places the part.</param>
/// <param name="Dy">As <paramref name="Dx"/>, downwards.</param>
internal readonly record struct CharPartFrame(int ImageId, int Dx, int Dy)
{
    public static readonly CharPartFrame None = new(-1, 0, 0);
}
