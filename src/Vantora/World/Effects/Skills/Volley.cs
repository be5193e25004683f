/*
 * Plans the flight of all its shots when it is created and then sets them off one after another as
 * time passes. SkillEffects advances it once a tick; Update fires each waiting shot whose turn has
 * come and moves every shot on, from waiting through flying and bursting to over. Paint only reads
 * that state. The effect is finished in the tick that finds all shots over.
 */
using Vantora.Client;
using Vantora.Data;
using Vantora.Draw;
using Vantora.World.Characters.Casting;

namespace Vantora.World.Effects.Skills;

/// <summary>Fifteen shots in quick succession; the last one is the largest and flies straight to the target.</summary>
internal sealed class Volley : SkillEffect
{
    private const int Count = 15;
    private const int TicksPerFrame = 4;
    private const int ShotSound = 33, LastShotSound = 34;

    private readonly Shot[] _shots = new Shot[Count];
    private readonly SkillStrip _flight, _lastFlight, _burst, _lastBurst, _muzzle;
    private readonly CastPlace _place;

    /// <param name="client">Whose map it is on.</param>
    /// <param name="caster">Who fires.</param>
    /// <param name="target">Where to.</param>
    /// <param name="level">Of the skill.</param>
    /// <param name="durationMs">From the first shot to the last.</param>
    /// <param name="spread">How far the shots miss the target, to each side.</param>
    public Volley(GameClient client, Char caster, SkillTarget target, int level, int durationMs, int spread)
        : base(client, EffectLayer.Front, durationMs)
    {
        SkillStrip Part(int part) => new(client, SkillTemplate.Volley, level, part);
        (_muzzle, _flight, _lastFlight, _burst, _lastBurst) = (Part(2), Part(3), Part(4), Part(5), Part(6));
        _place = CastPlace.Of(caster, shift: 15);
        for (int i = 0; i < Count; i++)
        {
            bool isLast = i == Count - 1;
            // X and Y are drawn separately, so a shot can miss by different amounts across and
            // down. The last shot, or a spread of zero or less, keeps the exact target.
            int Aim(int at) => isLast || spread <= 0 ? at : at + client.Random.NextSigned(spread);
            var path = new MovingEffect(_place.X + 20 * _place.Direction, _place.Y, Aim(target.X), Aim(target.Y), speed: isLast ? 9 : client.Random.Range(9, 12));
            _shots[i] = new Shot(path, isLast ? _lastFlight : _flight, isLast ? _lastBurst : _burst);
        }
    }

    public override void Paint(DrawContext g)
    {
        foreach (var shot in _shots)
        {
            if (shot.State == ShotState.Flying)
                shot.Path.Paint(g, shot.Flight.Image);
            else if (shot.State == ShotState.Bursting)
                shot.Burst.Draw(g, shot.BurstTick / TicksPerFrame % shot.Burst.FrameCount, shot.Path.X, shot.Path.Y, _place.Transform, Anchor.Center);
        }
    }

    protected override void Update()
    {
        // Each shot that still waits, flies or bursts turns this back to false.
        IsFinished = true;
        for (int i = 0; i < Count; i++)
        {
            var shot = _shots[i];
            // With 3000 ms the turns are 200 ms apart: shot 0 is due at 0 and shot 14 at 2800.
            // Elapsed moves only with every fifth tick, so shots may leave together; below 15 ms
            // the division gives 0 and all are due at once.
            if (shot.State == ShotState.Waiting && Elapsed >= i * (DurationMs / Count))
                Fire(shot, isLast: i == Count - 1);
            shot.Advance();
            IsFinished &= shot.State == ShotState.Over;
        }
    }

    private void Fire(Shot shot, bool isLast)
    {
        shot.State = ShotState.Flying;
        // The flash joins the end of the list that SkillEffects is walking backwards, so it first
        // advances in the next tick.
        Client.World.SkillEffects.Add(new SkillFlash(Client, _muzzle, EffectLayer.Middle, _place.X, _place.Y - 3, Anchor.VCenter, isMirrored: _place.Direction == -1));
        Client.Sounds.PlayEffectSound(isLast ? LastShotSound : ShotSound);
    }

    private enum ShotState
    {
        Waiting,
        Flying,
        Bursting,
        Over,
    }

    private sealed class Shot(MovingEffect path, SkillStrip flight, SkillStrip burst)
    {
        public MovingEffect Path { get; } = path;
        public SkillStrip Flight { get; } = flight;
        public SkillStrip Burst { get; } = burst;
        public ShotState State { get; set; }
        public int BurstTick { get; private set; }

        public void Advance()
        {
            // Checked before the flight, so the tick of arrival doesn't count: the burst is first
            // painted with BurstTick 0, and three frames last 12 ticks.
            if (State == ShotState.Bursting && ++BurstTick >= TicksPerFrame * Burst.FrameCount)
                State = ShotState.Over;
            if (State != ShotState.Flying)
                return;
            Path.Advance();
            if (Path.HasArrived)
                State = ShotState.Bursting;
        }
    }
}
