using Vantora.Client;
using Vantora.Net;
using Vantora.World.Map;

namespace Vantora.Automation.Travel;

/// <summary>Maps by the names that the server gives them, at exits and in the list of a capsule.</summary>
internal sealed class Destinations(GameClient client)
{
    /// <summary>Behind it lies a second map of the same name, by its last exit.</summary>
    private const int SameNamed = 123;

    private string[] Names => client.Data.MapNames;

    public bool IsKnown(int map) => (uint)map < (uint)Names.Length && Names[map].Length > 0;

    /// <summary>The map that an entry of the server's list means, or null.</summary>
    public int? Find(string entry)
    {
        int race = client.MyChar.Race;
        if (entry == ServerWords.Home)
            return Roads.FirstHome + race;
        if (entry == ServerWords.Stage)
            return Roads.FirstStage + race;
        if (entry.StartsWith(ServerWords.Back, StringComparison.Ordinal))
        {
            entry = entry[ServerWords.Back.Length..];
            int left = client.Player.Travel.LeftMap;
            if (IsKnown(left) && Names[left] == entry)
                return left;
        }

        return Array.IndexOf(Names, entry) is >= 0 and var map ? map : null;
    }

    /// <summary>The map that people call so, or null. Of several with one name it is the last.</summary>
    public int? FindByName(string name)
    {
        name = name.Trim();
        return name.Length > 0 && Array.FindLastIndex(Names, known => known.Trim().Equals(name, StringComparison.OrdinalIgnoreCase)) is >= 0 and var map ? map : null;
    }

    /// <summary>The exit of this map that leads to another one, or null.</summary>
    public Exit? FindExit(int to, int? goal)
    {
        var exits = client.World.Map.Exits;
        if (client.World.Map.MapId == SameNamed && goal == SameNamed + 1 && exits.Count > 0)
            return exits[^1];
        return !IsKnown(to) ? null : exits.Find(exit => exit.Name.Trim().Equals(Names[to].Trim(), StringComparison.OrdinalIgnoreCase));
    }
}
