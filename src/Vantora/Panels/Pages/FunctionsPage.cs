using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;
using Vantora.Panels.Headers;

namespace Vantora.Panels.Pages;

/// <summary>Everything that the player can open or do, as a list of captions.</summary>
internal sealed class FunctionsPage(GameClient client) : PanelPage(client)
{
    /// <summary>Whoever adds something that isn't in the grid of shortcuts, or has a name of its own here, adds a row.</summary>
    private static readonly PanelFunction[] All =
    [
        new("Chức Năng Thường", static c => c.Panels.Open(PanelKind.AutoFunctions)),
        new("Thông Tin Boss", static c => c.Panels.Open(PanelKind.Bosses)),
        new("Lệnh chat", static c => c.Panels.Open(PanelKind.ChatCommands)),
        new("Động Ngọc", Ways.ToCave),
        new("Sổ sưu tầm", Ways.ToCards),
        new("Đạo Lữ", Ways.ToPet, static c => c.Player.Pet.IsThere) { Needs = PanelKind.Pet },
        new("Người iuu", Ways.ToCompanion, static c => c.Player.Companion.IsThere) { Needs = PanelKind.Companion },
        new(Texts.ChangeFlag, Ways.ToFlags) { Needs = PanelKind.Flags },
        new("Đổi khu vực", Ways.ToZones) { Needs = PanelKind.Zones },
        new("Chat thế giới", static c => c.Automation.AskWorldChat()),
        new("Tài khoản", static c => c.Panels.Open(PanelKind.Account)),
        new("Cài Đặt", static c => c.Panels.Open(PanelKind.Settings)),
        new("Đổi tài khoản", static c => c.Reset(c.Front.SignIn)),
        new("Đăng kí để bảo vệ tài khoản", static c => c.Front.Registration.Show(), static c => c.SignIn.IsGuest),
    ];

    private readonly List<PanelFunction> _offered = [];
    private readonly GameFont _caption = client.Fonts.Names(10, 0xFFFDF5);

    public override string Title => "Chức năng";
    public override string[] TabCaption => Texts.MainTabs[3];
    public override int Count => _offered.Count;

    public override void Open() => Update();

    public override void Update()
    {
        _offered.Clear();
        foreach (var function in All)
        {
            if (function.IsOffered(Client))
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
/// <param name="When">Missing for rows that are always there.</param>
internal sealed record PanelFunction(string Caption, Action<GameClient> Act, Func<GameClient, bool>? When = null)
{
    /// <summary>The kind of panel that it leads to.</summary>
    public PanelKind? Needs { get; init; }

    public bool IsOffered(GameClient client) => (Needs is not { } kind || PanelKinds.Has(kind)) && When?.Invoke(client) != false;
}
