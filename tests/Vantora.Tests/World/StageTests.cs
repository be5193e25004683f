using Vantora.LocalServer.Data;
using Vantora.LocalServer.World;
using Vantora.Platform;

namespace Vantora.Tests.World;

/// <summary>The stages beside the main road, as the local server plays them with somebody who has mouse and keyboard.</summary>
public sealed class StageTests : IDisposable
{
    private readonly Playing _play = new();

    public void Dispose() => _play.Dispose();

    [Theory]
    [InlineData("stars", Maps.MapleHighland, 19)]
    [InlineData("sea", Maps.WhiteBay, 20)]
    [InlineData("quay", Maps.LanternQuay, 20)]
    public void A_journey_leads_to_another_map_and_a_gem_makes_it_shorter(string name, int map, int gemsLeft)
    {
        var client = _play.Client;
        _play.OnServer(world => Journey.Start(_play.Hero(client.MyChar.Name), name, world));
        _play.Await(() => client.Canvas.CurrentScreen == client.Canvas.Stages.Ship);
        if (client.Canvas.Stages.Ship.CenterButton is not null)
        {
            _play.Press(Key.Enter);
            _play.Await(() => client.Canvas.Dialogs.IsOpen);
            _play.Press(Key.F1);
        }

        _play.Await(() => client.Canvas.CurrentScreen == client.WorldScreen && client.World.Map.MapId == map);
        _play.Await(() => client.Player.Purse.Gems == gemsLeft);
        int x = client.MyChar.X;
        _play.Hold(Key.Left, () => client.MyChar.X < x - 20);
    }
}
