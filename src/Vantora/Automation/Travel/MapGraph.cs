namespace Vantora.Automation.Travel;

/// <summary>Maps and the ways between them. The order in which the ways of a map were added decides between equally short roads.</summary>
internal sealed class MapGraph
{
    private readonly Dictionary<int, List<MapLink>> _links = [];

    /// <summary>Three maps in a row that a road only takes if there is no other one.</summary>
    public Func<int, int, int, bool> IsDetour { get; init; } = static (_, _, _) => false;

    public void Add(int from, MapLink link)
    {
        if (!_links.TryGetValue(from, out var links))
            _links[from] = links = [];
        links.Add(link);
    }

    public IReadOnlyList<MapLink> LinksOf(int map) => _links.TryGetValue(map, out var links) ? links : [];

    /// <summary>The shortest road, without its start; null when there is none. It is empty for somebody who is there already.</summary>
    public List<MapLink>? FindRoad(int from, int to) => FindRoad(from, to, takesDetours: false) ?? FindRoad(from, to, takesDetours: true);

    private List<MapLink>? FindRoad(int from, int to, bool takesDetours)
    {
        var reachedBy = new Dictionary<int, (int From, MapLink? Link)> { [from] = (from, null) };
        var next = new Queue<int>([from]);
        while (next.TryDequeue(out int map))
        {
            if (map == to)
                return Retrace(reachedBy, to);
            int before = reachedBy[map].From;
            foreach (var link in LinksOf(map))
            {
                if ((takesDetours || !IsDetour(before, map, link.To)) && reachedBy.TryAdd(link.To, (map, link)))
                    next.Enqueue(link.To);
            }
        }

        return null;
    }

    private static List<MapLink> Retrace(Dictionary<int, (int From, MapLink? Link)> reachedBy, int to)
    {
        var road = new List<MapLink>();
        while (reachedBy[to] is { Link: { } link, From: var from })
        {
            road.Add(link);
            to = from;
        }

        road.Reverse();
        return road;
    }
}
