using Vantora.Client;
using Vantora.Core;
using Vantora.Data;
using Vantora.Net;
using Vantora.Panels;
using Vantora.Player;

namespace Vantora.Messages;

/// <summary>Two players trade: from the invitation to the end.</summary>
internal sealed class TradeHandlers(GameClient client) : IMessageHandlers
{
    public void Register(MessageTable table)
    {
        table.On(TradeMessage.Invitation, OnInvitation);
        table.On(TradeMessage.Opened, OnOpened);
        table.On(TradeMessage.TakenBack, message => client.Player.Trade?.TakeBack(message.ReadUnsignedByte()));
        table.On(TradeMessage.PartnerLocked, OnPartnerLocked);
        table.On(TradeMessage.Ended, _ => OnEnded());
    }

    private void OnInvitation(DataReader message)
    {
        int id = message.ReadInt();
        if (client.World.FindChar(id) is { } other)
            client.Canvas.TimedNotice.Show(other.Name + Texts.WantsToTrade, () => client.Requests.SendTrade(TradeAction.Accept, id));
    }

    private void OnOpened(DataReader message)
    {
        if (client.World.FindChar(message.ReadInt()) is not { } partner)
            return;
        client.Player.Trade = new Trade(partner.CharId, partner.Name);
        client.Player.People.ViewedId = partner.CharId;
        client.Panels.Open(PanelKind.Trade);
        client.Requests.SendViewPlayer(partner.CharId);
    }

    private void OnPartnerLocked(DataReader message)
    {
        int gold = message.ReadInt();
        var items = message.ReadArray(message.ReadUnsignedByte(), m => new Item
        {
            Definition = client.Data.Items.Get(m.ReadShort()),
            Quantity = m.ReadInt(),
            Attributes = m.ReadAttributes(client),
        });
        if (client.Player.Trade is { } trade)
            (trade.GoldReceived, trade.Received, trade.IsPartnerLocked) = (gold, items, true);
    }

    private void OnEnded()
    {
        client.Canvas.Notice.Hide();
        client.Player.Trade = null;
        if (client.Panels.IsShowing(PanelKind.Trade))
            client.Panels.CloseNow();
    }
}
