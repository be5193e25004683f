using Vantora.Core;

namespace Vantora.World.Characters;

/// <summary>The blades that fly through a character whom a special skill has hit.</summary>
internal sealed partial class SwordHit
{
    public bool IsActive { get; private set; }

    /// <summary>Who hit it.</summary>
    public Char? Source { get; set; }
}
