using Vantora.World.Effects;

namespace Vantora.World.Characters;

/// <summary>One tick of each status.</summary>
internal sealed partial class Motion
{
    private const int FollowerMap = 50;
    private const int HurtPose = 23, RisingPose = 7, LevelFlightPose = 8, FallingPose = 12;

    /// <summary>Height at which the last flight began; a fall only ends at or below it. 0 for none.</summary>
    private int _fallStartY;
    private int _bobTicks;
    private bool _bobsUp;
    private int _bounceStep;
    private bool _isRightStep;
    private bool _followerGoesRight;

    /// <summary>Changed figures of other players move twice as fast.</summary>
    private int Pace => !owner.IsMe && owner.States.TransformKind == 1 ? 2 : 1;

    public void Step()
    {
        switch (owner.Status)
        {
            case CharStatus.Stand:
                StepStand();
                break;
            case CharStatus.Run:
                StepRun();
                break;
            case CharStatus.Jump:
                StepJump();
                break;
            case CharStatus.Fall:
                StepFall();
                break;
            case CharStatus.Hurt:
                StepRest();
                break;
            case CharStatus.Fly:
                StepFly();
                break;
            case CharStatus.FlyIdle:
                StepBounce();
                break;
            case CharStatus.Knockback:
                StepKnockback();
                break;
            case CharStatus.Die or CharStatus.MoveTo:
                StepGlide();
                break;
            case CharStatus.DieMe:
                owner.StateTick = owner.StateTick >= 30 ? 0 : owner.StateTick + 1;
                owner.Pose = StandingPose(owner.StateTick);
                break;
        }
    }

    /// <summary>Breathing: five ticks in, ten out.</summary>
    internal static int StandingPose(int tick) => tick % 15 > 4 ? 1 : 0;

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

    private void StepStand()
    {
        owner.StateTick = owner.StateTick >= 30 ? 0 : owner.StateTick + 1;
        owner.Pose = StandingPose(owner.StateTick);
        owner.Vx = owner.Vy = 0;
        PressTiles();
        if (!owner.IsMe && ++GoalY > 50)
        {
            GoalY = 0;
            StopWalking();
        }

        owner.Adornments.StepPowerAura();
        if (owner.IsMe && Map.MapId == FollowerMap && client.World.Characters.Count > 0)
            LeadFollower(client.World.Characters[0]);
    }

    /// <summary>The creature of this map walks from one side of the player to the other.</summary>
    private void LeadFollower(Char follower)
    {
        int goal = owner.X + (_followerGoesRight ? 45 : -45);
        if (follower.Status != CharStatus.Run)
            follower.Motion.QueueMovePoint(goal, owner.Y);
        if (Math.Abs(goal - follower.X) <= 10)
            _followerGoesRight = !_followerGoesRight;
        if (client.Canvas.TickCount % 100 == 0)
            follower.Say("Cắc cùm cum");
    }

    private void StepRun()
    {
        SoundStep();
        MoveTicks = 0;
        StopCharging();
        int wayBefore = MoveTarget is { } target ? Math.Abs(owner.X - target.X) : int.MaxValue;
        if (++owner.StateTick > 9)
            owner.StateTick = SpeedBoost = 0;
        owner.Pose = owner.StateTick / 2 + 2;
        int slowed = (Map.TileTypeAtPixel(owner.X, owner.Y - 1) & TileType.WaterSurface) != 0 ? 1 : 0;
        owner.X += Pace * owner.Vx >> slowed;

        if (WallAhead(owner.Y - HalfHeight) is { } besideWall)
        {
            if (owner.IsMe)
                (owner.X, owner.Vx) = (besideWall, 0);
            else
                Rest();
        }

        if (owner.IsMe && !SlowDown())
        {
            SendMove();
            owner.Status = CharStatus.Stand;
            SpeedBoost = 0;
        }

        if (!IsOnGround)
        {
            if (owner.IsMe)
            {
                SendMove();
                owner.Pose = RisingPose;
                FlyTicks = GoalX = 0;
                owner.Status = CharStatus.Fall;
                owner.Vx = owner.Direction * 3;
            }
            else
            {
                Rest();
            }
        }

        if (!owner.IsMe && MoveTarget is { } goal && Math.Abs(owner.X - goal.X) > wayBefore)
            Rest();
        PressTiles();
        if (client.Canvas.TickCount % 6 == 0)
        {
            client.World.Effects.AddFootprint(owner.X - owner.Direction * 8, owner.Y + 16, owner.Direction, _isRightStep);
            _isRightStep = !_isRightStep;
        }
    }

