using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;

namespace Vantora.World.Mobs;

/// <summary>The bar over a monster. What it has just lost stays white for a moment and then runs out, ever faster.</summary>
internal sealed class MobHealthBar(GameClient client, Mob mob)
{
    private const int FastestDrain = 3;

    /// <summary>The frame around the bar.</summary>
    private const int Edge = 1;

    private int _shown = 100;
    private int _drain;
    private double _lastHp = -1;

    private int Percent => mob.MaxHp > 0 ? (int)Math.Clamp(mob.Hp * 100 / mob.MaxHp, 0, 100) : 0;

    public void Update()
    {
        int percent = Percent;
        if (mob.Hp != _lastHp)
        {
            if (percent > 99 || _lastHp < 0)
                _shown = percent;
            (_lastHp, _drain) = (mob.Hp, 0);
        }

        if (_shown <= percent)
            return;
        _shown = Math.Max(percent, _shown - _drain);
        if (client.Canvas.TickCount % 6 >= 4)
            _drain = Math.Min(FastestDrain, _drain + 1);
    }

    /// <param name="g">Where to draw.</param>
    /// <param name="x">Middle of the bar.</param>
    /// <param name="y">Its upper edge.</param>
    /// <param name="isWide">Twice as long, for the large ones.</param>
    /// <param name="hasTrail">Shows what was just lost.</param>
    public void Paint(DrawContext g, int x, int y, bool isWide = false, bool hasTrail = true)
    {
        int percent = Percent;
        if (client.World.Pictures.LifeBar(percent) is not { } fill || client.World.Pictures.EmptyLifeBar is not { } back)
            return;
        int scale = isWide ? 2 : 1, width = back.Width * scale, left = x - width / 2;
        g.DrawImageScaled(back, new Box(left, y, width, back.Height));
        if (hasTrail && _shown > percent)
        {
            g.SetColor(0xFFFFFF);
            g.FillRect(left + Edge * scale, y + Edge, Filled(_shown) * scale, back.Height - 2 * Edge);
        }

        int filled = Edge + Filled(percent);
        g.DrawRegionScaled(fill, left, y, filled * scale, fill.Height, 0, 0, filled, fill.Height);

        int Filled(int share) => (back.Width - 2 * Edge) * share / 100;
    }
}
