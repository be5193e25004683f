using Vantora.Client;
using Vantora.World.Map;

namespace Vantora.World.Mobs;

/// <summary>How a beaten monster is thrown up, bounces on the ground and fades away.</summary>
internal sealed class DeadlyFall(GameClient client, Mob mob, int speedX, int speedY)
{
    /// <summary>From the first touch of the ground until it is gone.</summary>
    private const int TicksOnGround = 15;

    private int _ticksLeft;

    /// <summary>How much of the monster can still be seen.</summary>
    public float Opacity => _ticksLeft > 0 ? (float)_ticksLeft / TicksOnGround : 1;

    /// <summary>One tick; true when nothing of the monster is left.</summary>
    public bool Update()
    {
        var map = client.World.Map;
        mob.X += speedX;
        mob.Y += speedY;
        if (client.Canvas.TickCount % 2 == 0 && Math.Abs(speedX) > 1)
            speedX -= Math.Sign(speedX);
        if (map.HasTileType(mob.X, mob.Y, TileType.Ground))
        {
            speedY = speedY < 5 ? -speedY : -4;
            if (_ticksLeft == 0)
            {
                _ticksLeft = TicksOnGround;
                return false;
            }
        }
        else
        {
            speedY++;
        }

        return (_ticksLeft > 0 && --_ticksLeft == 0) || mob.Y > map.PixelHeight + mob.Height;
    }
}
