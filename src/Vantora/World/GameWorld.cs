using Vantora.Core;

namespace Vantora.World;

/// <summary>
/// The map that the player is on, and everybody and everything there. A return to the sign-in screen replaces it by a new one.
/// </summary>
internal sealed class GameWorld(GameClient client)
{
    public TileMap Map { get; } = new();
    public Camera Camera { get; } = new(client.Canvas);
    public WorldLocks Locks { get; } = new();

    /// <summary>The other characters; the player's own is <see cref="GameClient.MyChar"/>.</summary>
    public WorldList<Char> Characters { get; } = new(client.Log);
    public WorldList<Mob> Mobs { get; } = new(client.Log);
    public WorldList<Npc> Npcs { get; } = new(client.Log);
    public WorldList<GroundItem> GroundItems { get; } = new(client.Log);
}
