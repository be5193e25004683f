using Vantora.Core;
using Vantora.LocalServer.World;
using Vantora.Net;

namespace Vantora.LocalServer.Handlers;

/// <summary>Offering, buying and collecting at the market.</summary>
internal sealed class MarketHandlers(LocalGameServer server) : IRequestHandlers
{
    private const int OwnTab = 4;

    public void Register(RequestTable table)
    {
        var market = server.Market;
        On(table, 0, (hero, id, request) => market.Offer(hero, id, request.ReadByte() == 1, request.ReadInt(), request.ReadInt()));
        On(table, 1, (hero, id, _) => market.Withdraw(hero, id));
        On(table, 2, (hero, id, _) => market.Collect(hero, id));
        On(table, 3, (hero, id, request) => market.Buy(hero, id, request.ReadByte() == 1, request.ReadInt()));
        On(table, 5, (hero, id, _) => market.PushToTop(hero, id));
        table.On(Command.Market, 4, (player, request) =>
        {
            int tab = request.ReadByte(), page = request.ReadByte();
            if (player.Hero is { } hero)
                market.SendPage(hero, tab, page);
        });
    }

    /// <summary>Whatever happens, the client waits for fresh lists.</summary>
    private void On(RequestTable table, int action, Func<Hero, int, DataReader, string?> act) => table.On(Command.Market, action, (player, request) =>
    {
        int id = request.ReadShort();
        if (player.Hero is not { } hero)
            return;
        if (act(hero, id, request) is { } refusal)
            player.Notify(refusal);
        HeroMessages.SendBag(hero);
        HeroMessages.SendMoneyAndVitals(hero);
        for (int tab = 0; tab <= OwnTab; tab++)
            server.Market.SendPage(hero, tab, 0);
    });
}
