using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;

namespace Vantora.World.Effects;

/// <summary>What shakes or whitens the whole view.</summary>
internal sealed class ScreenEffects(GameClient client)
{
    private const int FadeTicks = 19;

    /// <summary>A flash flickers slowly, then fast, and then is white.</summary>
    private const int SlowTicks = 29, FastTicks = 50;

    private int _radius, _growth;
    private int _screenX;

    /// <summary>Ticks for which the view still shakes.</summary>
    public int ShakeTicks { get; private set; }

    /// <summary>A blast whitens the view; nobody acts meanwhile.</summary>
    public bool IsBlasting { get; private set; }

    /// <summary>The player was blinded while he looked: the view stays white until he sees again.</summary>
    public bool IsBlinded { get => field && client.MyChar.States.IsBlind; set; }

    /// <summary>The view flickers once. While somebody tells the player a story, it waits.</summary>
    public bool IsFlashPending { get; set; }
    public int FlashTicks { get; private set; }

    public bool IsFlickering => IsFlashPending && !client.Canvas.Talk.IsOpen;

    /// <summary>Nothing but white is seen now.</summary>
    public bool IsWhite => FlashTicks switch
    {
        _ when !IsFlashing => false,
        0 => false,
        <= SlowTicks => client.Canvas.TickCount % 4 == 0,
        <= FastTicks => client.Canvas.TickCount % 3 == 0,
        _ => true,
    };

    /// <summary>Blasts and flickers hide the display, too; only whoever stays blinded sees it.</summary>
    public bool CoversDisplay => IsBlasting || FlashTicks <= FastTicks;

    private bool IsFlashing => IsBlinded || IsFlickering;

    public void Shake(int ticks) => ShakeTicks = ticks;

    public void StartBlast(int x)
    {
        if (IsBlasting || !client.IsShown)
            return;
        client.Sounds.Play(Cue.Blast);
        IsBlasting = true;
        _radius = _growth = 0;
        _screenX = x - client.World.Camera.X;
    }

    public void Update()
    {
        if (ShakeTicks > 0)
            ShakeTicks--;
        UpdateFlash();
        if (!IsBlasting)
            return;
        _growth += 5;
        if (_radius < 0)
            IsBlasting = --_radius > -FadeTicks - 1;
        else if ((_radius += _growth) >= Math.Max(_screenX, client.World.Map.PixelWidth))
            _radius = -1;
    }

    /// <summary>Covers the view. A player who is blinded still sees himself.</summary>
    public void Paint(DrawContext g)
    {
        if (!IsWhite && (!IsBlasting || _radius < 0))
            return;
        g.SetColor(0xFFFFFF);
        g.FillRect(0, 0, g.Width, g.Height);
    }

    private void UpdateFlash()
    {
        IsBlinded &= client.IsShown;
        if (IsFlashing)
            FlashTicks++;
        if (IsFlashPending && (FlashTicks > FastTicks || !client.IsShown))
        {
            IsFlashPending = false;
            FlashTicks = 0;
            client.World.Summon.Show();
        }
        else if (!IsBlinded && !IsFlashPending)
        {
            FlashTicks = 0;
        }
    }
}
