namespace Vantora.World;

/// <summary>The ground of the current map: its tiles, what they do, and its exits.</summary>
internal sealed class TileMap
{
    public const int TileSize = 24;

    public int MapId { get; set; }
    public int WidthInTiles { get; private set; }
    public int HeightInTiles { get; private set; }
    public int PixelWidth => WidthInTiles * TileSize;
    public int PixelHeight => HeightInTiles * TileSize;

    /// <summary>Tile numbers, row by row; 0 is empty.</summary>
    public int[] Tiles { get; private set; } = [];
    public TileType[] TileTypes { get; private set; } = [];

    /// <summary>Takes a grid; its tiles do nothing until they have types.</summary>
    public void SetGrid(int width, int height, int[] tiles)
    {
        if (tiles.Length != width * height)
            throw new ArgumentException($"{tiles.Length} tiles don't fill {width} × {height}.", nameof(tiles));
        (WidthInTiles, HeightInTiles, Tiles) = (width, height, tiles);
        TileTypes = new TileType[tiles.Length];
    }

    public TileType TileTypeAt(int column, int row) =>
        (uint)column < (uint)WidthInTiles && (uint)row < (uint)HeightInTiles ? TileTypes[row * WidthInTiles + column] : TileType.Outside;

    public TileType TileTypeAtPixel(int x, int y) => x < 0 || y < 0 ? TileType.Outside : TileTypeAt(x / TileSize, y / TileSize);

    /// <summary>Whether the tile under a point has all of the given properties; false outside the map.</summary>
    public bool HasTileType(int x, int y, TileType mask) =>
        x >= 0 && y >= 0 && x < PixelWidth && y < PixelHeight && (TileTypeAtPixel(x, y) & mask) == mask;

    public void SetTileType(int x, int y, TileType flags)
    {
        if (x >= 0 && y >= 0 && x < PixelWidth && y < PixelHeight)
            TileTypes[y / TileSize * WidthInTiles + x / TileSize] |= flags;
    }

    public void ClearTileType(int x, int y, TileType flags)
    {
        if (x >= 0 && y >= 0 && x < PixelWidth && y < PixelHeight)
            TileTypes[y / TileSize * WidthInTiles + x / TileSize] &= ~flags;
    }

    /// <summary>The edge of the tile in which a place lies.</summary>
    public static int AlignToTile(int v) => v / TileSize * TileSize;
}
