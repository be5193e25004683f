using Vantora.Client;

namespace Vantora.World.Characters.Looks;

/// <summary>Where a name is written.</summary>
/// <param name="X">Its middle.</param>
/// <param name="Y">Its upper edge.</param>
/// <param name="Width">From the first letter to the last.</param>
internal readonly record struct NameBox(int X, int Y, int Width)
{
    /// <summary>Width of the sign behind the name, if it has one.</summary>
    public int Sign { get; init; }

    public int Left => X - Width / 2;
    public int Right => X + Width / 2 + Sign;
}

/// <summary>Raises names that would cover others, so that each can be read where many stand together. Villagers keep their places.</summary>
internal sealed class NameRows(GameClient client)
{
    private const int RowHeight = 11, MostRows = 3;

    private readonly List<NameBox> _taken = [];

    public void Update()
    {
        var world = client.World;
        _taken.Clear();
        foreach (var npc in world.Npcs)
        {
            if (npc.Caption is { } caption)
                _taken.Add(caption with { Y = caption.Y - world.Background.GroundOffsetY });
        }

        foreach (var character in world.Characters)
        {
            if (character.NamePlate.Name is not { } name)
                continue;
            int height = 0;
            while (height < MostRows * RowHeight && IsTaken(name with { Y = name.Y - height }))
                height += RowHeight;
            _taken.Add(name with { Y = name.Y - height });
            character.NamePlate.RaiseName(height);
        }
    }

    private bool IsTaken(NameBox name)
    {
        foreach (var other in _taken)
        {
            if (name.Left < other.Right && other.Left < name.Right && Math.Abs(name.Y - other.Y) < RowHeight)
                return true;
        }

        return false;
    }
}
