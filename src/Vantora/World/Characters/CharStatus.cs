namespace Vantora.World.Characters;

/// <summary>What a character is doing. The server and the data effects use the same numbers.</summary>
internal enum CharStatus
{
    None = 0,
    Stand = 1,
    Run = 2,
    Jump = 3,
    Fall = 4,

    /// <summary>Thrown to the place where it will lie.</summary>
    Dying = 5,

    /// <summary>Hit. Other characters stay so until the server moves them on.</summary>
    Hurt = 6,
    Attack = 7,

    /// <summary>A hop that the server starts.</summary>
    Hop = 9,
    Fly = 10,

    /// <summary>Thrown sideways.</summary>
    Knockback = 12,

    /// <summary>Lies on the ground.</summary>
    Fallen = 14,

    /// <summary>Neither seen nor chosen.</summary>
    Hidden = 15,

    /// <summary>Glides to a place that the server named.</summary>
    MoveTo = 16,
}

/// <summary>How a character stands to others who fight.</summary>
internal enum PkType
{
    None = 0,
    Arena = 1,
    Red = 3,
    Orange = 4,

    /// <summary>Everybody may attack it.</summary>
    Boss = 5,
}
