using Vantora.Draw;
using Vantora.Net;

namespace Vantora.Core;

/// <summary>
/// One complete client: its records, connections, screens and world. Two of them run side by side; everything that belongs to
/// only one of them is found from here.
/// </summary>
internal sealed class GameClient
{
    public GameClient(App app, ClientProfile profile)
    {
        App = app;
        Profile = profile;
        Clock = new GameClock(app.Machine);
        Random = new GameRandom();
        Records = new RecordStore(Path.Combine(app.Machine.DataFolder, profile.RecordFolder), app.Log);
        Input = new GameInput(Clock);
        Canvas = new GameCanvas(this);
        MainConnection = new ServerConnection();
        Requests = new RequestSender(this);
    }

    public App App { get; }
    public ClientProfile Profile { get; }
    public GameClock Clock { get; }
    public GameRandom Random { get; }
    public RecordStore Records { get; }
    public GameInput Input { get; }
    public GameCanvas Canvas { get; }
    public ServerConnection MainConnection { get; }
    public RequestSender Requests { get; }

    public Fonts Fonts => App.Fonts;
    public Log Log => App.Log;

    /// <summary>This is the client that the player sees and hears.</summary>
    public bool IsShown => App.Shown == this;
}
