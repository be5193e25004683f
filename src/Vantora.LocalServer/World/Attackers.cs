namespace Vantora.LocalServer.World;

/// <summary>All who have struck a boss in its present life: friends beat it together.</summary>
internal sealed class Attackers
{
    /// <summary>By number, as whoever loses his line comes back as another object.</summary>
    private readonly HashSet<int> _heroes = [];

    public void Add(Hero hero) => _heroes.Add(hero.Id);

    /// <summary>Those of them who see it fall, on their feet or not. It begins its next life without enemies.</summary>
    public Hero[] TakeWinners(Zone zone)
    {
        Hero[] winners = [.. zone.Heroes.Where(hero => _heroes.Contains(hero.Id))];
        _heroes.Clear();
        return winners;
    }
}
