using Vantora.Core;

namespace Vantora.World;

/// <summary>A villager: stands in his place and can be talked to.</summary>
internal class Npc(GameClient client) : Char(client);
