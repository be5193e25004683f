using Vantora.Draw;
using Vantora.Ui;

namespace Vantora.Core;

/// <summary>The surface of one client: its current screen and the layers above it.</summary>
internal sealed class GameCanvas(GameClient client)
{
    public int Width => client.App.Scale.Width;
    public int Height => client.App.Scale.Height;

    /// <summary>Ticks since the last wrap at 10,000.</summary>
    public int TickCount { get; private set; }

    public ScreenBase? CurrentScreen { get; private set; }

    /// <summary>For <see cref="ScreenBase.Show"/>, which everybody else calls.</summary>
    internal void SetScreen(ScreenBase screen)
    {
        CurrentScreen?.Hide();
        CurrentScreen = screen;
    }
}
