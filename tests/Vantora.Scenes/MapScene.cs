using Vantora.Core;
using Vantora.Draw;
using Vantora.LocalServer;
using Vantora.LocalServer.Data;

namespace Vantora.Scenes;

/// <summary>A map of the local server with everything on it, seen at one of a few places.</summary>
internal sealed class MapScene : Scene
{
    private const int Places = 4;

    private readonly LocalGameServer _server = LocalGameServer.Start(new() { Port = 0, Seed = 1, Log = Console.Error.WriteLine });

    private MapScene(GameClient client, int map, int place)
        : base(client)
    {
        client.MainConnection.Connect("127.0.0.1", _server.Port);
        client.Requests.SendClientType();
        client.Requests.SendRegister("khach", "matkhau", null);
        client.Requests.SendLogin("khach", "matkhau", isGuest: false);
        Pass(() => client.Data.CharClasses.Length > 0 && client.Data.NpcTemplates.Length > 0 && client.Data.ItemAttributes.Length > 0);
        client.Requests.SendCreateChar("LamPhong", 0, 127);
        Pass(() => client.World.Map.WidthInTiles > 0);
        _server.Do(() =>
        {
            int width = _server.World.Zones(map)[0].Terrain.PixelWidth;
            _server.World.Enter(_server.Players[0].Hero!, map, width * (2 * place + 1) / (2 * Places));
        }).Wait();
        Pass(() => client.World.Map.MapId == map && client.World.Map.WidthInTiles > 0 && !client.Canvas.IsLoadingMap);
        long end = client.Clock.Now + 1500;
        Pass(() => client.Clock.Now > end);
    }

    /// <summary>Each map from left to right: map3.0, map3.1 and so on.</summary>
    public static IEnumerable<KeyValuePair<string, Func<GameClient, Scene>>> Everywhere =>
        from map in Maps.Table
        from place in Enumerable.Range(0, Places)
        select KeyValuePair.Create<string, Func<GameClient, Scene>>($"map{map.Id}.{place}", client => new MapScene(client, map.Id, place));

    public override void Update() => Client.World.Update();

    protected override void PaintScene(DrawContext g) => Client.World.Paint(g);

    private void Pass(Func<bool> isDone)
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
