using Vantora.Automation.Actions;
using Vantora.Client;
using Vantora.LocalServer.Data;
using Vantora.LocalServer.World;

namespace Vantora.Tests.Automation;

/// <summary>The characters fight by themselves, and their player presses a skill now and then.</summary>
public sealed class SkillsByHandTests
{
    private static readonly string[] Names = ["TrucXanh", "SenHong"];

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void Whatever_skill_is_used_by_hand_both_fight_on(int race)
    {
        using var play = new Playing(Names[0], race: race);
        play.EnterSecond(Names[1], race);
        GameClient[] clients = [play.Game.App.First, play.Game.App.Second!];
        play.OnServer(world =>
        {
            Equip(world, play.Hero(Names[0]), Maps.LotusField);
            Equip(world, play.Hero(Names[1]), Maps.CloudPalace);
        });
        play.Await(() => clients is [{ World.Map.MapId: Maps.LotusField }, { World.Map.MapId: Maps.CloudPalace }] && !clients.Any(client => client.Canvas.IsLoadingMap));
        play.Game.Machine.IsMinimised = true;   // nobody needs to see it
        clients[0].Automation.Perform(ActionId.ClearMobs);
        clients[1].Automation.Perform(ActionId.ClearBosses);
        foreach (var skill in Skills.Classes[race].Skills)
        {
            foreach (var client in clients)
                Use(play, client, skill.Id);
            play.Pass(12_000);   // some of them take their time
            var (power, life) = Count();
            play.Pass(5_000);
            Assert.True(Count().Power > power, $"After {skill.Name} no monster falls any more.");
            Assert.True(Count().Life < life, $"After {skill.Name} the boss is left alone.");
        }

        (long Power, int Life) Count() => (play.Hero(Names[0]).Record.Power, play.Hero(Names[1]).Zone!.Giant!.Hp);
    }

    private static void Equip(GameWorld world, Hero hero, int map)
    {
        (hero.Record.BaseHp, hero.Record.BaseKi, hero.Record.BaseDamage) = (500_000, 20_000, 60);
        foreach (var skill in Skills.Classes[hero.Race].Skills)
            hero.Record.Skills[skill.Id] = 1;
        world.Combat.Heal(hero);
        HeroMessages.SendSkills(hero);
        HeroMessages.SendStats(hero);
        world.Enter(hero, map, 700);
    }

    /// <summary>Presses its key until the character has a hand free for it.</summary>
    private static void Use(Playing play, GameClient client, int id)
    {
        var skill = client.MyChar.Skills.Find(id)!;
        long before = client.MyChar.Skills.LastUseOf(skill);
        for (int presses = 0; presses < 50 && client.MyChar.Skills.LastUseOf(skill) == before; presses++)
        {
            client.WorldScreen.Fight.Use(skill);
            play.Pass(200);
        }
    }
}