    private void StepJump()
    {
        owner.Mount.CheckCall();
        MoveTicks = 0;
        StopCharging();
        owner.Adornments.PuffAtShadow();
        owner.X += owner.Vx;
        if (owner.Y + owner.Vy >= 0)
        {
            owner.Y += owner.Vy;
            if (owner.Vy < 0)
                owner.Vy++;
        }
        else
        {
            owner.Y = owner.Vy = 0;
        }

        DontPassTarget();
        StopAtWall();
        if (owner.Vy == 0)
        {
            if (owner.IsMe)
                StartFly();
            else
                Rest();
        }

        if (owner.IsMe && !client.World.Locks.MapChangeRequested && IsInExitArea())
        {
            LeaveMap();
            return;
        }

        if (owner.Y < 0 || (owner.Vy < 0 && HasCeiling()))
        {
            GoalX = owner.StateTick = FlyTicks = 0;
            owner.Status = CharStatus.Fall;
            owner.Vy = 1;
            owner.Y = TileMap.AlignToTile(Math.Max(owner.Y, 0) + 25);
            client.Input.ClearKeyHold();
        }

        if (GoalY < 0)
            GoalY++;
        owner.Pose = RisingPose;
        if (!owner.IsMe && MoveTarget is { } target && owner.Y < target.Y)
            Rest();
    }

    private void StepFall()
    {
        if (owner.States.IsHeld)
            return;
        MoveTicks = 0;
        if (owner.Y + 4 >= Map.PixelHeight)
        {
            owner.Status = CharStatus.Stand;
            if (owner.IsMe)
                client.Sounds.Play(Core.Cue.Land);
            owner.Vx = owner.Vy = GoalY = 0;
            return;
        }

        if (owner.Y % TileMap.TileSize == 0 && IsOnGround)
        {
            FlyTicks = 0;
            if (owner.IsMe)
                SendMove();
            Settle(owner.Y);
            if (owner.IsMe)
                return;
            owner.Adornments.PuffAtFeet();
        }

        if (FlyTicks > 0)
        {
            owner.Y += --FlyTicks % 10 >= 6 ? 1 : -1;
            return;
        }

        owner.Pose = owner.Vy <= -5 ? RisingPose : FallingPose;
        owner.X += owner.Vx;
        DontPassTarget();
        owner.Vy = owner.Vy >= 7 ? 8 : owner.Vy + 1;
        if (owner.Cast.SkillFramesTarget is null)
            owner.Y += owner.Vy;
        StopAtWall();
        int ground = TileMap.AlignToTile(owner.Y + 3);
        if (owner.Vy > 3 && (_fallStartY == 0 || ground >= _fallStartY) && IsGround(owner.X, owner.Y + 3))
        {
            Settle(ground);
            GoalY = 0;
            owner.Adornments.PuffAtFeet();
            if (!owner.IsMe)
                return;
            _fallStartY = 0;
            client.Sounds.Play(Core.Cue.Land);
            SendMove();
            return;
        }

        owner.Pose = FallingPose;
        if (owner.IsMe)
            return;
        if (IsGround(owner.X, owner.Y + 1))
            owner.Pose = 0;
        if (MoveTarget is { } target && target.Y < owner.Y)
        {
            Rest();
        }
    }

