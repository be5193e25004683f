namespace Vantora.Data;

/// <summary>What the server tells once and the client keeps: items, skills, maps, monsters, body parts, animations.</summary>
internal sealed class GameData
{
}
