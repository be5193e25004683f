namespace Vantora.Net;

/// <summary>Where the own character goes.</summary>
internal sealed partial class RequestSender
{
    /// <param name="isInAir">The character has no ground under its feet.</param>
    /// <param name="x">Where it is now.</param>
    /// <param name="y">Its height, if that changed since the last move sent.</param>
    public void SendMove(bool isInAir, int x, int? y) => Send(Command.Move, w =>
    {
        w.WriteBoolean(isInAir);
        w.WriteShort(x);
        if (y is { } changed)
            w.WriteShort(changed);
    });

    /// <summary>How many seconds the last hundred moves took.</summary>
    public void SendMoveRateReport(int seconds) => Send(Command.MoveRate, w => w.WriteInt(seconds));

    public void RequestMapChange() => Send(Command.ChangeMap);

    /// <summary>As <see cref="RequestMapChange"/>, for exits that are gates.</summary>
    public void RequestGateMapChange() => Send(Command.ChangeMapByGate);

    /// <summary>The map that the server sent is on the screen.</summary>
    public void SendMapReady() => Send(Command.MapReady);

    /// <summary>The ship has left the screen; the journey may end.</summary>
    public void TransportNow() => Send(Command.ShipTravel);

    public void SendMapTransferChoice(int index) => Send(Command.MapList, w => w.WriteByte(index));

    public void RequestZoneList() => Send(Command.ZoneList);

    public void SendChangeZone(int zone) => Send(Command.ChangeZone, w => w.WriteByte(zone));

    public void SendTeleportToChar(int characterId) => Send(Command.TeleportToCharacter, w => w.WriteInt(characterId));

    public void SendGoHome() => Send(Command.GoHome);

    public void SendRevive() => Send(Command.Revive);
}
