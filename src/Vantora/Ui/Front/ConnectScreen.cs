using Vantora.Core;

namespace Vantora.Ui.Front;

/// <summary>Between the start and the sign-in: the connection, the choice of a server, the download of its files.</summary>
internal sealed class ConnectScreen(GameClient client) : ScreenBase(client)
{
    public override void Update() => Client.Download.Update();
}
