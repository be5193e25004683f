using Vantora.Core;

namespace Vantora.Tests.Core;

public sealed class GameMathTests
{
    [Theory]
    [InlineData(30, 512, 887)]
    [InlineData(210, -512, -887)]
    [InlineData(-30, -512, 887)]
    [InlineData(400, 658, 784)]
    [InlineData(90, 1024, 0)]
    public void Sine_and_cosine(int angle, int sine, int cosine) => Assert.Equal((sine, cosine), (GameMath.Sin(angle), GameMath.Cos(angle)));

    [Theory]
    [InlineData(10, 10, 45)]
    [InlineData(-10, 10, 135)]
    [InlineData(-10, -10, 225)]
    [InlineData(10, -10, 315)]
    [InlineData(0, 0, 270)]
    [InlineData(2000, -1, 360)]
    public void Direction_of_a_vector(int dx, int dy, int angle) => Assert.Equal(angle, GameMath.AngleOf(dx, dy));

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 0)]
    [InlineData(8, 3)]
    [InlineData(10, 2)]
    [InlineData(16, 3)]
    [InlineData(24, 5)]
    [InlineData(100, 10)]
    public void Square_roots_as_movement_is_tuned_to_them(int value, int root) => Assert.Equal(root, GameMath.Isqrt(value));
}
