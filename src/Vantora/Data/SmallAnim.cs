namespace Vantora.Data;

/// <summary>A short animation of small images: sparks, auras, dust.</summary>
internal sealed record SmallAnim(int AnimId, SmallAnimFrame[] Frames);

internal readonly record struct SmallAnimFrame(int ImageId, int Dx, int Dy);
