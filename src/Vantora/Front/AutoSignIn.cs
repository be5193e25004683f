using Vantora.Client;
using Vantora.Core;

namespace Vantora.Front;

/// <summary>Brings the player back into the game by itself, whenever the client stands before it. Forgotten when the game ends.</summary>
internal sealed class AutoSignIn(GameClient client)
{
    private const int BetweenAttempts = 3000;
    private const int VietnamHours = 7;

    /// <summary>The servers rest every night, in Vietnam's time.</summary>
    private static readonly TimeSpan RestBegins = new(4, 47, 0), RestEnds = new(5, 3, 0);

    private Account? _account;
    private bool _isDone;
    private long _lastAttempt;

    public bool IsOn => _account is not null;

    /// <summary>The servers are being looked after, so nobody should knock.</summary>
    public bool IsMaintenance => IsMaintenanceAt(DateTimeOffset.FromUnixTimeMilliseconds(client.Clock.WallClock));

    internal static bool IsMaintenanceAt(DateTimeOffset time) => time.ToOffset(TimeSpan.FromHours(VietnamHours)).TimeOfDay is var now && now >= RestBegins && now < RestEnds;

    /// <summary>Switches it on for the account that the player has typed, or else the remembered one; or switches it off.</summary>
    public void Toggle()
    {
        _account = IsOn ? null : client.Front.SignIn.Typed ?? client.Accounts.Current ?? new Account("", "");
        Rearm();
        client.Canvas.NoticeTicker.AddNotice($"Tự động đăng nhập {(IsOn ? "[Bật]" : "[Tắt]")}");
    }

    /// <summary>The player has chosen another account.</summary>
    public void SetAccount(Account account)
    {
        if (IsOn)
            _account = account;
    }

    /// <summary>The client stands before the game again: it may sign in once more, after a moment.</summary>
    public void Rearm() => (_isDone, _lastAttempt) = (false, client.Clock.Now);

    /// <summary>Once a tick on the screens from which one signs in.</summary>
    public void Update()
    {
        bool hasToWait = _isDone || client.Canvas.Waiting.IsShown || client.Clock.Now - _lastAttempt <= BetweenAttempts || IsMaintenance;
        if (_account is not { } wanted || hasToWait)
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
            return;
        }

        var saved = client.Accounts.List.FirstOrDefault(account => account.UserName == wanted.UserName) ?? wanted;
        if (saved.UserName.Length > 0 && saved.Password.Length > 0)
            client.Accounts.SetCurrent(saved);
        client.Front.SignIn.Show();
    }
}
