using System.Globalization;
using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;
using Vantora.Ui;

namespace Vantora.Front;

/// <summary>Where the player writes his name and password: to sign in with them, or to make a new account.</summary>
internal sealed class SignInScreen : FrontScreen
{
    private const int FormWidth = 180;
    private const int FormHeight = 105;
    private const int AccountY = 30, PasswordY = 65;
    private const int ShortestName = 5;

    /// <summary>Of all buttons side by side, and of those whose captions are short.</summary>
    private const int RowWidth = 304, ShortWidth = 58;

    /// <summary>A player who has done nothing for so long learns that the server is gone.</summary>
    private const int IdleTime = 20_000;

    /// <summary>Players of this region register with a mail address only.</summary>
    private const int MailRegion = 2;

    private readonly TextField _account, _password;
    private readonly TextFields _fields;
    private readonly AccountList _saved;
    private readonly Button _ok, _openList, _newAccount, _back, _register, _cancel;
    private readonly List<string> _hint;
    private readonly TextureImage? _form;
    private bool _isRegistering;

    /// <summary>The guest has left his game to register, and may want to go back.</summary>
    private bool _isGuestAway;

    /// <summary>What the program has written into the fields.</summary>
    private Account? _filledIn;

    public SignInScreen(GameClient client) : base(client)
    {
        _account = new TextField(client) { Hint = Texts.Account, HasWhiteText = true };
        _password = new TextField(client) { Hint = Texts.Password, HasWhiteText = true, IsSecret = true };
        _fields = new TextFields(client, _account, _password);
        _saved = new AccountList(client, Take);
        _ok = new Button(Texts.Ok, Confirm);
        _openList = new Button("Q.L.T.K", _saved.Open);
        _newAccount = new Button(Canvas.Width < RowWidth ? Texts.Register : Texts.RegisterButton.Replace('\n', ' '), EnterRegistration);
        _back = new Button("Trở ra", GoBack);
        _register = new Button(Texts.Register, CheckRegistration);
        _cancel = new Button(Texts.Cancel, LeaveRegistration);
        _hint = client.Fonts.SmallWhite.SplitToLines(Texts.RegisterHint.Replace(",", ",\n", StringComparison.Ordinal), client.Canvas.Width - 20);
        _form = client.Images.Load("mainImage/bgtkmk");
        PlaceButtons();
        SetRegistering(false);
    }

    /// <summary>What the player has written; null without a name.</summary>
    public Account? Typed => _account.Text.Trim() is { Length: > 0 } name ? new Account(name, _password.Text.Trim()) : null;

    private bool TakesPhones => Client.Servers.Current.Region != MailRegion;

    /// <summary>The buttons stand in two rows below the form, or in one on the lower edge.</summary>
    private bool HasTwoRows => Canvas.HalfHeight - 40 + FormHeight + 64 < Canvas.Height;

    private Box Form => new(
        Canvas.HalfWidth - FormWidth / 2,
        (HasTwoRows ? Canvas.HalfHeight - 40 : Math.Max(0, (Canvas.Height - SoftKeys.Height - FormHeight) / 2)) - _fields.Raised,
        FormWidth,
        FormHeight);

    public override void Show()
    {
        base.Show();
        PlaceFields();
        Fill(Client.Accounts.Current);
        _saved.Close();
        _isGuestAway = false;
        (_account.Text.Length > 0 && _password.Text.Length == 0 ? _password : _account).Focus();
    }

    /// <summary>Leaves the game for another account.</summary>
    public void ChangeAccount() => Client.Reset(this);

    /// <summary>Leaves the game to make an account of the guest who has played.</summary>
    public void RegisterGuest()
    {
        Client.SignIn.KeepCharacter();
        Client.Reset(this);
        _isGuestAway = true;
        EnterRegistration();
    }

    public override void Hide()
    {
        _fields.Unfocus();
        SetRegistering(false);
    }

    public override void Update()
    {
        _fields.Update();
        PlaceFields();
        Client.AutoSignIn.Update();
        if (Canvas.TickCount == 0 && !Client.MainConnection.IsConnected && Client.Clock.Now - Input.LastInputTime > IdleTime)
            Canvas.Dialogs.ShowMessage(Client.Servers.WhyUnreachable);
    }

    public override void HandleInput()
    {
        if (Input.IsPointerDown || Input.IsPointerReleased || Input.HasPress || !IsFilledIn(_account) || !IsFilledIn(_password))
            Client.AutoSignIn.Disarm();
        if (_saved.IsOpen)
        {
            _saved.HandleInput();
            Input.ClearKeyPress();
            return;
        }

        _fields.HandleInput();
        if (_isRegistering || !_back.PressIfClicked(Client))
            base.HandleInput();
        Input.ClearKeyPress();
    }

    public override void Paint(DrawContext g)
    {
        PaintBackdrop(g);
        if (_saved.IsOpen)
        {
            PaintLogo(g, _saved.Place.Y - 26, isSmall: true);
            _saved.Paint(g);
            return;
        }

        PaintLogo(g, Form.Y - LogoReach - 6);
        if (Canvas.Dialogs.IsOpen)
            return;
        if (_form is { } form)
            g.DrawImageScaled(form, Form);
        else
            Canvas.Frames.PaintFrame(g, Form);
        _fields.Paint(g);
        if (!_isRegistering)
            _back.Paint(g, Client);
        else if (HasTwoRows)
            PaintHint(g);
        base.Paint(g);
    }

    protected override void GoBack()
    {
        if (_isRegistering)
            LeaveRegistration();
        else
            Client.Front.Connect.Show();
    }

