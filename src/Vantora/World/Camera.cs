using Vantora.Client;
using Vantora.Core;
using Vantora.World.Map;

namespace Vantora.World;

/// <summary>
/// Which part of the map is seen: the view's upper left corner in map units, the magnification, and where both are heading.
/// </summary>
internal sealed class Camera : IMoving
{
    private const float ZoomEasing = 0.15f;
    private const float ZoomReached = 0.001f;

    /// <summary>The outermost column of the map on each side, which is seen only when somebody stands in it.</summary>
    private const int SideMargin = TileMap.TileSize;

    /// <summary>Whoever flies to the edge of the map is still seen from head to foot.</summary>
    private const int HeadRoom = 50, ElbowRoom = 32;

    private readonly GameCanvas _canvas;
    private int _fractionX, _fractionY;

    /// <summary>The view's bounds. They widen when the character that it follows is beyond them.</summary>
    private int _left = SideMargin, _beyondRight, _top;

    public Camera(GameCanvas canvas)
    {
        _canvas = canvas;
        Measure();
    }

    public int X { get; set; }
    public int Y { get; set; }
    public int TargetX { get; set; }
    public int TargetY { get; set; }

    /// <summary>Farthest place to which the view moves; it depends on the map.</summary>
    public int MaxX { get; set; }
    public int MaxY { get; set; }

    /// <summary>The player holds the view.</summary>
    public bool IsDragged { get; private set; }

    public float Zoom { get; private set; } = 1;

    /// <summary>The magnification that the player wants, 0.5 to 3.</summary>
    public float ZoomTarget { get; private set; } = 1;

    /// <summary>How much of the map the view shows.</summary>
    public int ViewWidth { get; private set; }
    public int ViewHeight { get; private set; }

    public void SetZoomTarget(float zoom) => ZoomTarget = Math.Clamp(zoom, 0.5f, 3);

    /// <summary>Looks at a character at once, a little ahead of it, and learns how far the map reaches.</summary>
    /// <param name="map">Where it is.</param>
    /// <param name="character">Whom the view follows.</param>
    /// <param name="isInSky">It comes from above: the view begins at the upper edge.</param>
    public void PlaceOnMap(TileMap map, Char character, bool isInSky = false)
    {
        MaxX = map.PixelWidth - SideMargin - ViewWidth;
        MaxY = map.PixelHeight - TileMap.TileSize - ViewHeight;
        X = character.X + ViewWidth / 6 * character.Direction - ViewWidth / 2;
        Y = (isInSky ? 0 : character.Y) - 2 * ViewHeight / 3;
        Limit();
        (TargetX, TargetY) = (X, Y);
    }

    /// <summary>Takes the wanted magnification at once.</summary>
    public void JumpToZoom(float zoom)
    {
        SetZoomTarget(zoom);
        Zoom = ZoomTarget;
        Measure();
    }

    /// <summary>One tick toward the wanted magnification; true when the view's size has changed.</summary>
    public bool UpdateZoom()
    {
        if (Math.Abs(Zoom - ZoomTarget) <= ZoomReached)
            return false;
        Zoom += (ZoomTarget - Zoom) * ZoomEasing;
        Measure();
        return true;
    }

    /// <summary>Heads for a place on the map, which it shows in the lower half of the view.</summary>
    public void Follow(int x, int y)
    {
        TargetX = x - ViewWidth / 2;
        TargetY = y - 2 * ViewHeight / 3;
        _left = Math.Clamp(x - ElbowRoom, 0, SideMargin);
        _beyondRight = Math.Clamp(x + ElbowRoom - ViewWidth - MaxX, 0, SideMargin);
        _top = y is >= 0 and < HeadRoom ? y - HeadRoom : 0;
    }

    /// <summary>One tick toward the target: a quarter of the way, the remainder carried on.</summary>
    public void Update()
    {
        if (X == TargetX && Y == TargetY)
            return;
        X += EasedValue.Step(TargetX - X, ref _fractionX);
        Y += EasedValue.Step(TargetY - Y, ref _fractionY);
        Limit();
    }

    /// <summary>The player moves the view himself; it follows his character again once he lets go.</summary>
    public void Drag(int dx, int dy)
    {
        IsDragged = true;
        X -= dx;
        Y -= dy;
        Limit();
        (TargetX, TargetY) = (X, Y);
    }

    public void LetGo() => IsDragged = false;

    /// <summary>Stays at one place of the map until <see cref="LetGo"/>.</summary>
    public void Hold(int x) => Drag(X - x, 0);

    public void Shift(int dx, int dy) => (X, Y) = (X + dx, Y + dy);

    /// <summary>Whether something at a place, reaching so far to each side, can be seen.</summary>
    public bool Sees(int x, int y, int reach = 0) =>
        x >= X - reach && x <= X + ViewWidth + reach && y >= Y - reach && y <= Y + ViewHeight + reach;

    /// <summary>Where a place of the map is seen.</summary>
    public Box OnCanvas(in Box place) => new((int)((place.X - X) * Zoom), (int)((place.Y - Y) * Zoom), (int)(place.Width * Zoom), (int)(place.Height * Zoom));

    private void Limit()
    {
        X = Math.Min(Math.Max(X, _left), MaxX + _beyondRight);
        Y = Math.Min(Math.Max(Y, _top), MaxY);
    }

    private void Measure()
    {
        ViewWidth = (int)MathF.Ceiling(_canvas.Width / Zoom);
        ViewHeight = (int)MathF.Ceiling(_canvas.Height / Zoom);
    }
}
