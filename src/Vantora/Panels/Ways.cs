using Vantora.Client;
using Vantora.Panels.Clans;

namespace Vantora.Panels;

/// <summary>
/// What leads to a kind of panel: some open at once, for others the server is asked first. The grid of shortcuts and the list of
/// functions share them.
/// </summary>
internal static class Ways
{
    public static void ToZones(GameClient client)
    {
        if (client.MyChar.IsDead)
        {
            client.Canvas.Dialogs.ShowMessage(Texts.NotWhileExhausted);
            return;
        }

        client.Player.Travel.AreZonesAwaited = true;
        client.Requests.RequestZoneList();
    }

    public static void ToFlags(GameClient client)
    {
        client.Requests.RequestFlags();
        client.Canvas.Notice.ShowWaiting();
    }

    public static void ToClan(GameClient client)
    {
        if (client.Player.Tasks.Id >= ClanPage.FirstTask)
            client.Panels.Open<ClanPage>(PanelKind.MainMenu);
        else
            client.Canvas.NoticeTicker.AddNotice("Hãy làm thêm nhiệm vụ để mở Gia Tộc");
    }

    public static void ToFriends(GameClient client)
    {
        client.Requests.RequestFriends();
        client.Canvas.Notice.ShowWaiting();
    }

    public static void ToEnemies(GameClient client)
    {
        client.Requests.RequestEnemies();
        client.Canvas.Notice.ShowWaiting();
    }

    public static void ToPet(GameClient client)
    {
        if (!client.Pet.IsThere)
        {
            client.Canvas.NoticeTicker.AddNotice("Chưa có Đạo Lữ về nhà gặp đại ca nhận !");
            return;
        }

        client.Pet.IsAwaited = true;
        client.Canvas.Notice.ShowWaiting();
        client.Requests.RequestPetInfo();
        client.Requests.RequestPetBaseValues();
        client.Panels.Guard();
    }

    public static void ToCompanion(GameClient client)
    {
        client.Companion.IsAwaited = true;
        client.Canvas.Notice.ShowWaiting();
        client.Requests.RequestCompanionInfo();
        client.Panels.Guard();
    }

    public static void ToCave(GameClient client) => client.Canvas.Stages.Cave.Open();

    public static void ToCards(GameClient client) => client.Canvas.Stages.Cards.Ask();

    /// <summary>Asks whether the player really wants to leave the game.</summary>
    public static void ToSignIn(GameClient client) =>
        client.Canvas.Dialogs.ShowYesNo("Bạn có chắc chắn muốn thoát không?", () => client.Reset(client.Front.SignIn));
}
