using Vantora.World.Characters.Looks;
using Vantora.World.Map;

namespace Vantora.World.Characters.Movement;

/// <summary>One tick of those whom a blow or death throws.</summary>
internal sealed partial class Motion
{
    private int _bounceStep;

    /// <summary>Where a dying or gliding character comes to lie.</summary>
    private (int X, int Y) _landing;

    /// <summary>To the place where a dead one will lie, first up and then in an ever shorter fall; also a glide that the server ordered.</summary>
    private void StepGlide()
    {
        bool isDying = owner.Status == CharStatus.Dying;
        if (isDying)
        {
            StopResting();
        }
        else
        {
            client.Canvas.Notice.Hide();
            client.Input.ClearPointer();
            StopWalking();
        }

        int tick = owner.StateTick++;
        owner.X += (_landing.X - owner.X) / 4;
        owner.Y += tick < 7 ? tick - 9 : (_landing.Y - owner.Y) / 4;
        owner.Pose = Pose.Hurt;
        if (Math.Abs(_landing.X - owner.X) > 3 || Math.Abs(_landing.Y - owner.Y) > 9)
            return;
        (owner.X, owner.Y) = _landing;
        if (isDying)
        {
            owner.Status = CharStatus.Fallen;
            if (owner.IsMe)
                client.WorldScreen.ResetHudState();
        }
        else
        {
            ComeDown();   // the place may be in the air
        }

        SendMove();
    }

    private void StepBounce()
    {
        StopResting();
        owner.X += owner.Vx * owner.Direction;
        owner.Y += _bounceStep++;
        owner.Pose = owner.StateTick != 0 ? Pose.Hurt : Pose.Rising;
    }

    private void StepKnockback()
    {
        owner.StateTick++;
        MoveTicks = 0;
        var wall = owner.Direction == 1 ? TileType.WallRight : TileType.WallLeft;
        if ((Map.TileTypeAtPixel(owner.X + owner.Direction * HalfWidth, owner.Y - HalfHeight) & wall) != 0)
            owner.Vx = 0;
        if (owner.Height < owner.Y && HasCeiling())
        {
            if (IsOnGround)
            {
                owner.Y = TileMap.AlignToTile(owner.Y);
            }
            else
            {
                owner.Status = CharStatus.Fall;
                owner.StateTick = 0;
                owner.Vy = 1;
            }
        }

        owner.X += owner.Vx;
        owner.Y += owner.Vy;
        if (owner.Y < 0)
            owner.Y = owner.Vy = 0;
        if (owner.Vy < 0)
            owner.Vy = owner.Vy == -1 ? 1 : owner.Vy + 1;
        if (owner.Vy > 0)
        {
            if (owner.Vy <= 19 && owner.StateTick % 5 == 0)
                owner.Vy++;
            owner.Vy = Math.Min(owner.Vy, 3);
            int ground = TileMap.AlignToTile(owner.Y + 3);
            if (IsGround(owner.X, owner.Y + 3) && ground >= owner.Y)
            {
                owner.Vx = owner.Vy = 0;
                owner.Y = ground;
            }
        }

        if (owner.Vy == 0 && !IsOnGround)
        {
            owner.Status = CharStatus.Fall;
            owner.Vx = owner.Direction * (owner.Speed / 2);
            owner.StateTick = 0;
        }

        SlowDown();
    }
}
