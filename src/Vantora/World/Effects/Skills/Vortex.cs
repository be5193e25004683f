/*
 * Runs through its phases in a fixed order, one step per tick: the victims circle inwards, a ball
 * appears and falls, it crashes, the ground trembles, and then it glows until the duration has
 * passed. Paint reads the frame tables by index, so every change of phase must leave the indexes
 * within their tables. Rings and rays are flashes of their own, handed to the map's SkillEffects.
 * The victims are let go only in Release, which SkillEffects calls however the effect ends.
 */
using Vantora.Client;
using Vantora.Core;
using Vantora.Data;
using Vantora.Draw;
using Vantora.World.Characters.Casting;

namespace Vantora.World.Effects.Skills;

/// <summary>
/// A vortex that whirls its victims round and swallows them; then it crashes to the ground and holds them until its time is over.
/// </summary>
internal sealed class Vortex : SkillEffect
{
    private const int Opening = 14, FirstRadius = 90;
    private const int HoverHeight = 25;
    private const int OpeningSound = 35, ThunderSound = 36;

    private static readonly int[] GroundOpens = [0, 0, 0, 1, 1, 1, 2, 2, 2];
    private static readonly int[] GroundTrembles = [2, 2, 1, 1, 0, 0, 3, 3, 3, 0, 0, 0, 4, 4, 4, 0, 0];
    private static readonly int[] GroundGlows = [.. Still(17), 3, 3, 3, 0, 0, 0, 4, 4, 4, .. Still(19), 3, 3, 0, 0, 4, 4];
    private static readonly int[] BallAppears = [1, 1, 0, 0, 0, 0, 1, 1, 1, 1, 0, 0, 0, 1, 1, 1, 0, 0, 1, 1, 1, 2];
    private static readonly int[] BallCrashes = [3, 3, 3, 3, 3, 4, 4, 4, 5, 5, 5];

    private readonly IReadOnlyList<IVortexVictim> _victims;
    private readonly SkillStrip _ground, _ball, _ring, _rays;
    private readonly int _x, _groundY, _variant;
    private int _radius = FirstRadius;
    private int _angle = 25, _angleStep = 1;
    private int _fall = 1, _fallSpeed = 1;
    private int _frame, _ballFrame;
    private int[] _frames = GroundOpens, _ballFrames = BallAppears;
    private Phase _phase = Phase.Whirling;

    /// <param name="client">Whose map it is on.</param>
    /// <param name="target">Where it opens.</param>
    /// <param name="level">Of the skill.</param>
    /// <param name="durationMs">How long it holds its victims.</param>
    /// <param name="variant">0 to 2: how the ground looks.</param>
    /// <param name="victims">Whom it takes.</param>
    public Vortex(GameClient client, SkillTarget target, int level, int durationMs, int variant, IReadOnlyList<IVortexVictim> victims)
        : base(client, EffectLayer.Front, durationMs)
    {
        SkillStrip Part(int part) => new(client, SkillTemplate.Vortex, level, part);
        // Variants 0 to 2 use parts 4 to 6; any other number falls back to part 0.
        _ground = Part(variant is >= 0 and <= 2 ? variant + 4 : 0);
        (_ball, _ring, _rays) = (Part(3), Part(7), Part(2));
        (_victims, _variant) = (victims, variant);
        (_x, _groundY) = (target.X, target.Y + 12);
        // Flash reads _x, and _ring and _groundY are passed to it, so the fields must be set
        // before this.
        Flash(_ring, EffectLayer.Front, _groundY, Anchor.BottomCenter);
        client.Sounds.PlayEffectSound(OpeningSound);
    }

    private enum Phase
    {
        Whirling,
        Falling,
        Crashing,
        Trembling,
        Holding,
    }

    /// <summary>How high above the ground the centre of the vortex is.</summary>
    private int Height => (_ball.Height > 0 ? _ball.Height + 50 : 90) - Base;
    /// <summary>
    /// How far below the top edge of the ground picture the ball's lower edge comes to rest.
    /// </summary>
    private int Base => _variant switch { 1 => 21, 2 => 31, _ => 19 };
    private int CentreY => _groundY - Height;