    private void PaintHint(DrawContext g)
    {
        const int width = 230, lineHeight = 12;
        int y = Form.Bottom + 40;
        Canvas.Frames.PaintBubble(g, new Box(Canvas.HalfWidth - width / 2, y, width, _hint.Count * lineHeight + 12));
        for (int i = 0; i < _hint.Count; i++)
            Client.Fonts.SmallWhite.DrawString(g, _hint[i], Canvas.HalfWidth + 1, y + 5 + i * lineHeight, TextAlign.Center);
    }

    private void PlaceFields()
    {
        var form = Form;
        _account.At(form.X + 10, form.Y + AccountY, FormWidth - 20);
        _password.At(form.X + 10, form.Y + PasswordY, FormWidth - 20);
    }

    private void PlaceButtons()
    {
        const int gap = 4, half = (FormWidth - gap) / 2, rest = FormWidth - ShortWidth - gap;
        int left = Form.X, y = HasTwoRows ? Form.Bottom + 10 : Canvas.Height - SoftKeys.Height;
        _register.At(left, y, half);
        _cancel.At(left + half + gap, y, half);
        if (HasTwoRows)
        {
            _ok.At(left, y, half);
            _openList.At(left + half + gap, y, half);
            _newAccount.At(left, y + 30, rest);
            _back.At(left + rest + gap, y + 30, ShortWidth);
            return;
        }

        bool isNarrow = Canvas.Width < RowWidth;
        int x = Canvas.HalfWidth - (isNarrow ? 4 * (ShortWidth + gap) : RowWidth) / 2;
        foreach (var button in (ReadOnlySpan<Button>)[_back, _openList, _ok])
        {
            button.At(x, y, ShortWidth);
            x += ShortWidth + gap;
        }

        _newAccount.At(x, y, isNarrow ? ShortWidth : rest);
    }

    private void SetRegistering(bool isOn)
    {
        _isRegistering = isOn;
        _account.Hint = !isOn ? Texts.Account : TakesPhones ? Texts.MailOrPhone : Texts.MailAddress;
        Input.EndPress();
        CenterButton = isOn ? _register : _ok;
        LeftButton = isOn ? _cancel : _openList;
        RightButton = isOn ? null : _newAccount;
    }

    private void Fill(Account? account)
    {
        _filledIn = account;
        _account.SetText(account?.UserName ?? "");
        _password.SetText(account?.Password ?? "");
    }

    /// <summary>The player has changed nothing in a field.</summary>
    private bool IsFilledIn(TextField field) => field.Text == ((field == _account ? _filledIn?.UserName : _filledIn?.Password) ?? "");

    /// <summary>An account can still be corrected before the player goes on. A guest has nothing to correct, and plays at once.</summary>
    private void Take(Account? chosen)
    {
        Fill(chosen);
        if (chosen is not null)
            return;
        Client.Front.Connect.Show();
        Client.Front.Connect.Enter();
    }

    /// <summary>The connect screen signs in with this pair.</summary>
    private void Confirm()
    {
        if (Typed is { Password: "" })
        {
            Canvas.Dialogs.ShowMessage(Texts.MissingPassword, _password.Focus);
            return;
        }

        Client.Accounts.Current = Typed;
        Client.Front.Connect.Show();
    }

    private void CheckRegistration()
    {
        var account = new Account(_account.Text.Trim(), _password.Text.Trim());
        bool isPhone = TakesPhones && long.TryParse(account.UserName, NumberStyles.None, CultureInfo.InvariantCulture, out _);
        if (Refusal(account, isPhone) is { } refusal)
        {
            Canvas.Dialogs.ShowMessage(refusal, (account.UserName.Length > 0 && account.Password.Length == 0 ? _password : _account).Focus);
            return;
        }

        string question = $"{Texts.CheckForRecovery}{(isPhone ? Texts.Account : Texts.MailAddress)}: {account.UserName}\n{Texts.Password}: {account.Password}";
        Canvas.Dialogs.ShowYesNo(question, new Choice(Texts.Agree, () => Client.SignIn.Register(account)), new Choice(Texts.No, _account.Focus));
    }

    private static string? Refusal(Account account, bool isPhone)
    {
        if (account.UserName.Length == 0)
            return Texts.MissingMailOrPhone;
        if (account.Password.Length == 0)
            return Texts.MissingPassword;
        if (account.UserName.Length < ShortestName)
            return Texts.AccountNameTooShort;
        if (isPhone)
        {
            bool isValid = account.UserName.Length is >= 8 and <= 12 && (account.UserName[0] == '0' || account.UserName.StartsWith("84", StringComparison.Ordinal));
            return isValid ? null : Texts.InvalidPhone;
        }

        return account.UserName.Contains('@', StringComparison.Ordinal) && account.UserName.Contains('.', StringComparison.Ordinal) ? null : Texts.InvalidMail;
    }

    /// <summary>A new account begins with empty fields. What the player has written for it already stays.</summary>
    private void EnterRegistration()
    {
        foreach (var field in (ReadOnlySpan<TextField>)[_account, _password])
        {
            if (IsFilledIn(field))
                field.SetText("");
        }

        SetRegistering(true);
        _account.Focus();
    }

    private void LeaveRegistration()
    {
        if (_isGuestAway)
        {
            Client.Front.Connect.Show();
            Client.Front.Connect.Enter();
            return;
        }

        SetRegistering(false);
        if (Client.Accounts.Current is { } saved)
            Fill(saved);
        _account.Focus();
    }
}
