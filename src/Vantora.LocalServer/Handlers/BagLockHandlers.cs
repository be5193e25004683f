using Vantora.Core;
using Vantora.LocalServer.Accounts;
using Vantora.Net;

namespace Vantora.LocalServer.Handlers;

/// <summary>The code that locks a bag and unlocks it again.</summary>
internal sealed class BagLockHandlers : IRequestHandlers
{
    public void Register(RequestTable table) => table.On(Command.LockInventory, OnCode);

    private static void OnCode(Player player, DataReader request)
    {
        int code = request.ReadInt();
        if (player.Hero is not { } hero)
            return;
        if (hero.Record.BagLock is not { } bagLock)
        {
            hero.Record.BagLock = BagLock.Close(code);
            player.Alert("Hành trang đã khóa. Hãy nhớ kỹ mã bảo vệ!");
        }
        else if (!bagLock.Opens(code))
        {
            player.Alert("Mã bảo vệ không đúng");
        }
        else
        {
            bagLock.IsClosed = !bagLock.IsClosed;
            player.Alert(bagLock.IsClosed ? "Hành trang đã khóa" : "Hành trang đã mở khóa");
        }
    }
}
