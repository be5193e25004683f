using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;
using Vantora.Ui;

namespace Vantora.Front;

/// <summary>The accounts that have signed in on this computer: one click takes one, another forgets it.</summary>
internal sealed class AccountList
{
    private const int Height = 180;
    private const int RowHeight = 30;
    private const int DeleteWidth = 56;

    private readonly GameClient _client;
    private readonly Action<Account> _onChosen;
    private readonly Button _close;
    private Button[] _rows = [];
    private TextureImage? _box;

    /// <param name="client">Whose accounts they are.</param>
    /// <param name="onChosen">Learns which account the player takes; it is the remembered one by then.</param>
    public AccountList(GameClient client, Action<Account> onChosen)
    {
        (_client, _onChosen) = (client, onChosen);
        _close = new Button(Texts.Close, Close);
    }

    public bool IsOpen { get; private set; }

    public Box Place => new((_client.Canvas.Width - Width) / 2, Math.Max(0, (_client.Canvas.Height - Height) / 2), Width, Height);

    private int Width => _client.Canvas.Width < 200 ? 160 : 260;

    public void Open()
    {
        IsOpen = true;
        _box = _client.Images.Load("mainImage/bgqltk");
        var place = Place;
        int y = place.Y + 16;
        List<Button> rows = [];
        foreach (var account in _client.Accounts.List)
        {
            rows.Add(new Button(account.UserName, () => Choose(account)).At(place.X + 20, y, Width - DeleteWidth - 44));
            rows.Add(new Button("Xoá", () => Forget(account)).At(place.Right - DeleteWidth - 20, y, DeleteWidth));
            y += RowHeight;
        }

        _rows = [.. rows];
        _close.At((_client.Canvas.Width - Button.DefaultWidth) / 2, Math.Min(place.Bottom + 10, _client.Canvas.Height - SoftKeys.Height));
    }

    public void Close() => IsOpen = false;

    public void HandleInput()
    {
        if (_client.Input.Take(GameKey.Back) || _client.Input.Take(GameKey.Escape) || _close.IsClicked(_client.Input))
        {
            _close.Press(_client);
            return;
        }

        foreach (var row in _rows)
        {
            if (row.PressIfClicked(_client))
                return;
        }
    }

    public void Paint(DrawContext g)
    {
        if (_box is { } box)
            g.DrawImageScaled(box, Place);
        else
            _client.Canvas.Frames.PaintFrame(g, Place);
        if (_rows.Length == 0)
            _client.Fonts.SmallBrown.DrawString(g, Texts.NoAccountYet, _client.Canvas.HalfWidth + 1, Place.MiddleY - 6, TextAlign.Center);
        foreach (var row in _rows)
            row.Paint(g, _client);
        _close.Paint(g, _client);
    }

    private void Choose(Account account)
    {
        _client.Accounts.SetCurrent(account);
        _client.AutoSignIn.SetAccount(account);
        _onChosen(account);
        Close();
    }

    private void Forget(Account account)
    {
        _client.Accounts.Remove(account);
        Open();
    }
}
