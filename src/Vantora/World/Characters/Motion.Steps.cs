using Vantora.World.Map;

namespace Vantora.World.Characters;

/// <summary>One tick of each status.</summary>
internal sealed partial class Motion
{
    private const int FollowerMap = 50;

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
                owner.Pose = Pose.Breathing(owner.StateTick);
                break;
        }
    }

    private void StepStand()
    {
        owner.StateTick = owner.StateTick >= 30 ? 0 : owner.StateTick + 1;
        owner.Pose = Pose.Breathing(owner.StateTick);
        owner.Vx = owner.Vy = 0;
        PressTiles();
        if (!owner.IsMe && ++_restTicks > 50)
        {
            _restTicks = 0;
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
            owner.StateTick = 0;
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
        }

        if (!IsOnGround)
        {
            if (owner.IsMe)
            {
                SendMove();
                owner.Pose = Pose.Rising;
                FlyTicks = 0;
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

    /// <summary>The others wait like this for the server's next word.</summary>
    private void Rest()
    {
        owner.Status = CharStatus.Hurt;
        owner.Vx = owner.Vy = owner.StateTick = _slowFlightTicks = _restTicks = 0;
    }

    /// <summary>Back on the ground.</summary>
    private void Settle(int y)
    {
        owner.Vx = owner.Vy = owner.StateTick = _slowFlightTicks = _restTicks = 0;
        owner.Y = y;
        owner.Status = owner.IsMe ? CharStatus.Stand : CharStatus.Hurt;
        if (!owner.IsMe)
            owner.Pose = Pose.Standing;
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
        owner.States.EndDaze();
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

    /// <summary>Tiles that yield sink under the feet and rise again beside them.</summary>
    private void PressTiles()
    {
        if (client.IsLowGraphic || !Map.HasTileType(owner.X, owner.Y + 1, TileType.Yielding))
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
