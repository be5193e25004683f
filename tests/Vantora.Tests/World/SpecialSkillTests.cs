using Vantora.Client;
using Vantora.Draw;
using Vantora.World.Characters.Casting;
using Vantora.World.Effects;
using Vantora.World.Effects.Skills;
using Vantora.World.Mobs;

namespace Vantora.Tests.World;

/// <summary>The pictures of the three special skills, and what a vortex does to those whom it catches.</summary>
public sealed class SpecialSkillTests : IDisposable
{
    private const int Beam = 24, Volley = 25, Vortex = 26;

    private readonly SmallWorld _world = SmallWorld.Field(columns: 40, ground: 4);

    private readonly Mob _mob;
    private readonly Char _caster;

    public SpecialSkillTests()
    {
        _world.PlaceMe(20, 4);
        _mob = _world.AddMob(SmallWorld.MiddleOf(22), SmallWorld.TopOf(4));
        _caster = _world.AddOther(5, 4);
    }

    private SkillEffects Effects => _world.Client.World.SkillEffects;

    public void Dispose() => _world.Dispose();

    [Theory]
    [InlineData(Beam, 1)]
    [InlineData(Volley, 1)]
    [InlineData(Volley, -1)]
    [InlineData(Vortex, 1)]
    public void Each_skill_plays_and_leaves_nothing_behind(int skill, int direction)
    {
        _caster.X = SmallWorld.MiddleOf(direction == 1 ? 5 : 35);
        _caster.SpecialSkill.Start(skill, isInAir: false, kind: 1, direction, level: 1, chargeMs: 400);
        _world.Tick(10);
        Assert.True(IsDrawn());
        Fire(skill);
        _world.Tick(20);
        Assert.True(IsDrawn());
        Assert.True(_world.Tick(600, () => !IsDrawn()));
        Assert.False(_world.Me.States.IsInVortex);
        Assert.DoesNotContain(_world.Log, line => line.Contains("Updating", StringComparison.Ordinal));
    }

    /// <summary>Carried round or swallowed already: whoever was caught is free when the vortex ends, however it ends.</summary>
    [Theory]
    [InlineData(40)]
    [InlineData(130)]
    public void A_vortex_that_is_removed_lets_everybody_go(int ticks)
    {
        Fire(Vortex);
        _world.Tick(ticks);
        Assert.True(_world.Me.States.IsInVortex);
        Assert.Equal(ticks > 110, _world.Me.States.IsSwallowed);
        int x = _mob.X;

        Effects.Clear();
        Assert.False(_world.Me.States.IsInVortex || _world.Me.States.IsSwallowed);
        _mob.Strike(_world.Me, 10, 0);
        Assert.True(_world.Tick(30, () => _world.Me.Vitals.Hp == 90));
        Assert.InRange(_mob.X, x - 15, x + 15);
        Assert.True(IsSeen(_mob));
    }

    [Fact]
    public void An_effect_that_fails_ends_and_releases_and_the_others_are_seen()
    {
        Fire(Vortex);
        _world.Tick(30);
        var effect = new Failing(_world.Client);
        Effects.Add(effect);
        Assert.True(IsDrawn());
        _world.Tick();
        Assert.True(effect.IsReleased);
        _world.Tick();
        Assert.Equal(1, effect.Updates);
    }

    /// <summary>The player looks at the other client: what begins here isn't shown, and holds nobody.</summary>
    [Fact]
    public void A_hidden_client_starts_no_effects()
    {
        _world.Client.App.ShowSecond();
        Fire(Vortex);
        _world.Tick(30);
        Assert.False(_world.Me.States.IsInVortex);
        Assert.False(IsDrawn());
    }

    private void Fire(int skill) => _caster.SpecialSkill.Fire(new SpecialRelease(
        skill, new SkillTarget(SkillTargetKind.Point, 0, _mob.X, _mob.Y), DurationMs: 600, Spread: 20, Level: 1, Variant: 0,
        [new(SkillTargetKind.Mob, 0, 0, 0), new(SkillTargetKind.Character, _world.Me.CharId, 0, 0), new(SkillTargetKind.Character, 99, 0, 0)]));

    private bool IsDrawn() => _world.CountQuads(g =>
    {
        Effects.Paint(g, EffectLayer.Back);
        Effects.Paint(g, EffectLayer.Middle);
        Effects.Paint(g, EffectLayer.Front);
    }) > 0;

    private bool IsSeen(Mob mob)
    {
        (_world.Client.World.Camera.X, _world.Client.World.Camera.Y) = (mob.X - 100, 0);
        return _world.CountQuads(mob.Paint) > 0;
    }

    private sealed class Failing(GameClient client) : SkillEffect(client, EffectLayer.Front)
    {
        public int Updates { get; private set; }
        public bool IsReleased { get; private set; }

        public override void Paint(DrawContext g) => throw new InvalidOperationException("No picture");

        public override void Release() => IsReleased = true;

        protected override void Update()
        {
            Updates++;
            throw new InvalidOperationException("No picture");
        }
    }
}
