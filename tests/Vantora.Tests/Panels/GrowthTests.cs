using Vantora.Client;
using Vantora.Net;
using Vantora.Panels;
using Vantora.Panels.Growth;
using Vantora.Player;
using Vantora.World.Characters;

namespace Vantora.Tests.Panels;

public sealed class GrowthTests
{
    [Theory]
    [InlineData(nameof(Stat.Hp), 200, 1, 1200)]
    [InlineData(nameof(Stat.Ki), 200, 10, 12_900)]
    [InlineData(nameof(Stat.Hp), 200, 100, 219_000)]
    [InlineData(nameof(Stat.Damage), 15, 1, 1500)]
    [InlineData(nameof(Stat.Damage), 15, 10, 19_500)]
    [InlineData(nameof(Stat.Defence), 2, 100, 565_000_000)]
    [InlineData(nameof(Stat.Defence), 30_000, 1, 3_000_500_000)]
    [InlineData(nameof(Stat.Critical), 20, 1, 170_000_000_000)]
    public void Raising_costs_as_much_as_so_many_single_raises(string stat, int value, int raises, double price) =>
        Assert.Equal(price, StatPrices.Of(Enum.Parse<Stat>(stat), value, damageFactor: 100, raises));

    [Theory]
    [InlineData(0, 2, "Now A (2/5)|Later ...|Later ...")]
    [InlineData(0, 5, "Done A (5/5)|Now B|Later ...")]
    [InlineData(2, 1, "Done A (5/5)|Done B|Now C (1/3)")]
    public void A_task_shows_what_is_done_and_what_comes_next(int step, int progress, string expected)
    {
        var task = new GameTask { CurrentStep = step, Progress = progress, Steps = [new("A", null, Count: 5), new("B", null), new("C", null, Count: 3)] };
        Assert.Equal(expected, string.Join('|', TaskSteps.Of(task).Select(line => $"{line.Mark} {line.Text}")));
    }

    [Theory]
    [InlineData("")]
    [InlineData("Cấp: 7")]
    public void A_long_name_ends_before_the_level_and_the_edge(string level)
    {
        const int Room = 172, Icon = 28;
        using var machine = new HeadlessMachine();
        var client = new App(machine).First;
        var row = new GrowthRows(client).Fit(new GrowthRow(-1, "Liên hoàn cước của người giữ cửa rừng già") { Level = level }, Room);
        var font = client.Fonts.Names(9, 0);
        Assert.InRange(Icon + font.WidthOf(row.First) + font.WidthOf(level), Room / 2, Room);
    }

    [Fact]
    public void Each_place_around_a_pet_is_pressed_where_it_is()
    {
        for (int i = 0; i < FollowerGrid.Count; i++)
        {
            var place = FollowerGrid.PlaceOf(i, width: 172);
            Assert.Equal(i, FollowerGrid.IndexAt(place.MiddleX, place.MiddleY, width: 172, FollowerGrid.Count));
            Assert.InRange(place.Right, 28, 172);
        }

        Assert.Equal(PanelPage.None, FollowerGrid.IndexAt(5, 5, width: 172, FollowerGrid.Count));
    }
}
