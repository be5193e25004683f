using Vantora.Client;
using Vantora.Draw;

namespace Vantora.Front;

/// <summary>The first thing a player sees: the game's sign, while the client looks for his server.</summary>
internal sealed class SplashScreen(GameClient client) : FrontScreen(client)
{
    private const int LogoTicks = 30;
    private const int LastTick = 150;

    private int _ticks;

    public override void Update()
    {
        int tick = _ticks++;   // whatever fails below must not hold the player here
        if (tick == 0)
            _ = Canvas.Frames.Pictures;   // nobody waits for them while the sign is shown
        else if (tick == 1)
            Client.App.Machine.GiveBackMemory();
        else if (tick == LogoTicks && !Client.Servers.HasChoice)
            Client.Front.Servers.Show();
        else if (tick >= LastTick)
            Client.Front.Connect.Show();
        else if (tick > 0 && tick % LogoTicks == 0)
            Client.Servers.Connect();
    }

    public override void Paint(DrawContext g)
    {
        g.Reset();
        g.SetColor(0x000000);
        g.FillRect(0, 0, g.Width, g.Height);
        if (_ticks < LogoTicks)
        {
            PaintLogo(g, Canvas.HalfHeight);
            return;
        }

        Canvas.Frames.PaintSpinner(g, Canvas.HalfWidth, Canvas.HalfHeight);
        base.Paint(g);
    }
}
