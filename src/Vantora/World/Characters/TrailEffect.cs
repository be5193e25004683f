using Vantora.Core;
using Vantora.Data;
using Vantora.Draw;
using Vantora.World.Effects;

namespace Vantora.World.Characters;

/// <summary>A homing projectile: it turns toward what its owner has in focus, and its skill strikes when it arrives.</summary>
internal sealed class TrailEffect
{
    private const int FullSpeed = 8192;
    private const int Acceleration = 1024;
    private const int TurnPerStep = 15;
    private const int Arrived = 19;

    private readonly GameClient _client;
    private readonly Char _owner;
    private readonly FlyingObjectTemplate _template;
    private readonly FrameSet? _frameSet;
    private readonly DartTrail _trail;
    private int _x, _y;
    private int _speed;
    private int _heading;

    private TrailEffect(GameClient client, Char owner, FlyingObjectTemplate template, FrameSet? frameSet, int x, int y)
    {
        (_client, _owner, _template, _frameSet) = (client, owner, template, frameSet);
        (_x, _y, _speed) = (x, y, template.Speed);
        _trail = new DartTrail(client, template);
        if (Target is { } target)
            _heading = GameMath.AngleOf(target.X - x, target.Y - y);
    }

    private IWorldObject? Target => _owner.Focus.Mob is { } mob ? mob : _owner.Focus.Char;

    /// <summary>Null for a kind that the client has no data of.</summary>
    public static TrailEffect? Launch(GameClient client, Char owner, int kind, FrameSet? frameSet, int x, int y) =>
        (uint)kind < (uint)client.Data.Darts.Length ? new TrailEffect(client, owner, client.Data.Darts[kind], frameSet, x, y) : null;

    public void Update()
    {
        if (Target is not { } target)
        {
            Finish();
            return;
        }

        for (int step = 0; step < _template.StepsPerTick; step++)
        {
            _trail.Add(_x, _y);
            int dx = target.X + (target.X < _owner.X ? 10 : -10) - _x, dy = target.Y - target.Height / 2 - _y;
            if (Math.Abs(dx) <= Arrived && Math.Abs(dy) <= Arrived)
            {
                if (_owner.Focus.Char is { IsMe: true } me)
                    me.DamageShown.TakeDamage(me.DamageShown.LastDamage, 0, me.DamageShown.LastDamageCrit, me.DamageShown.LastDamageExtra);
                Finish();
                return;
            }

            Turn(dx, dy);
            if (_speed < FullSpeed)
                _speed += Acceleration;
            _x += ((_speed * GameMath.Cos(_heading) >> 10) + dx) >> 10;
            _y += ((_speed * GameMath.Sin(_heading) >> 10) + dy) >> 10;
        }

        _trail.Age();
    }

    public void Paint(DrawContext g) => _trail.Paint(g, _x, _y, _heading);

    /// <summary>A target that lies close behind is passed in a wide curve.</summary>
    private void Turn(int dx, int dy)
    {
        int wanted = GameMath.AngleOf(dx, dy), difference = wanted - _heading;
        if (Math.Abs(difference) >= 90 && dx * dx + dy * dy <= 4096)
            return;
        if (Math.Abs(difference) < TurnPerStep)
            _heading = wanted;
        else
            _heading = GameMath.NormalizeAngle(_heading + (difference is (>= 0 and < 180) or < -180 ? TurnPerStep : -TurnPerStep));
    }

    private void Finish()
    {
        var cast = _owner.Cast;
        if (!cast.IsCasting && _x >= _client.World.Camera.X && _x <= _client.World.Camera.X + _client.Canvas.Width)
            _client.Sounds.Play(Cue.HomingHit);
        cast.TrailEffect = null;
        cast.Strike(_frameSet);
        _owner.Skills.RestoreFightSkill();
        if (cast.IsCasting)
        {
            cast.IsCasting = false;
            if (_owner is { IsMe: true, IsDead: false })
                _owner.States.Busy = false;
            _client.World.Screen.StartBlast(_x);
        }

        cast.SkillPending = false;
        cast.DropAnimation();
    }
}
