using Vantora.Client;

namespace Vantora.Panels.Headers;

/// <summary>How full the chest is.</summary>
internal sealed class ChestHeader(GameClient client) : PanelHeader(client)
{
    private const int ChestPicture = 526;

    protected override int Portrait => ChestPicture;

    protected override int State => HashCode.Combine(Client.Player.Chest.Count, Client.Player.Chest.Items.Length);

    protected override void Write()
    {
        Line(Texts.Chest, 4, White);
        Line($"Đã dùng: {Client.Player.Chest.Count}/{Client.Player.Chest.Items.Length} ô", 16, Gold);
    }
}
