using Vantora.Player;

namespace Vantora.Tests.Messages;

/// <summary>Who comes to the map, and what the player is told there.</summary>
public sealed class MapLifeTests : MessageTest
{
    private static readonly string Newcomer = "FB 00000007 FFFFFFFF  03 00 00 00 01 0005" + Text("#Mai") +
        "4059000000000000 4069000000000000 FFFF 0012 00 00 0064 0078 0001 0001  01 0B 00000000 00000000 0000  00 00 015E 02 01  0009 FF FFFF  01 00 0000000000000063";

    /// <summary>Older servers end the message somewhere after the arrival.</summary>
    [Theory]
    [InlineData(0, true, 99)]
    [InlineData(10, true, 0)]
    [InlineData(19, true, 0)]
    [InlineData(24, false, 0)]
    public void Somebody_comes_with_whatever_a_server_tells_of_him(int missingBytes, bool comes, long points)
    {
        Receive(Newcomer.Replace(" ", "", StringComparison.Ordinal)[..^(2 * missingBytes)]);
        Assert.Equal(comes, Client.World.Characters.Count == 1);
        if (!comes)
            return;
        var character = Client.World.Characters[0];
        Assert.Equal(("Mai", true, 100.0, 200.0), (character.Name, character.Adornments.HasAmberName, character.Vitals.Hp, character.Vitals.HpMax));
        Assert.Equal((59, 18, 100, 120, points), (character.Look.BodyId, character.Look.LegId, character.X, character.Y, character.ActivityPoints));
    }

    [Theory]
    [InlineData("0003 0005 000A", 3, 10)]
    [InlineData("0003", 3, -1)]
    [InlineData("", -1, -1)]
    public void A_task_goes_on_step_by_step(string counts, int progress, int goal)
    {
        Receive("28 0008 00" + Text("Săn quái") + Text("Giúp dân làng") + "02" + Text("Gặp trưởng làng") + "05 0001" + Text("#Đi #đi") + Text("Diệt quái") + "06 FFFF" + Text("Đánh đi") + counts);
        var task = Client.Player.Tasks.Current!;
        Assert.Equal((8, progress, 5), (task.TaskId, task.Progress, task.Step!.NpcId));
        Assert.Equal(("Đi đi", true), (task.Step.Detail, task.Step.IsSpoken));
        Receive("29");
        Assert.Equal(new TaskStep("Diệt quái", "Đánh đi", goal, 6, -1), task.Step);
        Assert.Equal("Đánh đi", Client.Canvas.NoticeTicker.Bubble.Current!.Text);
        Receive("2B 0004 0100 0080");
        Assert.Equal((4, (256, 128)), (task.Progress, Client.Player.Tasks.Mark));
        Receive("29");
        Assert.Equal("Diệt quái", task.Step!.Name);
        Receive("E4 11");
        Assert.Equal((8, null), (Client.Player.Tasks.Id, Client.Player.Tasks.Current));
    }
}
