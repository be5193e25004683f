using System.Globalization;
using Vantora.LocalServer.Data;
using Vantora.Net;

namespace Vantora.LocalServer.World;

/// <summary>
/// The grid of a map, made from its ground and platforms. All tile sets have the same tiles under the same numbers,
/// so one table says which of them carry, stop or wet whoever meets them.
/// </summary>
internal sealed class Terrain
{
    public const int TileSize = 24;
    private const int TileSetCount = 16;
    private const int WaterDepth = 4;

    private const int Ground = 0x2, WallToRight = 0x4, WallToLeft = 0x8, WaterSurface = 0x40, Ceiling = 0x2000;

    private static readonly (int Flags, int[] Tiles)[] Flags =
    [
        (Ground, [.. Range(1, 5), .. Range(23, 35)]),
        (WallToRight | WallToLeft, [.. Range(1, 22)]),
        (Ceiling, [.. Range(6, 22)]),
        (WaterSurface, [44]),
    ];

    private readonly byte[] _tiles;
    private readonly int[] _surface;

    public Terrain(MapDefinition map)
    {
        var runs = map.Ground.Split(' ').Select(run => (IsWater: run.Contains('~'), Numbers: run.Split(':', '~').Select(n => int.Parse(n, CultureInfo.InvariantCulture)).ToArray())).ToArray();
        _surface = [.. runs.SelectMany(r => Enumerable.Repeat(r.Numbers[1] + (r.IsWater ? WaterDepth : 0), r.Numbers[0]))];
        bool[] isWater = [.. runs.SelectMany(r => Enumerable.Repeat(r.IsWater, r.Numbers[0]))];
        Width = _surface.Length;
        Height = map.Rows;
        _tiles = new byte[Width * Height];
        for (int column = 0; column < Width; column++)
        {
            for (int row = _surface[column]; row < Height; row++)
                this[column, row] = Earth(column, row);
            if (isWater[column])
            {
                for (int depth = 0; depth < WaterDepth; depth++)
                    this[column, _surface[column] - WaterDepth + depth] = (byte)Math.Min(44 + depth, 46);
            }
            else if (column % 5 == 2 && _surface[column] > 0)
            {
                this[column, _surface[column] - 1] = (byte)(38 + column / 5 % 4);   // tufts, flowers, pebbles and reeds
            }
        }
        foreach (var platform in map.Platforms)
        {
            for (int i = 0; i < platform.Length; i++)
                this[platform.Column + i, platform.Row] = (byte)((int)platform.Kind + (i == 0 ? 0 : i == platform.Length - 1 ? 2 : 1));
        }
    }

    public int Width { get; }

    public int Height { get; }

    public int PixelWidth => Width * TileSize;

    private byte this[int column, int row]
    {
        get => _tiles[row * Width + column];
        set => _tiles[row * Width + column] = value;
    }

    /// <summary>Where someone stands in a column: the highest ground, bridges and platforms at that height included.</summary>
    public int GroundAt(int x)
    {
        int column = Math.Clamp(x / TileSize, 0, Width - 1);
        int row = _surface[column];
        while (row > 0 && this[column, row - 1] is >= 27 and <= 29 or 44 or 45 or 46)
            row--;
        return (this[column, row] is 44 or 45 or 46 ? _surface[column] : row) * TileSize;
    }

    public void WriteGrid(DataWriter message)
    {
        message.WriteByte(Width);
        message.WriteByte(Height);
        message.Write(_tiles);
    }

    /// <summary>What the tiles of each set do.</summary>
    public static void WriteFlags(DataWriter message)
    {
        message.WriteByte(TileSetCount);
        for (int set = 0; set < TileSetCount; set++)
        {
            message.WriteByte(Flags.Length);
            foreach (var (flags, tiles) in Flags)
            {
                message.WriteInt(flags);
                message.WriteByte(tiles.Length);
                foreach (int tile in tiles)
                    message.WriteByte(tile);
            }
        }
    }

    // The surface has a cover, the row below it stones, then the ground darkens; open sides get an edge.
    private byte Earth(int column, int row)
    {
        bool openLeft = column > 0 && _surface[column - 1] > row, openRight = column < Width - 1 && _surface[column + 1] > row;
        return (byte)((row - _surface[column]) switch
        {
            0 => Pick(openLeft, openRight, column % 7 == 3 ? 2 : 1, 3, 4, 5),
            1 => Pick(openLeft, openRight, column % 11 == 5 ? 8 : 6 + column % 2, 9, 10, 11),
            2 => Pick(openLeft, openRight, 12 + column % 2, 14, 15, 11),
            _ => Pick(openLeft, openRight, 16 + column % 2, 18, 19, 11),
        });
    }

    private static int Pick(bool openLeft, bool openRight, int middle, int left, int right, int both) =>
        openLeft && openRight ? both : openLeft ? left : openRight ? right : middle;

    private static IEnumerable<int> Range(int first, int last) => Enumerable.Range(first, last - first + 1);
}
