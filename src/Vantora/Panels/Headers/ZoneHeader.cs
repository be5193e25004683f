using Vantora.Client;

namespace Vantora.Panels.Headers;

/// <summary>The map and zone in which the player is.</summary>
internal sealed class ZoneHeader(GameClient client) : PanelHeader(client)
{
    private const int Stone = 561;

    protected override int Portrait => Stone;

    protected override int State => HashCode.Combine(Client.World.Map.ZoneId, Client.World.Map.Name);

    protected override void Write()
    {
        Line($"Khu vực {Client.World.Map.ZoneId}", 4, White);
        Line(Client.World.Map.Name, 16, Gold);
    }
}
