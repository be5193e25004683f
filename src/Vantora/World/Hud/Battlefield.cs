using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;

namespace Vantora.World.Hud;

/// <summary>A battle between two sides: their names, scores and lives, and the time that is left.</summary>
internal sealed class Battlefield(GameClient client)
{
    private const int TileWidth = 6, TileHeight = 15, MiddleWidth = 38, MiddleHeight = 21;

    /// <summary>No name reaches farther than the bar above it.</summary>
    private const int NameWidth = 88;

    private Side _left, _right;
    private int _mapId, _maxScore, _lives;
    private long _end;
    private int _secondsShown = -1;
    private string _time = "";
    private bool _isRunning;
    private TextureImage? _tiles, _life, _middle, _versus;

    public bool IsShown => _isRunning && client.World.Map.MapId == _mapId;

    public void Start(int mapId, string leftName, string rightName, int maxScore, int seconds, int lives)
    {
        (_mapId, _maxScore, _lives) = (mapId, Math.Max(1, maxScore), lives);
        _left = new Side(client.Fonts.SmallWhite.Fit(leftName, NameWidth), Frame: 4, Score: 0, Lives: 0);
        _right = new Side(client.Fonts.SmallWhite.Fit(rightName, NameWidth), Frame: 2, Score: 0, Lives: 0);
        _isRunning = true;
        (_tiles, _middle) = (client.Images.Load("mainImage/i_pve_bar_0"), client.Images.Load("mainImage/i_pve_bar_1"));
        (_life, _versus) = (client.Images.Load("mainImage/i_charlife"), client.Images.Load("mainImage/i_vs"));
        SetTime(seconds);
    }

    public void SetTime(int seconds) => _end = client.Clock.Now + seconds * 1000L;

    public void SetScores(int left, int right) => (_left, _right) = (_left with { Score = left }, _right with { Score = right });

    public void SetLives(int left, int right) => (_left, _right) = (_left with { Lives = left }, _right with { Lives = right });

    public void End() => _isRunning = false;

    public void Update()
    {
        int seconds = (int)Math.Max(0, (_end - client.Clock.Now) / 1000);
        if (!_isRunning || seconds == _secondsShown)
            return;
        _secondsShown = seconds;
        _time = Texts.CountdownText(_end - client.Clock.Now);
    }

    public void Paint(DrawContext g)
    {
        if (!IsShown || _tiles is not { } tiles || _life is not { } life)
            return;
        int half = Math.Max(Math.Min(200, g.Width / 2), MiddleWidth + 4 * TileWidth) / 2;
        int portrait = half + (client.World.Pictures.SmallPanel?.Width ?? 0) + 10;
        int middle = Math.Max(Math.Min(g.Width / 2, g.Width - half), portrait);
        int length = half - MiddleWidth / 2;
        PaintSide(g, tiles, _left, middle - MiddleWidth / 2, length, isLeft: true);
        PaintSide(g, tiles, _right, middle + MiddleWidth / 2, length, isLeft: false);
        g.DrawImage(_middle, middle - MiddleWidth / 2, 0);
        client.Fonts.SmallOrange.DrawString(g, _time, middle + 1, (MiddleHeight - client.Fonts.SmallDarkGreen.Height) / 2, TextAlign.Center);
        g.DrawImage(_versus, middle, MiddleHeight + 2, Anchor.Center);

        int row = TileHeight + life.Height / 2;
        client.Fonts.SmallWhite.DrawStringOutline(g, _left.Name, middle - 12, row + 7, TextAlign.Right, client.Fonts.SmallBlue);
        client.Fonts.SmallWhite.DrawStringOutline(g, _right.Name, middle + 12, row + 7, TextAlign.Left, client.Fonts.SmallRed);
        PaintLives(g, life, _left.Lives, middle - 13, row + 2, -1);
        PaintLives(g, life, _right.Lives, middle + 13, row + 2, 1);
    }

    /// <summary>An empty bar, and over it the filled part, which grows from the middle.</summary>
    private void PaintSide(DrawContext g, TextureImage tiles, in Side side, int inner, int length, bool isLeft)
    {
        int filled = (int)Math.Clamp((long)length * side.Score / _maxScore, 0, length);
        PaintBar(g, tiles, frame: 0, inner, length, isLeft);
        if (filled == 0)
            return;
        var clip = g.NarrowClip(new Box(isLeft ? inner - filled : inner, 0, filled, 3 + TileHeight));
        PaintBar(g, tiles, side.Frame, inner, length, isLeft);
        g.RestoreClip(clip);
    }

    /// <summary>Tiles from the middle to a rounded end. Each state has two frames: the end, then the tile.</summary>
    private static void PaintBar(DrawContext g, TextureImage tiles, int frame, int inner, int length, bool isLeft)
    {
        for (int done = 0; done < length; done += TileWidth)
        {
            bool isEnd = done + TileWidth >= length;
            int from = isEnd ? length - TileWidth : done;
            int x = isLeft ? inner - from - TileWidth : inner + from;
            g.DrawRegion(tiles, 0, (isEnd ? frame : frame + 1) * TileHeight, TileWidth, TileHeight, isLeft ? Transform.Mirror : Transform.None, x, 3, Anchor.TopLeft);
        }
    }

    private void PaintLives(DrawContext g, TextureImage life, int left, int x, int y, int direction)
    {
        int size = life.Height / 2;
        for (int i = 0; i < _lives; i++)
            g.DrawRegion(life, 0, i < left ? size : 0, life.Width, size, Transform.None, x + direction * i * (size + 1), y, Anchor.Center);
    }

    /// <param name="Name">Written below the bar.</param>
    /// <param name="Frame">The filled bar's frames.</param>
    /// <param name="Score">Fills the bar.</param>
    /// <param name="Lives">How many are left.</param>
    private readonly record struct Side(string Name, int Frame, int Score, int Lives);
}
