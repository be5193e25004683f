using Vantora.Core;
using Vantora.Draw;

namespace Vantora.World.Effects;

/// <summary>What shakes or whitens the whole view.</summary>
internal sealed class ScreenEffects(GameClient client)
{
    private const int FadeTicks = 19;

    private int _radius, _growth;
    private int _screenX;

    /// <summary>Ticks for which the view still shakes.</summary>
    public int ShakeTicks { get; private set; }

    /// <summary>A blast whitens the view; nobody acts meanwhile.</summary>
    public bool IsBlasting { get; private set; }

    /// <summary>The player is blinded: the view stays white until he sees again.</summary>
    public bool IsScreenFlash { get; set; }

    /// <summary>The view flickers once.</summary>
    public bool IsFlashPending { get; set; }
    public int FlashTicks { get; set; }

    public void Shake(int ticks) => ShakeTicks = ticks;

    public void StartBlast(int x)
    {
        if (IsBlasting || !client.IsShown)
            return;
        client.Sounds.Play(Cue.GroundEffect);
        IsBlasting = true;
        _radius = _growth = 0;
        _screenX = x - client.World.Camera.X;
    }

    public void EndFlash()
    {
        IsScreenFlash = false;
        FlashTicks = 0;
    }

    public void Update()
    {
        if (ShakeTicks > 0)
            ShakeTicks--;
        if (!IsBlasting)
            return;
        _growth += 5;
        if (_radius < 0)
            IsBlasting = --_radius > -FadeTicks - 1;
        else if ((_radius += _growth) >= Math.Max(_screenX, client.World.Map.PixelWidth))
            _radius = -1;
    }

    public void Paint(DrawContext g)
    {
        if (!IsBlasting || _radius < 0)
            return;
        g.SetColor(0xFFFFFF);
        g.FillRect(0, 0, g.Width, g.Height);
    }
}
