using Vantora.Core;

namespace Vantora.World.Characters;

/// <summary>The animal or cloud that carries a character while it flies.</summary>
internal sealed partial class Mount
{
    /// <summary>The character owns one.</summary>
    public bool HasMount { get; set; }

    /// <summary>A mount with pictures of its own, from <see cref="IdBase"/> on; -1 for the usual ones.</summary>
    public int MountId { get; set; } = -1;

    /// <summary>Added to the numbers of mounts that have pictures of their own.</summary>
    public const int IdBase = 30000;
    public bool AltImages { get; set; }
    public bool IsFlying { get; set; }
    public bool IsLarge { get; set; }
}
