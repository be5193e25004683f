using Vantora.Client;
using Vantora.World.Effects;

namespace Vantora.World.Map;

/// <summary>
/// Somebody calls a dragon: the view flashes, the sky darkens, and what was called hovers over its place until it has granted a
/// wish. Players on other maps see only the dark sky.
/// </summary>
internal sealed class SummonEvent(GameClient client)
{
    private const int CasterEffect = 20, SummonedEffect = 17, LargeSummonedEffect = 25;
    private const int Height = 77;

    private bool _isLarge;
    private int _x, _y, _mapId, _zoneId;

    private bool _isActive;

    /// <summary>The view stays high enough to show it.</summary>
    public int? HighestView => _isActive && IsHere ? _y - 100 : null;

    private bool IsHere => client.World.Map.MapId == _mapId && client.World.Map.ZoneId == _zoneId;

    public void Begin(int summonerId, int mapId, int zoneId, int x, int y, bool isLarge)
    {
        (_isActive, _mapId, _zoneId, _x, _y, _isLarge) = (true, mapId, zoneId, x, y, isLarge);
        if (summonerId == client.MyChar.CharId)
        {
            client.Panels.CloseNow();   // he has called it from his bag, which would hide it
            client.World.DataEffects.Add(CasterEffect, client.MyChar.X, client.MyChar.Y - Height, EffectLayer.Middle, 8, 1);
        }

        Announce();
    }

    public void End()
    {
        _isActive = false;
        Announce();
    }

    /// <summary>What was called is seen where it is, and from afar by the sky; or neither is seen any more.</summary>
    public void Show()
    {
        client.World.DataEffects.Remove(SummonedEffect);
        client.World.DataEffects.Remove(LargeSummonedEffect);
        client.World.Background.ClearSky();
        if (!_isActive)
            return;
        if (IsHere)
            client.World.DataEffects.Add(_isLarge ? LargeSummonedEffect : SummonedEffect, _x, _y - Height, EffectLayer.Middle, -1, 1);
        if (IsHere || client.App.Scale.Zoom > 1)
            client.World.Background.DarkenSky();
    }

    /// <summary>Where it happens, the view flashes first.</summary>
    private void Announce()
    {
        if (IsHere)
            client.World.Screen.IsFlashPending = true;
        else
            Show();
    }
}
