using Vantora.Client;

namespace Vantora.World.Stages;

/// <summary>The small stages beside the main road. Each is its own owner: whatever ends it, it leaves nothing behind.</summary>
internal sealed class StageScreens(GameClient client)
{
    public ShipTravel Ship { get; } = new(client);
}
