using Vantora.Client;
using Vantora.Draw;

namespace Vantora.World.Map;

/// <summary>The pictures of the map's tiles, and how the ones in view are painted.</summary>
internal sealed class Tiles(GameClient client)
{
    private const int Size = TileMap.TileSize;
    private const int MostTiles = 100;

    /// <summary>The sky palace: its ground isn't drawn.</summary>
    private const int UnseenSet = 13;

    /// <summary>What lies farther away stands closer together.</summary>
    private const int FarWay = 22, NearWay = 24;

    private readonly Dictionary<int, TextureImage?[]> _sets = [];
    private TextureImage? _strip;
    private TextureImage?[] _images = [];
    private TextureImage? _waterA, _waterB, _surface, _surface5, _surface8;
    private int _loadedSet = -1;
    private bool _hasWaterLine;

    private TileMap Map => client.World.Map;
    private Camera Camera => client.World.Camera;

    /// <summary>Frame of everything that flows.</summary>
    private int Beat => client.Canvas.TickCount % 8;

    private TextureImage? Surface => Map.TileSetId switch { 5 => _surface5, 8 => _surface8, _ => _surface };

    /// <summary>A few maps have still water without glitter.</summary>
    private bool HasGlitter => Map.MapId is not (54 or 55 or 56 or 57 or 138 or 167);

    /// <summary>Takes the pictures of the map's tile set, if it is another one than before.</summary>
    public void Load()
    {
        _waterA ??= Water("wtf");
        _waterB ??= Water("twtf");
        _surface ??= Water("wts");
        _surface5 ??= Water("wtsN");
        _surface8 ??= Water("wtsN2");
        if (Map.TileSetId == _loadedSet)
            return;
        _loadedSet = Map.TileSetId;
        if (!_sets.TryGetValue(_loadedSet, out var images))
            _sets[_loadedSet] = images = LoadSet(_loadedSet);
        // A single picture holds all tiles below each other.
        _strip = images.Length == 1 ? images[0] : null;
        _images = images;
    }

    /// <summary>Some landscapes have a water of their own.</summary>
    public void SetWaterSurface(string name) => _surface = Water(name);

    /// <summary>The next water surface that comes into view glitters.</summary>
    public void ResetWaterLine() => _hasWaterLine = false;

    public void Update()
    {
        if (_hasWaterLine || !Map.HasWater || !HasGlitter || client.IsLowGraphic)
            return;
        var view = View();
        for (int column = view.FirstColumn; column < view.EndColumn; column++)
        {
            for (int row = view.FirstRow; row < view.EndRow; row++)
            {
                if (!HasSurface(column, row))
                    continue;
                _hasWaterLine = true;
                client.World.Weather.AddWaterLine(row * Size - 12 + 15);
                return;
            }
        }
    }

    public void Paint(DrawContext g)
    {
        var view = View();
        if (client.IsLowGraphic)
        {
            PaintPlain(g, view);
            return;
        }

        int last = Map.WidthInTiles - 1;
        for (int column = Math.Max(1, view.FirstColumn); column < Math.Min(last, view.EndColumn); column++)
        {
            for (int row = view.FirstRow; row < view.EndRow; row++)
                PaintCell(g, column, row);
        }

        // The outermost columns repeat their neighbours.
        if (Camera.X < Size)
            PaintEdge(g, view, from: 1, at: 0);
        if (Camera.X > Camera.MaxX)
            PaintEdge(g, view, from: last - 1, at: last);
    }

    /// <summary>The moving surface of all water in view, and the glitter on it.</summary>
    public void PaintWater(DrawContext g)
    {
        if (client.IsLowGraphic)
            return;
        if (Map.HasWater)
        {
            var view = View();
            for (int column = view.FirstColumn; column < view.EndColumn; column++)
            {
                for (int row = view.FirstRow; row < view.EndRow; row++)
                {
                    if (HasSurface(column, row))
                        PaintSurface(g, column * Size, row * Size);
                }
            }
        }

        client.World.Weather.PaintWaterLines(g);
    }

    /// <summary>A piece of moving water for scenery that has a basin.</summary>
    public void PaintBasin(DrawContext g, int x, int y)
    {
        for (int i = 0; i < 2; i++)
            g.DrawRegion(_surface, 0, Beat / 4 * Size, Size, 14, Transform.None, x + i * Size, y, Anchor.TopLeft);
    }

    private void PaintCell(DrawContext g, int column, int row)
    {
        int tile = Map.Tiles[row * Map.WidthInTiles + column];
        var type = Map.TileTypes[row * Map.WidthInTiles + column];
        int x = column * Size, y = row * Size;
        if ((type & TileType.Hidden) != 0)
            return;
        if ((type & (TileType.WaterA | TileType.WaterB)) != 0)
        {
            g.DrawRegion((type & TileType.WaterA) != 0 ? _waterA : _waterB, 0, Beat / 2 * Size, Size, Size, Transform.None, x, y, Anchor.TopLeft);
            return;
        }

        if (tile == 0 || Map.TileSetId == UnseenSet)
            return;
        if ((type & TileType.Parallax) != 0)
        {
            int middle = Camera.X + Camera.ViewWidth / 2;
            PaintTile(g, tile, middle + (x - middle) * FarWay / NearWay, y);
            return;
        }

        PaintTile(g, tile, x, y);
        if ((type & TileType.Pressed) != 0)
            PaintTile(g, tile, x, y + 1);
    }

