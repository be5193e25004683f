using Vantora.World.Characters.Casting;
using Vantora.World.Effects.Skills;
using Vantora.World.Mobs;

namespace Vantora.Tests.World;

/// <summary>Skills and blows that skeletons show, with the packaged ones.</summary>
public sealed class SkeletonEffectTests : IDisposable
{
    private const int Cranes = 27;

    private readonly SmallWorld _world = SmallWorld.Field(columns: 40, ground: 4);

    private readonly Mob _mob;
    private readonly Char _caster;

    public SkeletonEffectTests()
    {
        _world.PlaceMe(20, 4);
        _mob = _world.AddMob(SmallWorld.MiddleOf(22), SmallWorld.TopOf(4));
        _caster = _world.AddOther(18, 4);
        _world.Client.World.Camera.PlaceOnMap(_world.Client.World.Map, _world.Me);
    }

    private SkeletonEffects Effects => _world.Client.World.Skeletons;

    public void Dispose() => _world.Dispose();

    [Theory]
    [InlineData(0, "mob_ngusac", "")]
    [InlineData(7, "mob_chemtim", "boss_camap")]
    [InlineData(8, "mob_set", "boss_camap")]
    [InlineData(9, "mob_set", "boss_hovang")]
    [InlineData(16, "mob_truloc", "boss_hovang")]
    [InlineData(17, "mob_bomtim", "boss_phikiem")]
    [InlineData(20, "mob_kiemdam", "boss_phikiem")]
    public void Every_level_has_a_blow_that_plays_once_on_whom_it_hits(int level, string forMobs, string forCharacters)
    {
        Assert.Equal((forMobs, forCharacters), (HitStyles.ForMobs.BlowOf(level), HitStyles.ForCharacters.BlowOf(level)));
        _caster.Stats.HitEffectLevel = level;
        _mob.HitEffect.Start(_caster, 1);
        Assert.True(IsSeenFor(from: 20, to: 31));
        _world.Me.HitEffect.Start(_caster, level, end: 0);
        Assert.False(_world.Me.HitEffect.IsActive && forCharacters.Length > 0);
        Assert.Equal(forCharacters.Length > 0, IsSeenFor(from: 20, to: 31));
    }

    /// <summary>Around the caster and on the target: both stay as long as the skill goes on, and go with it.</summary>
    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 35)]
    public void A_skill_ends_with_its_caster(bool leaves, int ticks)
    {
        _world.Client.Settings.EffectsOnMobs.IsOn = false;   // blows have a time of their own
        _world.Tick(5);
        Cast();
        Assert.True(IsSeenFor(from: 40, to: null));
        if (leaves)
            _world.Client.World.Characters.Remove(_caster);
        else
            _caster.SpecialSkill.Stop();
        Assert.True(IsSeenFor(from: ticks - 1, to: ticks + 1));
    }

    [Fact]
    public void A_hidden_client_and_a_map_that_is_left_show_nothing()
    {
        Cast();
        Effects.Clear();
        Assert.Equal(0, Count());
        _world.Client.App.ShowSecond();
        Cast();
        Assert.Equal(0, Count());
    }

    private void Cast()
    {
        _caster.SpecialSkill.Start(Cranes, isInAir: false, kind: 1, direction: 1, level: 1, chargeMs: 400);
        _caster.SpecialSkill.Fire(new SpecialRelease(
            Cranes, new SkillTarget(SkillTargetKind.Point, 0, _mob.X, _mob.Y), DurationMs: 1000, Spread: 0, Level: 1, Variant: 0, [new(SkillTargetKind.Mob, 0, _mob.X, _mob.Y)]));
    }

    /// <summary>It is seen after so many ticks, and no more after so many.</summary>
    private bool IsSeenFor(int from, int? to)
    {
        int ticks = 0;
        do
        {
            Effects.Update();
            _world.Tick();
            ticks++;
        }
        while (Count() > 0 && ticks < 200 && (to is not null || ticks < from));
        return ticks >= from && (to is null || ticks <= to);
    }

    private int Count() => _world.CountQuads(Effects.Paint);
}
