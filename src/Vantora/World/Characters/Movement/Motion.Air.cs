using Vantora.Core;
using Vantora.World.Characters.Looks;
using Vantora.World.Map;

namespace Vantora.World.Characters.Movement;

/// <summary>One tick in the air.</summary>
internal sealed partial class Motion
{
    /// <summary>The server is told of no place above it, and would send back whoever leaves the map there.</summary>
    private const int Highest = 1;

    /// <summary>Height at which the last flight began; a fall only ends at or below it. 0 for none.</summary>
    private int _fallStartY;
    private int _bobTicks;
    private bool _bobsUp;

    private void StepJump()
    {
        owner.Mount.CheckCall();
        MoveTicks = 0;
        StopResting();
        owner.Adornments.PuffAtShadow();
        owner.X += owner.Vx;
        if (owner.Y + owner.Vy >= Highest)
        {
            owner.Y += owner.Vy;
            if (owner.Vy < 0)
                owner.Vy++;
        }
        else
        {
            (owner.Y, owner.Vy) = (Highest, 0);
        }

        StopAtWall();
        if (owner.Vy == 0)
        {
            if (owner.IsMe)
                StartFly();
            else
                owner.Status = CharStatus.Fall;
        }

        if (owner.IsMe && !client.World.Locks.MapChangeRequested && IsInExitArea())
        {
            client.World.Exits.Leave(byGate: Map.HasGates);
            return;
        }

        if (owner.Y < 0 || (owner.Vy < 0 && HasCeiling()))
        {
            owner.StateTick = FlyTicks = 0;
            owner.Status = CharStatus.Fall;
            owner.Vy = 1;
            owner.Y = TileMap.AlignToTile(Math.Max(owner.Y, 0) + 25);
            client.Input.ClearKeyHold();
        }

        owner.Pose = Pose.Rising;
    }

    private void StepFall()
    {
        MoveTicks = 0;
        if (owner.Y + 4 >= Map.PixelHeight)
        {
            owner.Status = CharStatus.Stand;
            if (owner.IsMe)
                client.Sounds.Play(Cue.Land);
            owner.Vx = owner.Vy = 0;
            return;
        }

        if (owner.Y % TileMap.TileSize == 0 && IsOnGround)
        {
            FlyTicks = 0;
            SendMove();
            Settle(owner.Y);
            return;
        }

        if (FlyTicks > 0)
        {
            owner.Y += --FlyTicks % 10 >= 6 ? 1 : -1;
            return;
        }

        owner.Pose = owner.Vy <= -5 ? Pose.Rising : Pose.Falling;
        owner.X += owner.Vx;
        StopAtWall();   // before the feet enter the ground, which would count as a wall
        owner.Vy = owner.Vy >= 7 ? 8 : owner.Vy + 1;
        if (owner.Cast.Playing is null)
            owner.Y += owner.Vy;
        int ground = TileMap.AlignToTile(owner.Y + 3);
        if (owner.Vy > 3 && (_fallStartY == 0 || ground >= _fallStartY) && IsGround(owner.X, owner.Y + 3))
        {
            Settle(ground);
            owner.Adornments.PuffAtFeet();
            if (owner.IsMe)
                client.Sounds.Play(Cue.Land);
            SendMove();
            return;
        }

        owner.Pose = Pose.Falling;
    }

    /// <summary>
    /// Another character's way has ended in the air: it falls as its own player sees it, and hangs in the air for a moment
    /// first if it was flying.
    /// </summary>
    /// <param name="side">Where it was going; 0 for straight up.</param>
    public void StartFall(int side)
    {
        if (owner.Status == CharStatus.Fly)
            HoverIfHigh();
        owner.Vx = owner.Status == CharStatus.Fly ? 0 : 3 * side;
        owner.Vy = 0;
        owner.Status = CharStatus.Fall;
    }

    private void StepFly()
    {
        owner.Mount.CheckCall();
        if (owner.Y < 0 || (owner.Vy < 0 && HasCeiling()))
        {
            owner.Y = Math.Max(owner.Y, owner.Height);
            owner.Vx = owner.Vy = FlyTicks = 0;
            _fallStartY = owner.Y;   // nobody stands on a platform in the middle of what lies there
            owner.Pose = Pose.Rising;
            owner.Status = CharStatus.Fall;
            StopWalking();
            return;
        }

        if (++owner.StateTick > 8)
            owner.StateTick = 0;
        owner.Pose = Pose.LevelFlight;
        Lean();
        if (WallAhead(owner.Y - 1) is { } besideWall)
        {
            (owner.X, owner.Vx) = (besideWall, 0);
            if (owner.Vy == 0)
                StopWalking();
        }

        owner.X += owner.Vx;
        owner.Y += owner.Vy;
        if (owner.Vy == 0)
            ShowLevelFlight();
        if (!SlowDown() && owner.Vy == 0)
        {
            owner.Status = CharStatus.Fall;
            HoverIfHigh();
            SendMove();
        }

        if (IsGround(owner.X, owner.Y + 20) || IsGround(owner.X, owner.Y + 40))
        {
            if (owner.Vy == 0)
                FlyTicks = 0;
            _fallStartY = owner.Vx = owner.Vy = owner.StateTick = 0;
            owner.Status = CharStatus.Fall;
            owner.Adornments.PuffAtShadow();
        }

        ReportFarMove();
    }

    /// <summary>The slower the player flies, the more upright.</summary>
    private void Lean()
    {
        if (Math.Abs(owner.Vx) > 4)
            return;
        if (MoveTarget is { } target)
        {
            int dx = Math.Abs(owner.X - target.X), dy = Math.Abs(owner.Y - target.Y);
            bool isLevel = dy * 10 < dx || (dy > 32 && dx > 48 && dy < dx);
            owner.Pose = isLevel ? Pose.LevelFlight : Pose.Rising;
            return;
        }

        owner.Vy = Math.Clamp(owner.Vy, 0, 16);
        owner.Pose = Pose.Rising;
    }

    /// <summary>One tick of level flight as it is seen: up and down a little, and after a while with a trail.</summary>
    public void ShowLevelFlight()
    {
        if (owner.Mount.IsCarrying)
            return;
        Bob();
        if (MoveTicks <= 20)
            return;
        FlyTicks = 10;
        bool isRight = owner.Direction == 1;
        if (client.Canvas.TickCount % 3 == 0)
            client.World.Effects.AddAt(Animations.FlightTrail, owner.X + (isRight ? -17 : 27), owner.Y + FlyBob + 13, 1, isRight ? Draw.Transform.None : Draw.Transform.Mirror);
    }

    /// <summary>High above the ground a character hangs in the air for a moment before it falls.</summary>
    private void HoverIfHigh()
    {
        for (int depth = 0; depth <= 144; depth += TileMap.TileSize)
        {
            if (owner.Y + depth > Map.PixelHeight - TileMap.TileSize || IsGround(owner.X, owner.Y + depth))
                return;
        }

        FlyTicks = 40;
    }

    /// <summary>One tick of bobbing up and down, ten ticks each way.</summary>
    public void Bob()
    {
        MoveTicks++;
        FlyBob += _bobsUp ? -1 : 1;
        if (_bobTicks++ != 9)
            return;
        _bobTicks = 0;
        _bobsUp = !_bobsUp;
    }
}
