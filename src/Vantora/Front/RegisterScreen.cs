using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;
using Vantora.Ui;

namespace Vantora.Front;

/// <summary>The form with which a server wants new accounts to be made.</summary>
internal sealed class RegisterScreen : FrontScreen
{
    private const int FormWidth = 240;
    private const int FirstY = 15, RowHeight = 30;

    private readonly TextField _account, _password, _referral;
    private readonly TextFields _fields;

    public RegisterScreen(GameClient client) : base(client)
    {
        _account = new TextField(client) { Hint = "Tên tài khoản", HasWhiteText = true };
        _password = new TextField(client) { Hint = Texts.Password, HasWhiteText = true, IsSecret = true };
        _referral = new TextField(client) { Hint = "Mã giới thiệu", HasWhiteText = true };
        _fields = new TextFields(client, _account, _password, _referral);
        CenterButton = new Button(Texts.Ok, Confirm);
        LeftButton = new Button(Texts.Exit, Leave);
        if (Form.Bottom > Canvas.Height - 74)
            return;
        CenterButton.At(Canvas.HalfWidth - Button.DefaultWidth / 2, Canvas.Height - 70);
        LeftButton.At(Canvas.HalfWidth - Button.DefaultWidth / 2, Canvas.Height - 40);
    }

    private int FormHeight => 3 * _account.Height + 50;

    private Box Form => new(
        (Canvas.Width - FormWidth) / 2,
        Math.Max(0, Math.Min((Canvas.Height - FormHeight) / 2, Canvas.Height - SoftKeys.Height - FormHeight - 4)) - _fields.Raised,
        FormWidth,
        FormHeight);

    public override void Show()
    {
        base.Show();
        PlaceFields();
        _account.Focus();
    }

    public override void Hide() => _fields.Unfocus();

    public override void Update()
    {
        _fields.Update();
        PlaceFields();
    }

    public override void HandleInput()
    {
        _fields.HandleInput();
        base.HandleInput();
        Input.ClearKeyPress();
    }

    public override void Paint(DrawContext g)
    {
        PaintBackdrop(g);
        if (Canvas.Dialogs.IsOpen)
            return;
        PaintLogo(g, Form.Y - LogoReach - 6);
        Canvas.Frames.PaintFrame(g, Form);
        _fields.Paint(g);
        base.Paint(g);
    }

    protected override void GoBack() => Leave();

    private void PlaceFields()
    {
        var form = Form;
        for (int i = 0; i < _fields.Count; i++)
            _fields[i].At(form.X + 10, form.Y + FirstY + i * RowHeight, FormWidth - 20);
    }

    private void Confirm()
    {
        if (_account.Text.Length == 0 || _password.Text.Length == 0)
            Canvas.Dialogs.ShowMessage("Vui lòng điền đầy đủ thông tin", (_account.Text.Length == 0 ? _account : _password).Focus);
        else
            Client.SignIn.RegisterWithForm(new Account(_account.Text, _password.Text), _referral.Text);
    }

    private void Leave() => Client.Front.Connect.Show();
}
