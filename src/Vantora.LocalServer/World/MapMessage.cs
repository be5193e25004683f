using Vantora.Core;
using Vantora.LocalServer.Data;
using Vantora.Net;

namespace Vantora.LocalServer.World;

/// <summary>A map as it is told to somebody who enters it.</summary>
internal static class MapMessage
{
    public static void Write(DataWriter message, Hero hero, Zone zone, MapEntryKind arrival)
    {
        var map = zone.Map;
        message.WriteByte(map.Id);
        message.WriteByte(map.Race);
        message.WriteByte(map.TileSet);
        message.WriteByte(map.Background);
        message.WriteByte(0);
        message.WriteUTF(map.Name);
        message.WriteByte(zone.Number);

        message.WriteShort(hero.X);
        message.WriteShort(hero.Y);
        WriteExits(message, zone, GameWorld.HomeOf(hero));

        message.WriteByte(zone.Mobs.Count);
        foreach (var mob in zone.Mobs)
            mob.Write(message);
        message.WriteByte(0);
        message.WriteByte(map.Npcs.Length);
        foreach (var place in map.Npcs)
        {
            int x = place.Column * Terrain.TileSize;
            message.WriteByte(1);
            message.WriteShort(x);
            // Clients draw heroes a little below the edge of the ground, but people where they are told, 3 lower except for the tree.
            message.WriteShort(zone.Terrain.GroundAt(x) + map.GroundOffset - (place.Npc == Npcs.BeanTree ? 0 : 3));
            message.WriteByte(place.Npc);
            message.WriteShort(-1);
        }

        message.WriteByte(zone.Items.Count);
        foreach (var item in zone.Items.Values)
            item.Write(message);

        message.WriteShort(map.Decorations.Length);
        foreach (var (thing, column) in map.Decorations)
        {
            message.WriteShort(thing);
            message.WriteShort(column);
            message.WriteShort(zone.Terrain.GroundAt(column * Terrain.TileSize) / Terrain.TileSize);
        }

        message.WriteShort(map.Weather.Length);
        foreach (int weather in map.Weather)
        {
            message.WriteUTF(ServerWords.Weather);
            message.WriteUTF(weather.ToString(System.Globalization.CultureInfo.InvariantCulture));
        }

        message.WriteByte(map.Variant);
        message.WriteByte((int)arrival);
        message.WriteByte(0);   // no mirrored scenery
    }

    private static void WriteExits(DataWriter message, Zone zone, int home)
    {
        const int PersonHeight = 48, EdgeHeight = 72;
        var exits = zone.Map.Exits;
        message.WriteByte(exits.Length + (zone.Map.IsTower ? 0 : exits.Count(e => e.Kind == ExitKind.Edge)));
        foreach (var exit in exits)
        {
            bool isEdge = exit.Kind == ExitKind.Edge;
            int x = Passages.ExitX(zone.Terrain, exit), ground = zone.Terrain.GroundAt(x), reach = isEdge ? 24 : 30;
            int top = ground - (isEdge ? EdgeHeight : PersonHeight);
            Write(zone.Map.IsTower ? 0 : top, ground, Maps.Find(exit.To == Maps.Home ? home : exit.To)!.Name);
            if (isEdge && !zone.Map.IsTower)
                Write(0, top, "");   // for those who fly; the name stands at the ground

            void Write(int top, int bottom, string name)
            {
                message.WriteShort(Math.Max(0, x - reach));
                message.WriteShort(top);
                message.WriteShort(Math.Min(zone.Terrain.PixelWidth, x + reach));
                message.WriteShort(bottom);
                message.WriteBoolean(!isEdge);
                message.WriteBoolean(exit.Kind == ExitKind.Gate);
                message.WriteUTF(name);
            }
        }
    }
}
