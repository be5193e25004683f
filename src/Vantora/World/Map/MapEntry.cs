using Vantora.Client;
using Vantora.World.Characters;

namespace Vantora.World.Map;

/// <summary>How somebody comes to a map or leaves it, with the numbers of the server.</summary>
internal enum MapEntryKind
{
    Walk = 0,

    /// <summary>From the sky or into it, in the vehicle of his people.</summary>
    OwnVehicle = 1,
    Smoke = 2,
    LargeVehicle = 3,
}

/// <summary>The passage from one map to the next: what ends with the old one, and what begins when the new one is there.</summary>
internal sealed class MapEntry(GameClient client)
{
    private const int NameTicks = 30;

    private GameWorld World => client.World;
    private Char Me => client.MyChar;

    /// <summary>The server is about to send another map: the player has nothing to choose any more.</summary>
    public void Announce()
    {
        World.Locks.Leave();
        Me.Focus.Target = null;
        Me.Motion.StopWalking();
        client.Automation.RepeatedBlows.End();
        client.WorldScreen.CenterButton = null;
        client.WorldScreen.ResetHudState();
    }

    /// <summary>Empties the world for a map that is being read. Only in another zone of the same one does the automatic fight go on.</summary>
    public void Begin(int mapId)
    {
        const int ShortPatience = 3000;
        client.Canvas.Waiting.Show(client.Canvas.CurrentScreen is { ShowsWorld: true } ? ShortPatience : Ui.WaitingCurtain.Patience);
        client.Canvas.IsLoadingMap = true;
        client.Canvas.Dialogs.Close();
        client.Canvas.Stages.Close();
        client.Panels.LeaveMap();
        client.Player.Travel.AreZonesAwaited = false;   // a server that refuses them sends no list
        World.ClearMap();
        Me.Recovery.End();
        Me.Blows.Escape();
        Me.EnterMap();
        client.Automation.RepeatedBlows.End();
        if (client.Automation.Orders.HuntingGround != mapId)
            client.Automation.AutoFight.IsOn = false;
    }

    /// <summary>Everything on the map has been read: the player stands on it and sees it.</summary>
    public void Finish(MapEntryKind entry)
    {
        client.Messages.Release();
        client.Canvas.NoticeTicker.IsExpanded = false;
        client.Sounds.Stop();
        client.SmallImages.ReadPlaces();
        client.App.Skeletons.LoadEffects();
        World.Tiles.Load();
        _ = World.Pictures;
        World.Map.SetTypes(client.Data.TileFlags);
        ResetMe();
        World.Background.Load(World.Map.BackgroundId, World.Map.BackgroundVariant);
        World.Camera.JumpToZoom(client.Settings.CameraZoom.Value);
        bool comesFromSky = Vehicle.Brings(Me, entry);
        World.Camera.PlaceOnMap(World.Map, Me, comesFromSky);

        World.Locks.Stay();
        client.Canvas.IsLoadingMap = false;
        client.Canvas.Waiting.Hide();
        client.Input.ClearPointer();
        client.Input.ClearKeyHold();
        client.Input.ClearKeyPress();
        client.WorldScreen.Show();
        Me.Motion.SendMove();   // only now does the server expect anybody there
        if (comesFromSky)
        {
            World.Vehicles.Add(new Vehicle(client, Me, isArrival: true, entry));
            Me.Flags.IsArriving = true;
        }
        else if (entry == MapEntryKind.Smoke)
        {
            Me.Look.SetHiddenWithSmoke(isHidden: false);
        }

        World.Summon.Show();
        client.Canvas.Dialogs.Close();
        client.Canvas.Notice.Show(World.Map.Name, $"{Texts.Zone} {World.Map.ZoneId}", NameTicks);
    }

    private void ResetMe()
    {
        (Me.Vx, Me.Vy) = (0, 0);
        bool hasFallen = Me.Vitals.IsLifeless;
        Me.Status = hasFallen ? CharStatus.Fallen : CharStatus.Fall;
        Me.Flags.ReviveOffered |= hasFallen;
        Me.Reappear();
        (Me.Vitals.HpShown, Me.Vitals.KiShown) = (Me.Vitals.Hp, Me.Vitals.Ki);
        if (!World.Map.IsAtFoot(Me.Y))
            return;
        Me.Motion.IsBelowMap = true;
        int shift = client.Random.Next(80);
        if (!World.Map.HasTileType(Me.X + shift, Me.Y - 1, TileType.Ceiling))
            Me.X += shift;
    }
}
