namespace Vantora.Draw;

/// <summary>Which point of a picture lies on the given place; upper left unless said otherwise.</summary>
[Flags]
internal enum Anchor
{
    TopLeft = 0,
    HCenter = 1,
    VCenter = 2,
    Left = 4,
    Right = 8,
    Top = 16,
    Bottom = 32,
    Center = HCenter | VCenter,
    TopCenter = HCenter | Top,
    BottomCenter = HCenter | Bottom,
}

/// <summary>How a picture is turned or mirrored, with the numbers that data from the server uses.</summary>
internal enum Transform
{
    None,

    /// <summary>Upside down, as in water.</summary>
    MirrorRot180,

    /// <summary>Left and right exchanged.</summary>
    Mirror,
    Rot180,
    MirrorRot270,
    Rot90,
    Rot270,
    MirrorRot90,
}
