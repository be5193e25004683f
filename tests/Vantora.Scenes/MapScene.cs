using Vantora.Client;
using Vantora.Draw;
using Vantora.LocalServer;
using Vantora.LocalServer.Data;
using Vantora.LocalServer.World;
using Vantora.Tests.Shared;

namespace Vantora.Scenes;

/// <summary>A map of the local server with everything on it, seen at one of a few places.</summary>
internal class MapScene : Scene
{
    private const int Places = 4;


    private MapScene(GameClient client, int map, int place)
        : this(client, map, race: 0, static _ => { }, zone => zone.Terrain.PixelWidth * (2 * place + 1) / (2 * Places))
    {
    }

    /// <param name="client">Who plays.</param>
    /// <param name="map">Where.</param>
    /// <param name="race">The people that the hero belongs to.</param>
    /// <param name="prepare">Changes the hero before he comes there.</param>
    /// <param name="place">His place on the map.</param>
    protected MapScene(GameClient client, int map, int race, Action<Hero> prepare, Func<Zone, int> place)
        : base(client)
    {
        NewPlayer.Enter(client, Server.Port, "LamPhong", race, Pass);
        Server.Do(() =>
        {
            var hero = Server.Players[0].Hero!;
            prepare(hero);
            Server.World.Enter(hero, map, place(Server.World.Zones(map)[0]));
        }).Wait();
        Pass(() => client.World.Map.MapId == map && client.World.Map.WidthInTiles > 0 && !client.Canvas.IsLoadingMap);
        long end = client.Clock.Now + 1500;
        Pass(() => client.Clock.Now > end);
    }

    protected LocalGameServer Server { get; } = LocalGameServer.Start(new() { Port = 0, Seed = 1, Log = Console.Error.WriteLine });

    /// <summary>Each map from left to right: map3.0, map3.1 and so on.</summary>
    public static IEnumerable<KeyValuePair<string, Func<GameClient, Scene>>> Everywhere =>
        from map in Maps.Table
        from place in Enumerable.Range(0, Places)
        select KeyValuePair.Create<string, Func<GameClient, Scene>>($"map{map.Id}.{place}", client => new MapScene(client, map.Id, place));

    public override void Update() => Client.World.Update();

    protected override void PaintScene(DrawContext g) => Client.World.Paint(g);

    protected void Pass(Func<bool> isDone)
    {
        while (!isDone())
        {
            Client.HandleMessages();
            Client.Canvas.Update();
            Client.World.Update();
            Thread.Sleep(5);
        }
    }
}
