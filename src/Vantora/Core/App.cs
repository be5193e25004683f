using Vantora.Draw;
using Vantora.Platform;

namespace Vantora.Core;

/// <summary>The program: what both clients share, and which of them is shown.</summary>
internal sealed class App
{
    public App(IMachine machine)
    {
        Machine = machine;
        Log = new Log(machine);
        Scale = new DisplayScale(machine.Graphics.Width, machine.Graphics.Height, Settings.CustomZoomLevel);
        First = new GameClient(this, ClientProfile.First);
        Shown = First;
    }

    public IMachine Machine { get; }
    public Log Log { get; }
    public SharedSettings Settings { get; } = new();
    public DisplayScale Scale { get; }
    public Fonts Fonts { get; } = new();

    public GameClient First { get; }

    /// <summary>The second client while it is open.</summary>
    public GameClient? Second { get; private set; }
    public GameClient Shown { get; private set; }
}
