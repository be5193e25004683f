using Vantora.Client;
using Vantora.Draw;

namespace Vantora.World.Map.Weather;

/// <summary>A flying ship that crosses the map now and then.</summary>
internal sealed class PassingShip : WeatherLayer
{
    private const int Outside = 50;
    private const int FlameWidth = 20, FlameHeight = 8, TicksPerFlame = 3;

    private readonly TextureImage? _ship, _flame;
    private readonly int _period;
    private int _x, _y, _speed, _ticks;
    private bool _isMoving;

    public PassingShip(GameClient client)
        : base(client, WeatherKind.Ship)
    {
        (_ship, _flame) = (Picture("ship"), Picture("fire1"));
        _period = Random.Range(100, 300);
        WaitOutside();
    }

    public override void Update()
    {
        _ticks++;
        _isMoving |= Client.Canvas.TickCount % _period == 0;
        if (!_isMoving)
            return;
        _x += _speed;
        if (_x < -Outside || _x > Map.PixelWidth + Outside)
            WaitOutside();
    }

    public void Paint(DrawContext g)
    {
        if (!Camera.Sees(_x, _y, 2 * Outside))
            return;
        var transform = _speed > 0 ? Transform.None : Transform.Mirror;
        g.DrawImage(_ship, _x, _y, Anchor.Center, transform);
        g.DrawRegion(_flame, 0, _ticks / TicksPerFlame % 2 * FlameHeight, FlameWidth, FlameHeight, transform, _x - 25 * Math.Sign(_speed), _y + 5, Anchor.Center);
    }

    private void WaitOutside()
    {
        _isMoving = false;
        _speed = Random.Range(3, 5) * (Random.OneIn(2) ? 1 : -1);
        _x = _speed > 0 ? -Outside : Map.PixelWidth + Outside;
        _y = Random.Range(Camera.Y, Camera.Y + Camera.ViewHeight - 100);
    }
}