    private void StepFly()
    {
        owner.Mount.CheckCall();
        if (owner.Y < 0 || (owner.Vy < 0 && HasCeiling()))
        {
            owner.Y = Math.Max(owner.Y, owner.Height);
            owner.Vx = GoalX = 0;
            owner.Pose = RisingPose;
            owner.Status = CharStatus.Fall;
            StopWalking();
            return;
        }

        if (++owner.StateTick > 8)
        {
            owner.StateTick = SpeedBoost = 0;
            if (!owner.IsMe)
                owner.Vx = owner.Vy = 0;
        }

        owner.Pose = LevelFlightPose;
        if (owner.IsMe)
            LeanOwnFlight();
        else
            KeepOthersFlying();

        if (WallAhead(owner.Y - 1) is { } besideWall)
        {
            (owner.X, owner.Vx) = (besideWall, 0);
            if (owner.Vy == 0)
                StopWalking();
        }

        owner.X += Pace * owner.Vx;
        owner.Y += Pace * owner.Vy;
        if (owner.Vy == 0 && !owner.Mount.IsCarrying)
        {
            Bob();
            if (MoveTicks > 20)
            {
                FlyTicks = 10;
                bool isRight = owner.Direction == 1;
                if (client.Canvas.TickCount % 3 == 0)
                    client.World.Effects.AddAt(Animations.FlightTrail, owner.X + (isRight ? -17 : 27), owner.Y + FlyBob + 13, 1, isRight ? Draw.Transform.None : Draw.Transform.Mirror);
            }
        }

        if (!owner.IsMe)
            return;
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
            _fallStartY = owner.Vx = owner.Vy = owner.StateTick = GoalX = 0;
            owner.Status = CharStatus.Fall;
            owner.Adornments.PuffAtShadow();
        }

