using Vantora.Client;
using Vantora.World.Effects;

namespace Vantora.World.Map;

/// <summary>
/// Somebody calls a dragon: the view flickers, the sky darkens, and what was called hovers over its place until it has granted a
/// wish. Players on other maps see only the dark sky.
/// </summary>
internal sealed class SummonEvent(GameClient client)
{
    private const int CasterEffect = 20, SummonedEffect = 17, LargeSummonedEffect = 25;
    private const int Height = 77;

    private bool _isLarge;
    private int _x, _y, _mapId, _zoneId;

    /// <summary>The view waits for what is called; menus and conversations wait, too.</summary>
    public bool IsActive { get; private set; }

    /// <summary>The view stays high enough to show it.</summary>
    public int? HighestView => IsActive && IsHere ? _y - 100 : null;

    private bool IsHere => client.World.Map.MapId == _mapId && client.World.Map.ZoneId == _zoneId;

    public void Begin(int summonerId, int mapId, int zoneId, int x, int y, bool isLarge)
    {
        (_mapId, _zoneId, _x, _y, _isLarge) = (mapId, zoneId, x, y, isLarge);
        if (summonerId == client.MyChar.CharId)
        {
            client.World.DataEffects.Add(CasterEffect, client.MyChar.X, client.MyChar.Y - Height, EffectLayer.Middle, 8, 1);
            Flicker(isActive: true);
        }
        else if (IsHere)
        {
            Flicker(isActive: true);
        }
        else if (client.App.Scale.Zoom > 1)
        {
            client.World.Background.DarkenSky();
        }
    }

    public void End()
    {
        if (IsHere)
        {
            Flicker(isActive: false);
            return;
        }

        client.World.Background.ClearSky();
        _isLarge = false;
    }

    /// <summary>The view has flickered: what was called appears, or is gone.</summary>
    public void FinishFlash()
    {
        if (IsActive)
            Appear();
        else
            Vanish();
    }

    /// <summary>The player comes to a map while it goes on.</summary>
    public void ShowOnEntry()
    {
        if (!client.World.Background.IsSummonSky)
            return;
        if (IsHere)
            Appear();
        else if (client.App.Scale.Zoom > 1)
            client.World.Background.DarkenSky();
    }

    private void Flicker(bool isActive)
    {
        IsActive = isActive;
        client.World.Screen.IsFlashPending = true;
    }

    private void Appear()
    {
        client.World.Background.DarkenSky();
        client.World.DataEffects.Add(_isLarge ? LargeSummonedEffect : SummonedEffect, _x, _y - Height, EffectLayer.Middle, -1, 1);
    }

    private void Vanish()
    {
        client.World.Background.ClearSky();
        client.World.DataEffects.Remove(SummonedEffect);
        if (_isLarge)
            client.World.DataEffects.Remove(LargeSummonedEffect);
        _isLarge = false;
    }
}
