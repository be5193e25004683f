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

    /// <summary>Of a list that ends early, those zones count that have come whole.</summary>
    private void OnZones(DataReader message)
    {
        client.Canvas.Notice.Hide();
        var zones = new List<Zone>();
        try
        {
            for (int count = message.ReadByte(); zones.Count < count;)
                zones.Add(ReadZone(message));
        }
        finally
        {
            Travel.Zones = [.. zones];
            if (Travel.AreZonesAwaited)
                client.Panels.Open(PanelKind.Zones);
            Travel.AreZonesAwaited = false;
        }
    }

    private static Zone ReadZone(DataReader message)
    {
        var zone = new Zone(message.ReadByte(), message.ReadByte(), message.ReadUnsignedByte(), message.ReadUnsignedByte());
        return message.ReadByte() != 1 ? zone : zone with { Leaders = [new RankedName(message.ReadUTF(), message.ReadInt()), new RankedName(message.ReadUTF(), message.ReadInt())] };
    }
}
