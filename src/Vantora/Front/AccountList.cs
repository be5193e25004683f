using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;
using Vantora.Ui;

namespace Vantora.Front;

/// <summary>Who can play on this computer: the accounts that have signed in, and the guest. One click takes one, another forgets it.</summary>
internal sealed class AccountList
{
    private const int Width = 260, LeastHeight = 180, Padding = 18;
    private const int RowHeight = 30;
    private const int DeleteWidth = 44;
    private const int Gap = 4;

    private readonly GameClient _client;
    private readonly Action<Account?> _onChosen;
    private readonly Button _close;
    private readonly ButtonKeys _keys;
    private Button[] _buttons = [];
    private TextureImage? _box;

    /// <summary>Where the player was writing when the list came: the field would still take arrows and Backspace.</summary>
    private ITextTarget? _covered;

    /// <param name="client">Whose accounts they are.</param>
    /// <param name="onChosen">Learns whom the player takes; null for the guest.</param>
    public AccountList(GameClient client, Action<Account?> onChosen)
    {
        (_client, _onChosen) = (client, onChosen);
        _close = new Button(Texts.Close, Close);
        _keys = new ButtonKeys(client);
    }

    public bool IsOpen { get; private set; }

    public Box Place
    {
        get
        {
            int width = Math.Min(Columns * Width, _client.Canvas.Width - 2 * Gap);
            int height = Math.Clamp((Count + Columns - 1) / Columns * RowHeight + 2 * Padding, Math.Min(LeastHeight, Room), Room);
            return new((_client.Canvas.Width - width) / 2, Math.Min((_client.Canvas.Height - height) / 2, Room - height), width, height);
        }
    }

    /// <summary>Above the button that closes the list.</summary>
    private int Room => _client.Canvas.Height - SoftKeys.Height - Gap;
    private int Columns => Count * RowHeight + 2 * Padding > Room ? 2 : 1;
    private int Count => _client.Accounts.List.Count + 1;

    public void Open()
    {
        IsOpen = true;
        (_covered, _client.Canvas.TextTarget) = (_client.Canvas.TextTarget ?? _covered, null);
        _client.Input.EndPress();   // another account's buttons may have come there
        _box = _client.Images.Load("mainImage/bgqltk");
        var place = Place;
        int cell = (place.Width - 2 * Padding - (Columns - 1) * Gap) / Columns;
        List<Button> buttons = [];
        for (int i = 0; i < Count; i++)
        {
            int x = place.X + Padding + i % Columns * (cell + Gap), y = place.Y + Padding + i / Columns * RowHeight;
            if (i == Count - 1)
            {
                bool hasPlayed = _client.SignIn.Guests.Of(_client.Servers.Address, out string? heldFile) is not null || heldFile is not null;
                buttons.Add(new Button(Fit(hasPlayed ? "Nhân vật chưa đăng ký" : "Chơi không cần tài khoản", cell), () => Choose(null)).At(x, y, cell));
                break;
            }

            var account = _client.Accounts.List[i];
            int width = cell - DeleteWidth - Gap;
            buttons.Add(new Button(Fit(account.UserName, width), () => Choose(account)).At(x, y, width));
            buttons.Add(new Button("Xoá", () => Forget(account)).At(x + width + Gap, y, DeleteWidth));
        }

        _close.At((_client.Canvas.Width - Button.DefaultWidth) / 2, Math.Min(place.Bottom + 10, _client.Canvas.Height - SoftKeys.Height));
        _buttons = [.. buttons, _close];
        _keys.Focus = 0;
    }

    public void Close()
    {
        IsOpen = false;
        (_client.Canvas.TextTarget, _covered) = (_covered, null);
        _client.Input.EndPress();
    }

    public void HandleInput()
    {
        if (_client.Input.Take(GameKey.Back) || _client.Input.Take(GameKey.Escape))
            _close.Press(_client);
        else
            _keys.Update(_buttons);
    }

    public void Paint(DrawContext g)
    {
        if (_box is { } box)
            g.DrawImageScaled(box, Place);
        else
            _client.Canvas.Frames.PaintFrame(g, Place);
        _keys.Paint(g, _buttons);
    }

    private string Fit(string caption, int width) => _client.Fonts.SmallWhite.Fit(caption, width - 12);

    private void Choose(Account? account)
    {
        Close();
        _client.Accounts.Current = account;
        _onChosen(account);
    }

    private void Forget(Account account)
    {
        _client.Accounts.Remove(account);
        Open();
    }
}