    private void PaintTile(DrawContext g, int tile, int x, int y)
    {
        if (_strip is not null)
            g.DrawRegion(_strip, 0, (tile - 1) * Size, Size, Size, Transform.None, x, y, Anchor.TopLeft);
        else if ((uint)(tile - 1) < (uint)_images.Length)
            g.DrawImage(_images[tile - 1], x, y);
    }

    private void PaintEdge(DrawContext g, in TileView view, int from, int at)
    {
        if ((uint)from >= (uint)Map.WidthInTiles)
            return;
        for (int row = view.FirstRow; row < view.EndRow; row++)
        {
            if (Map.Tiles[row * Map.WidthInTiles + from] is > 0 and var tile)
                PaintTile(g, tile, at * Size, row * Size);
        }
    }

    private void PaintSurface(DrawContext g, int x, int y)
    {
        if (!HasGlitter)
        {
            g.DrawRegion(Surface, 0, 0, Size, Size, Transform.None, x, y - 1, Anchor.TopLeft);
            g.DrawRegion(Surface, 0, 0, Size, Size, Transform.None, x, y - 3, Anchor.TopLeft);
        }

        g.DrawRegion(Surface, 0, Beat / 4 * Size, Size, Size, Transform.None, x, y - 12, Anchor.TopLeft);
    }

    /// <summary>Low graphics need no pictures: each column is a few plain rectangles.</summary>
    private void PaintPlain(DrawContext g, in TileView view)
    {
        for (int column = view.FirstColumn; column < view.EndColumn; column++)
        {
            int first = 0;
            var matter = Matter.Air;
            for (int row = 0; row <= view.EndRow; row++)
            {
                var next = row < view.EndRow ? MatterAt(column, row, above: matter) : Matter.Air;
                if (next == matter)
                    continue;
                PaintMatter(g, matter, column * Size, first * Size, (row - first) * Size);
                (matter, first) = (next, row);
            }
        }
    }

    private Matter MatterAt(int column, int row, Matter above)
    {
        const TileType Walls = TileType.WallLeft | TileType.WallRight, Water = TileType.WaterSurface | TileType.WaterA | TileType.WaterB;
        var type = Map.TileTypeAt(column, row);
        if (Map.Tiles[row * Map.WidthInTiles + column] == 0 || (type & TileType.Hidden) != 0)
            return Matter.Air;
        if ((type & TileType.Ground) != 0)
            return (type & Walls) != 0 ? Matter.Earth : Matter.Planks;
        return (type & Water) != 0 || above == Matter.Water ? Matter.Water : Matter.Air;
    }

    private static void PaintMatter(DrawContext g, Matter matter, int x, int y, int height)
    {
        switch (matter)
        {
            case Matter.Earth:
                Fill(0x443549, 0, height);
                Fill(0x86C672, 0, 17);
                Fill(0x3F8E6C, 17, 2);
                break;
            case Matter.Planks:
                Fill(0xC58A54, 4, 10);
                Fill(0x6B4636, 14, 2);
                break;
            case Matter.Water:
                Fill(0x2F7F7A, 0, height);
                Fill(0x8FC3C6, 0, 2);
                break;
        }

        void Fill(int colour, int dy, int thickness)
        {
            g.SetColor(colour);
            g.FillRect(x, y + dy, Size, thickness);
        }
    }

    private bool HasSurface(int column, int row) => (Map.TileTypeAt(column, row) & TileType.WaterSurface) != 0;

    private TileView View() => new(
        Math.Max(0, Camera.X / Size - 1),
        Math.Min(Map.WidthInTiles, (Camera.X + Camera.ViewWidth) / Size + 2),
        Math.Max(0, Camera.Y / Size),
        Math.Min(Map.HeightInTiles, (Camera.Y + Camera.ViewHeight) / Size + 1));

    /// <summary>A set is one tall picture or many small ones. For the largest zoom level the tall one would be too tall.</summary>
    private TextureImage?[] LoadSet(int set)
    {
        if (Find($"t/{set}$1") is not null)
            return [.. Enumerable.Range(1, MostTiles).Select(n => Find($"t/{set}${n}"))];
        if (Find($"t/{set}") is { } strip)
            return [strip];
        return [.. Enumerable.Range(1, MostTiles).Select(n => client.Images.Find($"tx1/{set}/t_{n:00}"))];
    }

    private TextureImage? Find(string name) => client.Images.LoadForZoom(name);

    private TextureImage? Water(string name) => Find("tWater/" + name);

    /// <summary>What the plain ground of low graphics is made of.</summary>
    private enum Matter
    {
        Air,
        Earth,
        Planks,
        Water,
    }

    private readonly record struct TileView(int FirstColumn, int EndColumn, int FirstRow, int EndRow);
}