    public override void Paint(DrawContext g)
    {
        _ground.Draw(g, _frames[_frame], _x, _groundY, Transform.None, Anchor.BottomCenter);
        if (_phase is not (Phase.Falling or Phase.Crashing))
            return;
        int frame = _ballFrames[_ballFrame];
        if (frame > 1)
            _ball.Draw(g, frame, _x, CentreY + _fall + HoverHeight, Transform.None, Anchor.BottomCenter);
        else
            _ball.Draw(g, frame, _x, CentreY + _fall, Transform.None, Anchor.Center);
    }

    /// <summary>
    /// This also runs when the effect is refused, cleared or fails, so victims may be let go that
    /// were never held or swallowed.
    /// </summary>
    public override void Release()
    {
        foreach (var victim in _victims)
            victim.LetGo();
    }

    protected override void Update()
    {
        switch (_phase)
        {
            case Phase.Whirling:
                Whirl();
                break;
            case Phase.Falling:
                Fall();
                break;
            // The guard itself counts the frames. Once the index reaches the table's length the
            // phase changes in the same tick, so Paint doesn't read past the end.
            case Phase.Crashing when ++_ballFrame >= _ballFrames.Length:
                Enter(Phase.Trembling, GroundTrembles);
                break;
            case Phase.Trembling:
                if (++_frame == 3)
                    Client.Sounds.PlayEffectSound(ThunderSound);
                if (_frame >= _frames.Length)
                    Enter(Phase.Holding, GroundGlows);
                break;
            case Phase.Holding:
                _frame = (_frame + 1) % _frames.Length;
                // The time counts from the creation of the vortex, not from this phase, but is
                // looked at only here: a short duration still plays all earlier phases.
                if (!IsTimeOver)
                    break;
                Flash(_ring, EffectLayer.Front, _groundY, Anchor.BottomCenter);
                IsFinished = true;
                break;
        }
    }

    private static IEnumerable<int> Still(int ticks) => Enumerable.Repeat(0, ticks);

    private void Whirl()
    {
        if (Tick == 3)
            Client.Sounds.PlayEffectSound(ThunderSound);
        _frame = Math.Min(_frame + 1, _frames.Length - 1);
        if (Tick == Opening)
            Flash(_rays, EffectLayer.Back, CentreY, Anchor.Center, durationMs: 2945);
        if (Tick <= Opening)
            return;
        // The radius first shrinks in tick 15, to 89, and is 0 in tick 104; tick 105 swallows the
        // victims.
        if (--_radius < 0)
        {
            foreach (var victim in _victims)
                victim.Swallow();
            _phase = Phase.Falling;
            return;
        }

        // The turn per tick grows 3, 5, 7 and so on up to 41 degrees, as 39 still passes the test.
        if (_angleStep <= 39)
            _angleStep += 2;
        _angle = GameMath.NormalizeAngle(_angle - _angleStep);
        for (int i = 0; i < _victims.Count; i++)
        {
            // Four victims are 90 degrees apart. With none the loop doesn't run, so nothing is
            // divided by zero.
            int angle = _angle - i * (360 / _victims.Count);
            // Sine and cosine are scaled by 1024; dividing them before the multiplication would
            // lose the fraction.
            _victims[i].HoldAt(_x + _radius * GameMath.Cos(angle) / 1024, CentreY - _radius * GameMath.Sin(angle) / 1024);
        }
    }

    private void Fall()
    {
        // The ball plays its whole appearance in the air and keeps the last frame while it drops.
        if (_ballFrame + 1 < _ballFrames.Length)
        {
            _ballFrame++;
            return;
        }

        if (Client.Canvas.TickCount % 2 == 0)
            _fallSpeed++;
        _fall += _fallSpeed;
        // Base cancels out against Height here. With a ball 60 high, ground 40 high and Base 19,
        // Height is 91 and the lowest fall is 45, which puts the ball's lower edge 21 above
        // _groundY, 19 below the ground picture's top.
        int lowest = Height + Base - _ground.Height - HoverHeight;
        if (_fall < lowest)
            return;
        (_fall, _ballFrame, _ballFrames, _phase) = (lowest, 0, BallCrashes, Phase.Crashing);
    }

    /// <summary>
    /// Index and table change together, as the old index could lie outside the new table.
    /// </summary>
    private void Enter(Phase phase, int[] frames) => (_phase, _frame, _frames) = (phase, 0, frames);

    private void Flash(SkillStrip strip, EffectLayer layer, int y, Anchor anchor, int durationMs = 0) =>
        Client.World.SkillEffects.Add(new SkillFlash(Client, strip, layer, _x, y, anchor, durationMs));
}
