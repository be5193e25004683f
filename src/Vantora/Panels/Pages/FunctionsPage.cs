using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;
using Vantora.Panels.Headers;

namespace Vantora.Panels.Pages;

/// <summary>Everything that the player can open or do, as a list of captions.</summary>
internal sealed class FunctionsPage(GameClient client) : PanelPage(client)
{
    private static readonly PanelFunction[] All =
    [
        new("Chức Năng Thường", static c => c.Panels.Open(PanelKind.AutoFunctions)),
        new("Lệnh chat", static c => c.Panels.Open(PanelKind.ChatCommands)),
        new("Chat thế giới", static c => c.Automation.AskWorldChat()),
        new("Cài Đặt", static c => c.Panels.Open(PanelKind.Settings)),
        new("Đổi tài khoản", static c => c.Reset(c.Front.SignIn)),
    ];

    private readonly List<PanelFunction> _offered = [];
    private readonly GameFont _caption = client.Fonts.Names(10, 0xFFFDF5);

    public override string Title => "Chức năng";
    public override string[] TabCaption => Texts.MainTabs[3];
    public override int Count => _offered.Count;

    public override void Update()
    {
        _offered.Clear();
        foreach (var function in All)
        {
            if (function.IsOffered?.Invoke(Client) != false)
                _offered.Add(function);
        }
    }

    public override void Choose(int index) => _offered[index].Act(Client);

    public override void PaintRow(DrawContext g, int index, in Box place, bool isChosen)
    {
        Client.Panels.Rows.PaintLacquer(g, place with { Height = place.Height - 1 }, isChosen);
        _caption.DrawString(g, _offered[index].Caption, place.MiddleX, place.Y + 8, TextAlign.Center);
    }

    protected override PanelHeader MakeHeader() => new AccountHeader(Client);
}

/// <param name="Caption">What the row says.</param>
/// <param name="Act">What choosing it does.</param>
/// <param name="IsOffered">Missing for rows that are always there.</param>
internal sealed record PanelFunction(string Caption, Action<GameClient> Act, Func<GameClient, bool>? IsOffered = null);
