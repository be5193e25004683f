using Vantora.Core;
using Vantora.World.Effects;

namespace Vantora.World;

/// <summary>
/// The map that the player is on, and everybody and everything there. A return to the sign-in screen replaces it by a new one.
/// </summary>
internal sealed class GameWorld(GameClient client)
{
    public TileMap Map { get; } = new();
    public Camera Camera { get; } = new(client.Canvas);
    public WorldLocks Locks { get; } = new();
    public WorldEffects Effects { get; } = new(client);
    public DataEffects DataEffects { get; } = new(client);
    public ScreenEffects Screen { get; } = new(client);

    /// <summary>How far below their places the figures and things are drawn; it depends on the landscape.</summary>
    public int GroundOffsetY { get; set; } = 12;

    /// <summary>The other characters; the player's own is <see cref="GameClient.MyChar"/>.</summary>
    public WorldList<Char> Characters { get; } = new(client.Log);
    public WorldList<Mob> Mobs { get; } = new(client.Log);
    public WorldList<Npc> Npcs { get; } = new(client.Log);
    public WorldList<GroundItem> GroundItems { get; } = new(client.Log);

    /// <summary>Another character on the map, or null.</summary>
    public Char? FindChar(int charId)
    {
        foreach (var character in Characters)
        {
            if (character.CharId == charId)
                return character;
        }

        return null;
    }
}
