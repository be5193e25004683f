using Vantora.Client;
using Vantora.Core;
using Vantora.LocalServer;
using Vantora.LocalServer.Data;
using Vantora.LocalServer.World;

namespace Vantora.Scenes;

/// <summary>A stage, as the local server begins it for somebody who has enough of everything.</summary>
internal sealed class StageScene : MapScene
{
    private static readonly Dictionary<string, (int Map, Action<GameClient, LocalGameServer> Begin, GameKey? Key)> Moments = new()
    {
        ["stars"] = (Maps.LotusField, static (client, _) => client.Canvas.Stages.Ship.Start(15, 0), null),
        ["sea"] = (Maps.LotusField, static (client, _) => client.Canvas.Stages.Ship.Start(15, 1), null),
        ["cards"] = (Maps.Village, static (client, _) => client.Canvas.Stages.Cards.Ask(), GameKey.Left),
        ["cave"] = (Maps.MapleHighland, static (client, _) => LookIntoCave(client, -1), GameKey.Tab),
        ["gem"] = (Maps.MapleHighland, static (client, _) => LookIntoCave(client, 1), GameKey.Fire),
        ["captcha"] = (Maps.WhiteBay, static (_, server) => server.Do(() => Captcha.Ask(server.Players[0].Hero!, server)).Wait(), null),
        ["bosses"] = (Maps.Village, static (client, _) => client.Requests.RequestBossList(), GameKey.Right),
        ["lanterns"] = (Maps.LanternTerrace, static (client, _) => client.Requests.RequestLuckyDraw(0), GameKey.Digit0),
    };

    private readonly Action<GameClient, LocalGameServer> _begin;
    private readonly GameKey? _key;

    private StageScene(GameClient client, int map, Action<GameClient, LocalGameServer> begin, GameKey? key)
        : base(client, map, race: 0, Enrich, static _ => 500) => (_begin, _key) = (begin, key);

    /// <summary>Each stage by name: stage.stars and so on.</summary>
    public static IEnumerable<KeyValuePair<string, Func<GameClient, Scene>>> Everything => Moments.Select(moment =>
        KeyValuePair.Create<string, Func<GameClient, Scene>>("stage." + moment.Key, client => new StageScene(client, moment.Value.Map, moment.Value.Begin, moment.Value.Key)));

    public override void Show()
    {
        _begin(Client, Server);
        if (_key is not { } key)
            return;
        Pass(() => Client.Canvas.Stages.IsOpen);
        Client.Input.PressKey(key);
    }

    private static void LookIntoCave(GameClient client, int place)
    {
        client.Canvas.Stages.Cave.Open();
        for (int i = 0; i <= place; i++)
        {
            client.Input.PressKey(GameKey.Right);
            client.Canvas.Stages.HandleInput();
        }
    }

    private static void Enrich(Hero hero)
    {
        (hero.Record.Gold, hero.Record.Gems, hero.Record.Rubies) = (2_450_000, 1280, 340);
        Belongings.TryAdd(hero.Record.Bag, new(Items.Ticket, 5));
        foreach (var mob in Mobs.All)
            hero.Record.Beaten[mob.Id] = mob.Id * 37 % 300;
        hero.Record.CardsInUse.Add(1);
        var now = DateTime.UtcNow;
        hero.Record.CaveLevel = 1;
        hero.Record.Cave = [new(1500, 180, 820, now), new(1503, 620, 380, now), new(1506, 960, 40, now), new(1509, 330, 470, now), null];
        GemCave.Send(hero);
        HeroMessages.SendMoneyAndVitals(hero);
        HeroMessages.SendBag(hero);
    }
}
