using Vantora.LocalServer.Data;
using Vantora.LocalServer.World;
using Vantora.Net;

namespace Vantora.Tests.World;

/// <summary>What a player and his friend see is what the server has: their lives, their places, things on the ground.</summary>
public sealed class SameOnAllSidesTests : IDisposable
{
    private const int LeapSkill = 20;

    private readonly SideBySide _two = new();

    public void Dispose() => _two.Dispose();

    /// <summary>Half of the monsters' blows are on their way when he runs from them, and all strike at once.</summary>
    [Fact]
    public void Life_is_the_same_on_all_sides_after_a_fight_and_nobody_falls_in_between()
    {
        _two.GoTo(Maps.StoneValley, 12);
        _two.OnServer(_ =>
        {
            (_two.Hero.Record.BaseHp, _two.Hero.Hp, _two.Hero.ShelteredUntil) = (20_000, 10_000, 0);
            foreach (var mob in _two.Hero.Zone!.Mobs)
                (mob.X, mob.Target) = (_two.Hero.X, _two.Hero);
            HeroMessages.SendStats(_two.Hero);
        });
        _two.OnTick = () => Assert.False(_two.Seen is { IsDead: true });
        Wait(150);
        _two.OnServer(world => world.Enter(_two.Hero, Maps.LotusField, 300));
        _two.GoTo(Maps.LotusField, 12);
        Wait(250);
        Assert.InRange(_two.Hero.Hp, 1, 9_999);
        Assert.Equal((_two.Hero.Hp, _two.Hero.Hp), (_two.Actor.Me.Vitals.Hp, _two.Seen!.Vitals.Hp));
    }

    [Fact]
    public void A_leap_that_meets_nobody_is_reported_all_the_same()
    {
        _two.GoTo(Maps.LotusField, 12);
        var me = _two.Actor.Me;
        _two.OnServer(_ =>
        {
            foreach (var mob in _two.Hero.Zone!.Mobs)
                (mob.Hp, mob.AwakeAt) = (0, long.MaxValue);   // the client still sees them
        });
        _two.Learn(LeapSkill);
        _two.Await(() => !me.Cast.IsInFlight && me.Skills.CooldownLeft(me.Skills.Find(LeapSkill)!) <= 0);   // he may have tried it at once
        int from = me.X;
        me.Focus.Set(_two.Actor.Client.World.Mobs[^1]);
        me.Cast.CastCurrent();
        Wait(200);
        Assert.True(me.X > from + 200, "He didn't leap.");
        Assert.InRange(_two.Hero.X, me.X - 20, me.X + 20);
    }

    [Fact]
    public void Whoever_loads_a_map_learns_what_happened_there_meanwhile()
    {
        _two.GoTo(Maps.LotusField, 12);
        int taken = 0, kept = 0;
        _two.Actor.Client.World.Map.MapId = -1;   // he goes to the map where he is
        _two.OnServer(world =>
        {
            var zone = _two.Hero.Zone!;
            taken = world.Ground.Drop(zone, new(Items.SpiritStone), _two.Hero.X, owner: -1).Id;
            kept = world.Ground.Drop(zone, new(Items.LotusSeed), _two.Hero.X, owner: -1).Id;
            world.Enter(_two.Hero, Maps.LotusField, 300);
        });
        _two.Actor.Client.Requests.SendPickUp(kept);   // he isn't there yet
        _two.Watcher.Client.Requests.SendPickUp(taken);
        _two.Watcher.Client.Requests.SendUseItem(ItemUse.Discard, ItemPlace.Bag, 0);
        _two.Await(() => _two.Actor.IsOn(Maps.LotusField) && _two.Watcher.Client.Player.Bag.Items.Any(static item => item?.Definition?.DefId == Items.SpiritStone));
        Wait(20);
        Assert.Equal([Items.LotusSeed, Items.LotusSeed], _two.Actor.Client.World.GroundItems.Select(static item => item.Definition!.DefId));
        _two.OnServer(_ => Assert.Contains(kept, _two.Hero.Zone!.Items.Keys));
    }

    private void Wait(int ticks)
    {
        for (int i = 0; i < ticks; i++)
            _two.Tick();
    }
}
