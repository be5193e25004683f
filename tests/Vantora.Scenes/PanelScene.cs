using Vantora.Client;
using Vantora.Data;
using Vantora.Draw;
using Vantora.LocalServer.Accounts;
using Vantora.LocalServer.Data;
using Vantora.LocalServer.Handlers;
using Vantora.LocalServer.World;
using Vantora.Panels;
using Vantora.Player;
using Vantora.Tests.Shared;

namespace Vantora.Scenes;

/// <summary>A page of the large panel with more on it, and longer names, than most players ever see.</summary>
internal sealed class PanelScene : MapScene
{
    private const int MostPages = 6;

    private readonly PanelKind _kind;
    private readonly int _page;
    private readonly bool _hasCard;

    private PanelScene(GameClient client, PanelKind kind, int page, bool hasCard)
        : base(client, Maps.Village, race: 0, Enrich, static _ => 500) => (_kind, _page, _hasCard) = (kind, page, hasCard);

    /// <summary>Each page by kind and number, and what choosing a row shows: panel.MainMenu.0, panel.MainMenu.0.card and so on.</summary>
    public static IEnumerable<KeyValuePair<string, Func<GameClient, Scene>>> Everything =>
        from kind in Enum.GetValues<PanelKind>()
        from page in Enumerable.Range(0, MostPages)
        from card in (string[])["", ".card"]
        select KeyValuePair.Create<string, Func<GameClient, Scene>>($"panel.{kind}.{page}{card}", client => new PanelScene(client, kind, page, card.Length > 0));

    public override void Show()
    {
        base.Show();
        FullPlayer.Fill(Client, [.. Client.Player.Bag.Items.OfType<Item>()], _kind == PanelKind.Market ? ShopKind.Market : ShopKind.Money);
        Client.Panels.Open(_kind);
        var main = Client.Panels.Main!;
        main.Show(main.Pages[Math.Min(_page, main.Pages.Count - 1)]);
        if (!_hasCard || main.Page.Count == 0)
            return;
        main.Chosen = main.Page.Count / 3;
        main.Page.Choose(main.Chosen);
    }

    public override void Update()
    {
        base.Update();
        Client.Panels.Update();
    }

    protected override void PaintScene(DrawContext g)
    {
        base.PaintScene(g);
        Client.Panels.Paint(g);
    }

    private static void Enrich(Hero hero)
    {
        var record = hero.Record;
        (record.Task, record.Gold, record.Gems, record.Rubies, record.Power, record.Potential) = (12, 245_000_000_000, 128_000, 340_000, 450_000_000_000, 120_000_000_000);
        for (int i = 0; i < record.Bag.Length; i++)
            record.Bag[i] = record.Chest[i] = new(3 + i * 2 % 60, i % 2 == 0 ? 1 : 99, i % 8) { StarSlots = i % 9, StarsLit = i % 5 };
        record.Pet = record.Companion = new FollowerRecord { Race = 2, Head = PosesScene.Peoples[2].Head, Power = 12_450_800, Potential = 3_112_040, BaseHp = 18_400, BaseKi = 9155, BaseDamage = 1200, BaseDefence = 320 };
        hero.MeetFollowers();
        GrowthHandlers.SendFollowers(hero);
        HeroMessages.SendMoneyAndVitals(hero);
        HeroMessages.SendBag(hero);
    }
}
