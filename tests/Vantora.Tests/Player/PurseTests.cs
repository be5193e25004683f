using Vantora.Player;

namespace Vantora.Tests.Player;

public sealed class PurseTests
{
    [Fact]
    public void Whoever_is_very_rich_has_more_gems_than_none()
    {
        var purse = new Purse();
        purse.Set(0, int.MaxValue, int.MaxValue, 0);
        Assert.Equal(2L * int.MaxValue, purse.TotalGems);
    }
}
