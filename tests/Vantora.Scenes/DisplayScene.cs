using Vantora.Client;
using Vantora.Draw;
using Vantora.LocalServer.Accounts;
using Vantora.LocalServer.Data;
using Vantora.LocalServer.Handlers;
using Vantora.LocalServer.World;
using Vantora.World.Characters;
using Vantora.World.Characters.Looks;

namespace Vantora.Scenes;

/// <summary>What the display shows only at times, over a map: effects that run out, a captcha, a battle.</summary>
internal sealed class DisplayScene : MapScene
{
    private static readonly Dictionary<string, Action<GameClient>> Moments = new()
    {
        ["icons"] = ShowIcons,
        ["battle"] = ShowBattle,
        ["overlay"] = ShowOverlay,
        ["news"] = ShowNews,
        ["stranger"] = static client => Meet(client, PkType.None),
        ["enemy"] = static client => Meet(client, PkType.Orange),
        ["duel"] = ShowDuel,
    };

    private DisplayScene(GameClient client, Action<GameClient> begin)
        : base(client, Maps.LotusField, race: 0, GivePet, static _ => 500) => begin(client);

    /// <summary>Each moment by name: display.icons and so on.</summary>
    public static IEnumerable<KeyValuePair<string, Func<GameClient, Scene>>> Everything =>
        Moments.Select(moment => KeyValuePair.Create<string, Func<GameClient, Scene>>("display." + moment.Key, client => new DisplayScene(client, moment.Value)));

    protected override void PaintScene(DrawContext g)
    {
        base.PaintScene(g);
        Client.World.PaintDisplay(g);
    }

    private static void ShowIcons(GameClient client)
    {
        var hud = client.WorldScreen.Hud;
        hud.Icons.StartItem(542, 600);
        hud.Icons.StartItem(396, 45);
        for (int i = 0; i < 4; i++)
            hud.Icons.StartItem(543 + i, 45);
        hud.Icons.StartLabel(3, "Tấn công tăng", 90);
        hud.Icons.StartLabel(4, "Kinh nghiệm gấp đôi", 30);
        hud.Icons.StartLabel(14, "", 20);
        client.MyChar.Flags.TimedLabel = new TimedLabel(client, "Năng lượng", 35, 100, 60);
        hud.Banner.Set("Đêm hội sen bắt đầu\nlúc 20 giờ");
        hud.Roll.Start("47", "47");
    }

    private static void GivePet(Hero hero)
    {
        hero.Record.Pet = new FollowerRecord { Race = 2, Head = PosesScene.Peoples[2].Head, Power = 12_450_800, Potential = 3_112_040, BaseHp = 18_400, BaseKi = 9155, BaseDamage = 1200, BaseDefence = 320 };
        hero.MeetFollowers();
        GrowthHandlers.SendFollowers(hero);
    }

    /// <summary>Everything that a player can have written over the world.</summary>
    private static void ShowOverlay(GameClient client)
    {
        var settings = client.Settings;
        settings.ShowsZoomSlider.IsOn = settings.ShowsPet.IsOn = settings.ShowsPeople.IsOn = settings.BossNotices.IsOn = settings.BossLine.IsOn = true;
        (string Name, int Id, int Race, double Hp, double MaxHp)[] people =
        [
            ("Cóc tướng quân", -20, 0, 44800, 60000), ("Liên Nhi", 2, 1, 860, 1200), ("Bạch Mi", 3, 2, 3100, 3100), ("Thanh Trúc", 4, 0, 2400, 4000),
            ("Hắc Phong", 5, 2, 912, 5600), ("Mộc Lan", 6, 1, 7000, 7000), ("Tiểu Vũ", 7, 0, 1100, 1400), ("Sơn Ca", 8, 0, 640, 2000),
            ("Nguyệt Hà", 9, 1, 9200, 9900), ("Đá Nhỏ", 10, 2, 480, 900), ("Người có cái tên dài nhất thung lũng", 11, 0, 5e17, 1e18), ("Tre Xanh", 12, 0, 0, 0),
        ];
        var me = client.MyChar;
        foreach (var (name, id, race, hp, hpMax) in people)
        {
            var (head, body, leg) = PosesScene.Peoples[race];
            var person = PosesScene.Make(client, race, head, body, leg);
            (person.Name, person.CharId, person.X, person.Y, person.Race) = (name, id, me.X + 30 * (id > 0 ? id - 7 : 3), me.Y, race);
            (person.Vitals.Hp, person.Vitals.MaxHp, person.PkType) = (hp, hpMax, id < 0 ? PkType.Boss : PkType.None);
            client.World.Characters.Add(person);
        }

        var chosen = client.World.Characters[^people.Length];
        me.Focus.Target = chosen;
        chosen.Vitals.ShieldHp = 44800;
        chosen.Holds.Set(CharHolds.Dizzy, isOn: true);
        client.Automation.Orders.Crystals.IsOn = true;
        var hud = client.WorldScreen.Hud;
        hud.Icons.StartItem(542, 600);
        hud.Icons.StartItem(396, 45);
        hud.Icons.StartLabel(3, "Tấn công tăng", 90);
        hud.Icons.StartLabel(4, "Kinh nghiệm gấp đôi", 30);
        ShowNews(client);
        Array.Fill(client.Player.EffectOffers, true);
        client.Automation.InfoOverlay.Notices.Add("Đêm hội sen bắt đầu lúc 20 giờ");
    }

    private static void ShowNews(GameClient client)
    {
        client.Settings.BossNotices.IsOn = true;
        Array.Clear(client.Player.EffectOffers);   // the server has offered them, and they lie where the news would
        foreach (string news in (string[])["Chúa tể mây vừa xuất hiện tại Cung Mây", "Hạc bão vừa xuất hiện tại Cung Mây", "Hộ pháp đá vừa xuất hiện tại Hang Mây Sấm", "Nghê đá già vừa xuất hiện tại Thung Lũng Đá Vôi", $"Cóc tướng quân vừa xuất hiện tại {client.World.Map.Name}"])
            client.Automation.BossNews.Hear($"BOSS {news} khu vực 3");
    }

    private static void ShowBattle(GameClient client)
    {
        var battle = client.WorldScreen.Hud.Battlefield;
        battle.Start(client.World.Map.MapId, "Sương Mai", "Đá Đỏ", maxScore: 50, seconds: 754, lives: 3);
        battle.SetScores(35, 12);
        battle.SetLives(2, 1);
        ShowOverlay(client);
    }

    private static void ShowDuel(GameClient client)
    {
        Meet(client, PkType.Red);
        client.MyChar.PkType = PkType.Red;
        client.MyChar.Flags.TimedLabel = new TimedLabel(client, "Chiến ý", value: 35, max: 50, seconds: 60);
        client.WorldScreen.Hud.Fighters.OnPkTypeChanged(client.MyChar);
    }

    private static void Meet(GameClient client, PkType mood)
    {
        var me = client.MyChar;
        var other = PosesScene.Make(client, 1, PosesScene.Peoples[1].Head, PosesScene.Peoples[1].Body, PosesScene.Peoples[1].Leg);
        (other.CharId, other.Name, other.X, other.Y, other.PkType) = (99, "Liên Nhi", me.X + 50, me.Y, mood);
        (other.Vitals.MaxHp, other.Vitals.Hp) = (1200, 860);
        client.World.Characters.Add(other);
        me.Focus.Target = other;
    }
}
