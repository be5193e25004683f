using Vantora.Data;

namespace Vantora.Tests.World;

public sealed class MountTests
{
    private const int Dragon = 396, CloudBuffalo = 532;

    /// <summary>The dragon is one picture, without the crane of the rider's people over it; the buffalo has a monster's figure.</summary>
    [Theory]
    [InlineData(Dragon, 1)]
    [InlineData(CloudBuffalo, 1)]
    public void Others_are_seen_on_their_own_mounts(int mount, int pieces)
    {
        string air = new(' ', 40);
        using var world = new SmallWorld([.. Enumerable.Repeat(air, 12), new string('#', 40)]);
        world.Client.Data.MobTemplates = [.. Enumerable.Range(0, 51).Select(_ => new MobTemplate())];
        world.PlaceMe(1, 12);
        var rider = world.AddOther(3, 12);
        rider.Mount.Set(mount);
        rider.Mount.HasMount = true;

        var (x, y) = (rider.X, rider.Y - 100);
        Assert.True(world.Tick(200, () =>
        {
            if (!rider.Journey.IsUnderWay || rider.Y == y)
                rider.Journey.Continue(x += rider.Y == y ? 8 : 0, y);
            return rider.Mount.IsCarrying;
        }));
        Assert.Equal(pieces, world.CountQuads(rider.Mount.PaintFront));
    }
}