        ReportFarMove();
    }

    /// <summary>The slower the player flies, the more upright.</summary>
    private void LeanOwnFlight()
    {
        if (Math.Abs(owner.Vx) > 4)
            return;
        if (MoveTarget is { } target)
        {
            int dx = Math.Abs(owner.X - target.X), dy = Math.Abs(owner.Y - target.Y);
            bool isLevel = dy * 10 < dx || (dy > 32 && dx > 48 && dy < dx);
            owner.Pose = isLevel ? LevelFlightPose : RisingPose;
            return;
        }

        owner.Vy = Math.Clamp(owner.Vy, 0, 16);
        owner.Pose = RisingPose;
    }

    private void KeepOthersFlying()
    {
        if (Math.Abs(owner.Vx) <= 1)
            owner.Vx = Pace * owner.Direction * 2;
        if (owner.Vy != 0)
            owner.Pose = RisingPose;
        if (Math.Abs(owner.Vx) <= 2 && ++GoalX > 32)
        {
            owner.Status = CharStatus.Fall;
            owner.Vx = owner.Vy = 0;
        }
    }

    /// <summary>To the place where a dead one will lie, first up and then in an ever shorter fall; also a glide that the server ordered.</summary>
    private void StepGlide()
    {
        bool isDying = owner.Status == CharStatus.Die;
        if (isDying)
        {
            StopCharging();
        }
        else
        {
            client.Canvas.Notice.Hide();
            client.Input.ClearPointer();
            StopWalking();
        }

        int tick = owner.StateTick++;
        owner.X += (GoalX - owner.X) / 4;
        owner.Y += tick < 7 ? tick - 9 : (GoalY - owner.Y) / 4;
        owner.Pose = HurtPose;
        if (Math.Abs(GoalX - owner.X) > 3 || Math.Abs(GoalY - owner.Y) > 9)
            return;
        (owner.X, owner.Y) = (GoalX, GoalY);
        if (isDying)
        {
            owner.Status = CharStatus.DieMe;
            if (owner.IsMe)
                client.WorldScreen.ResetHudState();
        }
        else
        {
            GoalY = 0;
            owner.Status = CharStatus.Stand;
            client.World.Locks.MapChangeRequested = false;
        }

        SendMove();
    }

    private void StepBounce()
    {
        StopCharging();
        owner.X += owner.Vx * owner.Direction;
        owner.Y += _bounceStep++;
        owner.Pose = owner.StateTick != 0 ? HurtPose : RisingPose;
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
                GoalX = owner.StateTick = 0;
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
            owner.Vx = owner.Direction * (Speed >> 1);
            owner.StateTick = GoalX = 0;
        }

        SlowDown();
    }

    /// <summary>The others wait like this for the server's next word.</summary>
    private void Rest()
    {
        owner.Status = CharStatus.Hurt;
        owner.Vx = owner.Vy = owner.StateTick = GoalX = GoalY = 0;
    }

    /// <summary>Back on the ground.</summary>
    private void Settle(int y)
    {
        owner.Vx = owner.Vy = owner.StateTick = GoalX = GoalY = 0;
        owner.Y = y;
        owner.Status = owner.IsMe ? CharStatus.Stand : CharStatus.Hurt;
        if (!owner.IsMe)
            owner.Pose = 0;
    }

    /// <summary>Takes one unit off the speed; false when there was none.</summary>
    private bool SlowDown()
    {
        if (owner.Vx == 0)
            return false;
        owner.Vx -= Math.Sign(owner.Vx);
        return true;
    }

    /// <summary>Whoever moves gives up what holds only those who stand still.</summary>
    private void StopCharging()
    {
        owner.States.IsDazed = false;
        if (!owner.States.IsCharging)
            return;
        owner.States.IsCharging = false;
        if (owner.IsMe)
            client.Requests.SendSkillState(SkillState.RecoveringOff);
    }

    /// <summary>Other characters never pass the place that the server named.</summary>
    private void DontPassTarget()
    {
        if (owner.IsMe || MoveTarget is not { } target)
            return;
        int gap = target.X - owner.X;
        bool leavesIt = gap > 0 ? owner.Vx < 0 : owner.Vx > 0;
        if (gap == 0 || leavesIt || Math.Abs(owner.Vx) > Math.Abs(gap))
            owner.Vx = gap;
    }

    /// <summary>The x beside a wall that the character walks into, or null.</summary>
    private int? WallAhead(int y)
    {
        if (owner.Direction == 1)
        {
            int edge = owner.X + HalfWidth;
            return Map.HasTileType(edge, y, TileType.WallRight) ? TileMap.AlignToTile(edge) - HalfWidth : null;
        }

        int leftEdge = owner.X - HalfWidth - 1;
        return Map.HasTileType(leftEdge, y, TileType.WallLeft) ? TileMap.AlignToTile(leftEdge) + TileMap.TileSize + HalfWidth : null;
    }

    /// <summary>In the air, a wall only counts while less than half of its tile has been entered.</summary>
    private void StopAtWall()
    {
        if (owner.Direction == 1)
        {
            int tile = TileMap.AlignToTile(owner.X + HalfWidth);
            if (tile + 12 < owner.X || !Map.HasTileType(owner.X + HalfWidth, owner.Y - 1, TileType.WallRight))
                return;
            owner.X = tile - HalfWidth;
        }
        else
        {
            int tile = TileMap.AlignToTile(owner.X - HalfWidth);
            if (owner.X < tile + 12 || !Map.HasTileType(owner.X - HalfWidth, owner.Y - 1, TileType.WallLeft))
                return;
            owner.X = tile + TileMap.TileSize + HalfWidth;
        }

        owner.Vx = 0;
    }

    private bool HasCeiling() => Map.HasTileType(owner.X, owner.Y - owner.Height + TileMap.TileSize, TileType.Ceiling);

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

    /// <summary>Tiles that yield sink under the feet and rise again beside them.</summary>
    private void PressTiles()
    {
        if (client.Options.IsLowGraphic || !Map.HasTileType(owner.X, owner.Y + 1, TileType.Yielding))
            return;
        Map.SetTileType(owner.X, owner.Y + 1, TileType.Pressed);
        Map.SetTileType(owner.X, owner.Y - 2, TileType.Pressed);
        RaiseTile(owner.X - TileMap.TileSize);
        RaiseTile(owner.X + TileMap.TileSize);
    }

    private void RaiseTile(int x)
    {
        if (!Map.HasTileType(x, owner.Y + 1, TileType.Pressed))
            return;
        Map.ClearTileType(x, owner.Y + 1, TileType.Pressed);
        Map.ClearTileType(x, owner.Y - 2, TileType.Pressed);
    }

    private void SoundStep()
    {
        if (owner.X < client.World.Camera.X || owner.X > client.World.Camera.X + client.Canvas.Width)
            return;
        if (owner.States.TransformKind != 0)
            client.Sounds.PlayFlyStep();
        else
            client.Sounds.PlayJumpStep(owner.IsMe || Math.Abs(owner.X - client.MyChar.X) <= 50 ? 0.1f : 0.05f);
    }
}
