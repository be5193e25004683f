using Vantora.Client;
using Vantora.Draw;
using Vantora.LocalServer.Data;
using Vantora.World.Characters;

namespace Vantora.Scenes;

/// <summary>What the display shows only at times, over a map: effects that run out, a riddle, a battle.</summary>
internal sealed class DisplayScene : MapScene
{
    private static readonly Dictionary<string, Action<GameClient>> Moments = new()
    {
        ["icons"] = ShowIcons,
        ["battle"] = ShowBattle,
        ["zoom"] = static client => client.Settings.ShowsZoomSlider.IsOn = true,
        ["stranger"] = static client => Meet(client, PkType.None),
        ["enemy"] = static client => Meet(client, PkType.Orange),
    };

    private DisplayScene(GameClient client, Action<GameClient> begin)
        : base(client, Maps.LotusField, race: 0, static _ => { }, static _ => 500) => begin(client);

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
        hud.Icons.StartLabel(3, "Tấn công tăng", 90);
        hud.Icons.StartLabel(4, "Kinh nghiệm gấp đôi", 30);
        hud.Icons.StartLabel(14, "", 20);
        client.MyChar.Flags.TimedLabel = new TimedLabel(client, "Năng lượng", 35, 100, 60);
        hud.Banner.Set("Đêm hội sen bắt đầu\nlúc 20 giờ");
        hud.Roll.Start("47", "47");
    }

    private static void ShowBattle(GameClient client)
    {
        var battle = client.WorldScreen.Hud.Battlefield;
        battle.Start(client.World.Map.MapId, "Sương Mai", "Đá Đỏ", maxScore: 50, seconds: 754, lives: 3);
        battle.SetScores(35, 12);
        battle.SetLives(2, 1);
    }

    private static void Meet(GameClient client, PkType mood)
    {
        var me = client.MyChar;
        var other = PosesScene.Make(client, 1, PosesScene.Peoples[1].Head, PosesScene.Peoples[1].Body, PosesScene.Peoples[1].Leg);
        (other.CharId, other.Name, other.X, other.Y, other.PkType) = (99, "Liên Nhi", me.X + 50, me.Y, mood);
        (other.Vitals.HpMax, other.Vitals.Hp) = (1200, 860);
        client.World.Characters.Add(other);
        me.Focus.Char = other;
    }
}
