using Vantora.Client;

namespace Vantora.Front;

/// <summary>Brings the player back into the game by itself, whenever the client stands before it. Forgotten when the game ends.</summary>
internal sealed class AutoSignIn(GameClient client)
{
    private const int BetweenAttempts = 3000;
    private const int VietnamHours = 7;

    /// <summary>The servers rest every night, in Vietnam's time.</summary>
    private static readonly TimeSpan RestBegins = new(4, 47, 0), RestEnds = new(5, 3, 0);

    private bool _isDone;
    private long _lastAttempt;

    public bool IsOn { get; private set; }

    /// <summary>The servers are being looked after, so nobody should knock.</summary>
    public bool IsMaintenance => IsMaintenanceAt(DateTimeOffset.FromUnixTimeMilliseconds(client.Clock.WallClock));

    internal static bool IsMaintenanceAt(DateTimeOffset time) => time.ToOffset(TimeSpan.FromHours(VietnamHours)).TimeOfDay is var now && now >= RestBegins && now < RestEnds;

    public void Toggle()
    {
        IsOn = !IsOn;
        Rearm();
        client.Canvas.NoticeTicker.AddNotice($"Tự động đăng nhập {(IsOn ? "[Bật]" : "[Tắt]")}");
    }

    /// <summary>The client stands before the game again: it may sign in once more, after a moment.</summary>
    public void Rearm() => (_isDone, _lastAttempt) = (false, client.Clock.Now);

    /// <summary>Once a tick on the screens from which one signs in.</summary>
    public void Update()
    {
        if (!IsOn || _isDone || client.Canvas.Waiting.IsShown || client.Clock.Now - _lastAttempt <= BetweenAttempts || IsMaintenance)
            return;
        _lastAttempt = client.Clock.Now;
        if (!client.MainConnection.IsConnected)
        {
            if (client.Canvas.CurrentScreen != client.Front.Connect)
                client.Front.Connect.Show();
            return;
        }

        if (client.Download.IsNeeded)
            return;
        if (client.Canvas.CurrentScreen == client.Front.SignIn)
        {
            _isDone = true;
            client.SignIn.Start();
        }
        else
        {
            client.Front.SignIn.Show();
        }
    }
}
