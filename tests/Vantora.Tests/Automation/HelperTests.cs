using Vantora.LocalServer.Data;
using Vantora.LocalServer.World;
using Vantora.Net;
using Vantora.Platform;
using Vantora.Tests.World;
using Vantora.World.Characters;

namespace Vantora.Tests.Automation;

/// <summary>What goes on by itself, on the local server.</summary>
public sealed class HelperTests : IDisposable
{
    private readonly Playing _play = new();

    public void Dispose() => _play.Dispose();

    [Fact]
    public void He_strikes_whom_the_player_has_chosen_and_gets_up_again_when_beaten()
    {
        var (me, client) = (_play.Me, _play.Client);
        _play.GoTo(Maps.LotusField, 24);
        client.Settings.AutoKill.IsOn = true;
        _play.Frames(100);
        Assert.All(client.World.Mobs, mob => Assert.Equal(mob.MaxHp, mob.Hp));

        var chosen = client.World.Mobs.First(mob => mob.TemplateId == 1);
        me.Motion.TeleportTo(chosen.X - 20, chosen.Y);
        me.Focus.Set(chosen);
        _play.Await(() => !chosen.IsAlive);

        int gems = client.Player.Purse.TotalGems;
        _play.OnServer(world => world.Combat.Hurt(_play.Hero(me.Name), 1_000_000));
        _play.Await(() => me.Status == CharStatus.DieMe);
        _play.Await(() => !me.IsDead);
        _play.Await(() => client.Player.Purse.TotalGems == gems - 1);
    }

    [Fact]
    public void A_value_is_raised_until_the_potential_is_spent()
    {
        var (client, raiser) = (_play.Client, _play.Client.Automation.Stats);
        _play.OnServer(_ =>
        {
            _play.Hero("TrucXanh").Record.Potential = 250_000;
            HeroMessages.SendStats(_play.Hero("TrucXanh"));
        });
        _play.Await(() => client.MyChar.Potential == 250_000);
        raiser.Ask(StatOwner.Self, Stat.Hp);
        _play.Game.Write("50000");
        _play.Press(Key.Enter);
        _play.Await(() => raiser.IsOn);
        _play.Await(() => !raiser.IsOn);
        Assert.Equal((2200, 31_000), (client.MyChar.Stats.HpBase, client.MyChar.Potential));
    }
}
