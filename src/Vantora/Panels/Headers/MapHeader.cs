using Vantora.Client;

namespace Vantora.Panels.Headers;

/// <summary>Where the player is, and where his task leads him.</summary>
internal sealed class MapHeader(GameClient client) : PanelHeader(client)
{
    /// <summary>The floors of one tower share a name.</summary>
    private const int FirstFloor = 135, LastFloor = 138;

    private int TaskMap => Client.Player.Tasks.Current?.Step?.MapId ?? -1;

    protected override int State => HashCode.Combine(Client.World.Map.MapId, Client.World.Map.ZoneId, TaskMap);

    protected override void Write()
    {
        var map = Client.World.Map;
        Line(Texts.Races[Math.Clamp(map.RegionId, 0, Texts.Races.Length - 1)], 4, White);
        Line(map.MapId is >= FirstFloor and <= LastFloor ? $"{map.Name} tầng{map.ZoneId}" : map.Name, 16, Gold);
        Line("Địa điểm nhiệm vụ: ", 27, White);
        Line(Client.Data.MapName(TaskMap) ?? "Bất kì", 38, Gold);
    }
}
