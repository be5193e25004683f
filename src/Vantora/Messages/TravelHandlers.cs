using Vantora.Client;
using Vantora.Core;
using Vantora.Net;
using Vantora.Panels;
using Vantora.Player;

namespace Vantora.Messages;

/// <summary>Maps and zones that the player can choose to go to.</summary>
internal sealed class TravelHandlers(GameClient client) : IMessageHandlers
{
    private Travel Travel => client.Player.Travel;

    public void Register(MessageTable table)
    {
        table.On(Command.MapList, OnDestinations);
        table.On(Command.ZoneList, OnZones);
    }

    private void OnDestinations(DataReader message)
    {
        Travel.Destinations = message.ReadArray(message.ReadByte(), static m => new Destination(m.ReadUTF(), m.ReadUTF()));
        if (Travel.HidesNextList)
            Travel.HidesNextList = false;
        else
            client.Panels.Open(PanelKind.Destinations);
    }

    private void OnZones(DataReader message)
    {
        client.Canvas.Notice.Hide();
        Travel.Zones = message.ReadArray(message.ReadByte(), static m =>
        {
            var zone = new Zone(m.ReadByte(), m.ReadByte(), m.ReadUnsignedByte(), m.ReadUnsignedByte());
            return m.ReadByte() != 1 ? zone : zone with { Leaders = [new RankedName(m.ReadUTF(), m.ReadInt()), new RankedName(m.ReadUTF(), m.ReadInt())] };
        });
        if (!Travel.AreZonesAwaited)
            return;
        Travel.AreZonesAwaited = false;
        client.Panels.Open(PanelKind.Zones);
    }
}
