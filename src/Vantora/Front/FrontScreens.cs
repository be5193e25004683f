using Vantora.Client;

namespace Vantora.Front;

/// <summary>The screens that come before the world, and the forms over it. Each is made when it is first needed.</summary>
internal sealed class FrontScreens(GameClient client)
{
    private SplashScreen? _splash;
    private RegionSelectScreen? _servers;
    private ConnectScreen? _connect;
    private SignInScreen? _signIn;
    private SelectCharScreen? _characters;
    private CreateCharScreen? _creation;
    private RegisterScreen? _registration;
    private CardTopUpScreen? _topUp;
    private InputDialogScreen? _form;

    public SplashScreen Splash => _splash ??= new SplashScreen(client);
    public RegionSelectScreen Servers => _servers ??= new RegionSelectScreen(client);
    public ConnectScreen Connect => _connect ??= new ConnectScreen(client);
    public SignInScreen SignIn => _signIn ??= new SignInScreen(client);
    public SelectCharScreen Characters => _characters ??= new SelectCharScreen(client);
    public CreateCharScreen Creation => _creation ??= new CreateCharScreen(client);
    public RegisterScreen Registration => _registration ??= new RegisterScreen(client);
    public CardTopUpScreen TopUp => _topUp ??= new CardTopUpScreen(client);
    public InputDialogScreen Form => _form ??= new InputDialogScreen(client);

    /// <summary>What somebody has written into a form, or has seen of his account, is nobody else's business.</summary>
    public void ForgetForms()
    {
        (_characters, _creation, _registration) = (null, null, null);
        (_topUp, _form) = (null, null);
    }

    /// <summary>Gives up whatever was awaited: back to the connect screen, with the reason.</summary>
    public void Return(string reason)
    {
        client.AutoSignIn.OnLost();
        client.Reset(Connect);
        client.Canvas.Dialogs.ShowMessage(reason);
    }
}
