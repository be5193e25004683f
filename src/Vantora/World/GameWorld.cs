using Vantora.Core;
using Vantora.World.Effects;

namespace Vantora.World;

/// <summary>
/// The map that the player is on, and everybody and everything there. A return to the sign-in screen replaces it by a new one.
/// </summary>
internal sealed partial class GameWorld(GameClient client)
{
    public TileMap Map { get; } = new();
    public Camera Camera { get; } = new(client.Canvas);
    public WorldLocks Locks { get; } = new();
    public WorldEffects Effects { get; } = new(client);
    public DataEffects DataEffects { get; } = new(client);
    public ScreenEffects Screen { get; } = new(client);
    public Background Background { get; } = new(client);
    public Weather Weather { get; } = new(client);
    public Tiles Tiles { get; } = new(client);
    public Decorations Decorations { get; } = new(client);
    public Exits Exits { get; } = new(client);
    public SummonEvent Summon { get; } = new(client);

    /// <summary>The other characters; the player's own is <see cref="GameClient.MyChar"/>.</summary>
    public WorldList<Char> Characters { get; } = new(client.Log);
    public WorldList<Mob> Mobs { get; } = new(client.Log);
    public WorldList<Npc> Npcs { get; } = new(client.Log);
    public WorldList<GroundItem> GroundItems { get; } = new(client.Log);

    /// <summary>What brings characters from the sky and takes them there.</summary>
    public WorldList<Vehicle> Vehicles { get; } = new(client.Log);

    /// <summary>The names at exits and the like, which can be tapped.</summary>
    public WorldList<PopupPanel> Labels { get; } = new(client.Log);
    public BeanTreeNpc? BeanTree { get; set; }

    /// <summary>The player leaves the map: everybody and everything on it is forgotten.</summary>
    public void ClearMap()
    {
        Characters.Clear();
        Vehicles.Clear();
        GroundItems.Clear();
        Mobs.Clear();
        Npcs.Clear();
        BeanTree = null;
        Labels.Clear();
        Map.Waypoints.Clear();
        Decorations.Clear();
        Weather.Clear();
        DataEffects.Clear();
        Effects.Clear();
    }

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

    /// <summary>The player's own character or another one on the map, or null.</summary>
    public Char? FindAnyone(int charId) => charId == client.MyChar.CharId ? client.MyChar : FindChar(charId);

    /// <summary>A monster by its place in the map's list or by its id. Whatever else a server names is the boss of the map.</summary>
    public Mob? FindMob(int id)
    {
        if (Mobs.At(id) is { } listed)
            return listed;
        Mob? boss = null;
        foreach (var mob in Mobs)
        {
            if (mob.MobId == id)
                return mob;
            if (mob.IsMapBoss && (boss is null || mob.TemplateId < boss.TemplateId))
                boss = mob;
        }

        return boss;
    }
}
