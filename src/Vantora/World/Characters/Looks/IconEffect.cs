using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;

namespace Vantora.World.Characters.Looks;

/// <summary>An animated icon that floats beside a character and glides after it.</summary>
/// <param name="client">Whose map it is on.</param>
/// <param name="imageId">Small image with its frames.</param>
internal sealed class IconEffect(GameClient client, int imageId)
{
    /// <summary>Icons that show how glad they are when the player gains something.</summary>
    public const int LovesFinds = 4683, LovesKi = 5001, LovesPower = 5002, LovesLife = 5003;

    private const int DefaultSize = 32;
    private const int SparkleAnimation = 55;
    private const int GivenLight = 29;

    private int[] _sequence = [0, 1, 2, 1];
    private int _index;
    private int _frame = client.Random.Next(3);
    private int _width = DefaultSize, _height = DefaultSize;
    private bool _bobs = true;
    private int _fractionX, _fractionY;
    private int _targetX, _targetY;
    private int _facing = 1;

    public int ImageId { get; } = imageId;
    public int X { get; private set; }
    public int Y { get; private set; }

    private int Bob => _bobs && client.Canvas.TickCount % 10 > 5 ? 1 : 0;

    /// <summary>Frames of the server's; an empty order keeps the usual ones.</summary>
    public void SetFrames(int[] sequence, int width, int height)
    {
        if (sequence.Length == 0)
            return;
        (_sequence, _width, _height, _bobs, _index) = (sequence, width, height, false, 0);
    }

    public void Update(Char carrier)
    {
        if (client.Canvas.TickCount % 3 == 0)
        {
            _targetX = Math.Clamp(carrier.X + (client.MyChar.Direction == 1 ? -20 : 20), 100, Math.Max(100, client.World.Map.PixelWidth - 100));
            _targetY = carrier.Y - 40;
            _facing = carrier.X < X ? -1 : 1;
            _frame = _sequence[_index];
            _index = (_index + 1) % _sequence.Length;
        }

        X += EasedValue.Step(_targetX - X, ref _fractionX);
        Y += EasedValue.Step(_targetY - Y, ref _fractionY);
    }

    public void Paint(DrawContext g) =>
        client.SmallImages.DrawFrame(g, ImageId, _frame, X, Y + 3 + Bob, _width, _height, _facing == 1 ? Transform.None : Transform.Mirror, Anchor.Center);

    /// <summary>Vanishes in a puff.</summary>
    public void Dismiss() => client.World.Effects.AddAt(Animations.Teleport, X, Y + 3 + Bob, 1);

    /// <summary>Sparkles, and so does its carrier.</summary>
    public void Sparkle(Char carrier)
    {
        client.World.Effects.AddAt(SparkleAnimation, X, Y, 1);
        client.World.Effects.AddAt(SparkleAnimation, carrier.X, carrier.Y, 1);
    }

    /// <summary>Sends light to its carrier.</summary>
    public void GiveLight(Char carrier) => client.World.Effects.Throw(GivenLight, X + 10 * _facing, Y + 10, carrier, default);
}
