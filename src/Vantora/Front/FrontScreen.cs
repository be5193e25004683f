using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;
using Vantora.Ui;

namespace Vantora.Front;

/// <summary>A screen before the world: over a still landscape, with the game's sign.</summary>
internal abstract class FrontScreen(GameClient client) : ScreenBase(client)
{
    protected const int LogoReach = Backdrop.LogoReach;

    private readonly TextureImage? _logo = client.Images.LoadUnscaled("logo/logo");
    private readonly string _version = $"v{App.Version} (x{client.App.Scale.Zoom})";

    protected GameCanvas Canvas => Client.Canvas;

    /// <summary>Room for buttons of their own above the lower edge; otherwise they sit in the soft keys' row.</summary>
    protected bool HasRoomForButtons => Canvas.Height > 199;

    /// <summary>Names the chosen server; some call themselves servers already.</summary>
    protected string ServerCaption =>
        Client.Servers.Current.Name is var name && name.StartsWith(Texts.Server, StringComparison.OrdinalIgnoreCase) ? name : $"{Texts.Server}: {name}";

    public override void HandleInput()
    {
        if (Input.Take(GameKey.Escape))
            GoBack();
        else
            base.HandleInput();
    }

    public override void WaitedTooLong() => Client.Front.Return(Client.Servers.WhyUnreachable);

    /// <summary>Escape leads to where the player came from, and from the first screens out of the game.</summary>
    protected virtual void GoBack() => Canvas.Dialogs.ShowYesNo(Texts.AskQuit, () => Client.App.Exit(Client));

    /// <summary>The landscape and the version of the game.</summary>
    /// <param name="g">Where to draw.</param>
    /// <param name="picture">Another landscape than the usual one.</param>
    protected void PaintBackdrop(DrawContext g, TextureImage? picture = null)
    {
        g.Reset();
        Backdrop.Paint(g, picture ?? Canvas.Frames.Pictures.Backdrop);
        Client.Fonts.PlainPale.DrawStringOutline(g, _version, g.Width - 3, 3, TextAlign.Right, Client.Fonts.PlainSlate);
    }

    /// <summary>The game's sign, if there is room for it.</summary>
    protected void PaintLogo(DrawContext g, int middleY, bool isSmall = false)
    {
        if (middleY >= (isSmall ? LogoReach * 2 / 3 : LogoReach) - 4 && _logo is { } logo)
            Backdrop.PaintLogo(g, logo, Canvas.HalfWidth, middleY, isSmall ? 6 : 4);
    }
}
