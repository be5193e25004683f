using Vantora.Client;
using Vantora.World.Characters.Looks;
using Vantora.World.Effects;
using Vantora.World.Effects.Skills;
using Vantora.World.Map;
using Vantora.World.Map.Weather;
using Vantora.World.Mobs;
using Vantora.World.Npcs;

namespace Vantora.World;

/// <summary>
/// The map that the player is on, and everybody and everything there. A return to the sign-in screen replaces it by a new one.
/// </summary>
internal sealed partial class GameWorld(GameClient client)
{
    public TileMap Map { get; } = new();
    public DueTiles DueTiles { get; } = new(client);

    /// <summary>What many painters share. The first map loads it before anything is painted.</summary>
    public WorldPictures Pictures => field ??= new WorldPictures(client);
    public Camera Camera { get; } = new(client.Canvas);
    public MoveRate MoveRate { get; } = new(client);
    public WorldLocks Locks { get; } = new(client);
    public WorldEffects Effects { get; } = new(client);
    public DataEffects DataEffects { get; } = new(client);
    public SkillEffects SkillEffects { get; } = new(client);
    public SkeletonEffects Skeletons { get; } = new(client);
    public ScreenEffects Screen { get; } = new(client);
    public Background Background { get; } = new(client);
    public Weather Weather { get; } = new(client);
    public Tiles Tiles { get; } = new(client);
    public Decorations Decorations { get; } = new(client);
    public Exits Exits { get; } = new(client);
    public SummonEvent Summon { get; } = new(client);
    public SharedSummons SharedSummons { get; } = new(client);
    public InBetween InBetween { get; } = new(client);
    public NameRows Names { get; } = new(client);

    /// <summary>The other characters; the player's own is <see cref="GameClient.MyChar"/>.</summary>
    public WorldList<Char> Characters { get; } = new(client.Log);
    public WorldList<Mob> Mobs { get; } = new(client.Log);
    public WorldList<Npc> Npcs { get; } = new(client.Log);
    public WorldList<GroundItem> GroundItems { get; } = new(client.Log);

    /// <summary>What brings characters from the sky and takes them there.</summary>
    public WorldList<Vehicle> Vehicles { get; } = new(client.Log);

    /// <summary>The names at exits and the like, which can be tapped.</summary>
    public WorldList<MapLabel> Labels { get; } = new(client.Log);
    public BeanTreeNpc? BeanTree { get; set; }

    /// <summary>What is left of the giant, 0 to 50; 0 hides its bar.</summary>
    public int GiantBossLife { get; set; }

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
        Map.Exits.Clear();
        Decorations.Clear();
        Weather.Clear();
        ClearEffects();
        DataEffects.Clear();
    }

    /// <summary>Ends everything short-lived that plays over the map.</summary>
    public void ClearEffects()
    {
        DataEffects.ClearPassing();
        SkillEffects.Clear();
        Skeletons.Clear();
        Effects.Clear();
    }

    /// <summary>Whether somebody or something is still here, and a monster still alive.</summary>
    public bool Holds(IWorldObject? thing) => thing switch
    {
        Mob mob => mob.IsAlive && Mobs.Contains(mob),
        Npc npc => Npcs.Contains(npc),
        Char character => Characters.Contains(character),
        GroundItem item => GroundItems.Contains(item),
        _ => false,
    };

    /// <summary>Puts a thing on the ground; the server may name the same one twice.</summary>
    public void AddItem(GroundItem item)
    {
        if (FindItem(item.ItemMapId) is null)
            GroundItems.Add(item);
    }

    /// <summary>The thing that lies there under a number. One that still flies to its finder has no number any more: the next may have it.</summary>
    public GroundItem? FindItem(int itemMapId)
    {
        foreach (var item in GroundItems)
        {
            if (item.ItemMapId == itemMapId && !item.IsTaken)
                return item;
        }

        return null;
    }

    /// <summary>A thing on the ground is gone; nobody can choose it any more.</summary>
    public void RemoveItem(GroundItem item)
    {
        GroundItems.Remove(item);
        if (client.MyChar.Focus.Target == item)
            client.MyChar.Focus.Target = null;
    }

    /// <summary>A character has no monster of its own any more.</summary>
    public void RemovePet(int ownerId)
    {
        for (int i = Mobs.Count - 1; i >= 0; i--)
        {
            if (Mobs[i] is { IsPet: true } pet && pet.MobId == ownerId)
                Mobs.Remove(pet);
        }

        if (FindAnyone(ownerId) is { } owner)
            owner.PetMob.Mob = null;
    }

    /// <summary>The villager of a kind, or null.</summary>
    public Npc? FindNpc(int templateId)
    {
        foreach (var npc in Npcs)
        {
            if (npc.TemplateId == templateId)
                return npc;
        }

        return null;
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
