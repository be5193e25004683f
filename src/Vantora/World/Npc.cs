using Vantora.Core;

namespace Vantora.World;

/// <summary>A villager: stands in his place and can be talked to.</summary>
internal class Npc(GameClient client) : Char(client)
{
    /// <summary>Chosen only from close by.</summary>
    public bool IsSmall { get; init; }
}
