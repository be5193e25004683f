using Vantora.Core;
using Vantora.LocalServer.Pictures;

namespace Vantora.LocalServer.Data;

/// <summary>Which tiles carry, stop or wet whoever meets them. All tile sets have the same tiles under the same numbers.</summary>
internal sealed class TileFlags(ContentFolder content)
{
    private const int TileSetCount = 16;

    private readonly TileEntry[] _table = content.Table("tiles.json", ContentJson.Default.TileEntryArray) ?? [];

    public void Write(DataWriter message)
    {
        message.WriteByte(TileSetCount);
        for (int set = 0; set < TileSetCount; set++)
        {
            message.WriteByte(_table.Length);
            foreach (var (flags, tiles) in _table)
            {
                message.WriteInt(flags);
                message.WriteByte(tiles.Length);
                foreach (int tile in tiles)
                    message.WriteByte(tile);
            }
        }
    }

    internal sealed record TileEntry(int Flags, int[] Tiles);
}
