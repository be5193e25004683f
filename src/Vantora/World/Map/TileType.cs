namespace Vantora.World.Map;

/// <summary>What a tile does. The server's table uses the same bits.</summary>
[Flags]
internal enum TileType
{
    Air = 0,

    /// <summary>Can be stood on.</summary>
    Ground = 0x2,

    /// <summary>Stops whoever moves to the right.</summary>
    WallRight = 0x4,

    /// <summary>Stops whoever moves to the left.</summary>
    WallLeft = 0x8,

    /// <summary>Drawn farther away than the rest.</summary>
    Parallax = 0x10,
    WaterA = 0x20,

    /// <summary>Has a water surface and slows down runners.</summary>
    WaterSurface = 0x40,
    WaterB = 0x80,

    /// <summary>Isn't drawn.</summary>
    Hidden = 0x100,

    /// <summary>Sunk under somebody's feet.</summary>
    Pressed = 0x200,

    /// <summary>Sinks while somebody stands on it.</summary>
    Yielding = 0x400,

    /// <summary>Stops whoever moves up.</summary>
    Ceiling = 0x2000,

    /// <summary>What lies beyond the map: no ground anywhere.</summary>
    Outside = 1000,
}
