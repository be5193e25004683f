using Vantora.LocalServer.Data;
using Vantora.LocalServer.World;
using Vantora.Platform;

namespace Vantora.Tests.World;

/// <summary>What one player does, and what his neighbour sees of it.</summary>
public sealed class SeenByOthersTests
{
    /// <summary>Nobody sees more than so many ticks into the past, nor somebody so far from where he was then.</summary>
    private const int Delay = 20, Reach = 16;

    private enum Looks
    {
        Stands,
        Runs,
        Flies,
        Falls,
        Strikes,
    }

    [Fact]
    public void A_runner_is_seen_as_he_is_and_his_run_as_it_was()
    {
        using var two = new SideBySide();
        Assert.Equal(Describe(two.Actor.Me), Describe(two.Seen!));
        Compare(two, () =>
        {
            Press(two, Key.Right, 80);
            Wait(two, 20);
            Press(two, Key.Left, 60);
        });
    }

    /// <summary>Whatever he was doing ends while he lies there, and he would like to walk on.</summary>
    [Theory]
    [InlineData("a special skill")]
    [InlineData("a charge")]
    [InlineData("blind")]
    [InlineData("leaving")]
    public void Whoever_falls_lies_where_others_see_him_and_get_up(string deed)
    {
        using var two = new SideBySide();
        var (client, me) = (two.Actor.Client, two.Actor.Me);
        client.Settings.AutoRevive.IsOn = false;
        two.GoTo(Maps.LotusField, 12);
        if (deed == "a special skill")
            two.Learn(24);
        else if (deed == "a charge")
            me.Charge.Start(inPlace: false);
        else if (deed == "blind")
            me.States.Blind(seconds: 1);
        else
            client.World.Locks.Leave();
        Wait(two, 20);
        Assert.True(me.IsBusy || client.World.Locks.InputLocked);
        two.StrikeDown();
        Wait(two, 100);
        Press(two, Key.Right, 50);
        me.Motion.WalkTo(me.X + 200, me.Y);
        Wait(two, 100);
        Assert.True(me.IsDead && two.Seen!.IsDead);
        Assert.InRange(two.Seen.X, me.X - 3, me.X + 3);
        two.OnServer(world => world.Combat.Heal(two.Hero));
        two.Await(() => !me.IsDead && !two.Seen.IsDead);
    }

    [Fact]
    public void A_flight_is_seen_as_it_was()
    {
        using var two = new SideBySide();
        Compare(two, () =>
        {
            Press(two, Key.Up, 30);
            Press(two, Key.Right, 70);
            Wait(two, 60);
        });
    }

    /// <summary>Each people gathers its strength in another way.</summary>
    [Theory]
    [InlineData(0, 10)]
    [InlineData(1, 11)]
    [InlineData(2, 14)]
    public void A_charged_blow_is_seen_as_it_was(int race, int skill)
    {
        using var two = new SideBySide(race);
        two.GoTo(Maps.LotusField, 12);
        two.Learn(skill);
        Wait(two, 50);
        Compare(two, () =>
        {
            var me = two.Actor.Me;
            me.Focus.Set(two.Actor.Client.World.Mobs[0]);
            two.Actor.Client.WorldScreen.Fight.Use(me.Skills.Find(skill));
            Wait(two, 200);
        });
    }

    [Fact]
    public void Whoever_sits_down_to_breathe_recovers_before_everybody_s_eyes()
    {
        const int Meditation = 8;
        using var two = new SideBySide(race: 2);
        two.Learn(Meditation);
        two.OnServer(_ =>
        {
            two.Hero.Hp = 1;
            HeroMessages.SendRefreshed(two.Hero);
        });
        two.Await(() => two.Actor.Me.Vitals.Hp == 1 && two.Seen!.Vitals.Hp == 1);
        two.Actor.Client.WorldScreen.Fight.Use(two.Actor.Me.Skills.Find(Meditation));
        two.Await(() => two.Hero.Hp > two.Hero.MaxHp / 10);
        Wait(two, 5);
        Assert.Equal(two.Hero.Hp, two.Seen!.Vitals.Hp);
        Assert.InRange(two.Actor.Me.Vitals.Hp, two.Hero.Hp, two.Hero.Hp + 1);
        Assert.True(two.Seen.Recovery.IsOn);
        Press(two, Key.Right, 20);
        Assert.False(two.Seen.Recovery.IsOn);
    }

    private static (string, int, int, int, int, double, double, int) Describe(Char who) =>
        (who.Name, who.Race, who.Look.HeadId, who.Look.BodyId, who.Look.LegId, who.Vitals.Hp, who.Vitals.MaxHp, who.LevelIndex);

    /// <summary>Every picture that the watcher sees is one of the last that the actor saw of himself, and they come in the same order.</summary>
    private static void Compare(SideBySide two, Action act)
    {
        var own = new List<Picture>();
        int shown = 0;
        var late = new List<string>();
        two.OnTick = () =>
        {
            own.Add(Picture.Of(two.Actor.Me));
            var seen = Picture.Of(two.Seen!);
            int from = Math.Max(shown, own.Count - Delay);
            int found = own.FindIndex(from, seen.IsLike);
            if (found < 0)
                late.Add($"{own.Count}: {seen} after {own[from]} to {own[^1]}");
            else
                shown = found;
        };
        Wait(two, 1);
        act();
        two.OnTick = null;
        Assert.True(late.Count == 0, $"{late.Count} of {own.Count}:\n{string.Join("\n", late)}");
    }

    private static void Press(SideBySide two, Key key, int ticks)
    {
        two.Actor.Hold(key);
        Wait(two, ticks);
        two.Actor.LetGo(key);
    }

    private static void Wait(SideBySide two, int ticks)
    {
        for (int i = 0; i < ticks; i++)
            two.Tick();
    }

    private readonly record struct Picture(int X, int Y, Looks Looks, int Pose)
    {
        public static Picture Of(Char character) => new(character.X, character.Y, character.ShownPose switch
        {
            0 or 1 => Looks.Stands,
            >= 2 and <= 6 => Looks.Runs,
            Vantora.World.Characters.Looks.Pose.Rising or Vantora.World.Characters.Looks.Pose.LevelFlight => Looks.Flies,
            Vantora.World.Characters.Looks.Pose.Falling => Looks.Falls,
            _ => Looks.Strikes,
        }, character.ShownPose);

        public bool IsLike(Picture other) =>
            Math.Abs(X - other.X) <= Reach && Math.Abs(Y - other.Y) <= Reach && Looks == other.Looks && (Looks != Looks.Strikes || Pose == other.Pose);
    }
}
