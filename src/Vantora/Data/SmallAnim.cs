namespace Vantora.Data;

/// <summary>A short animation of small images: sparks, auras, dust.</summary>
internal sealed record SmallAnim(SmallAnimFrame[] Frames);

internal readonly record struct SmallAnimFrame(int ImageId, int Dx, int Dy);
