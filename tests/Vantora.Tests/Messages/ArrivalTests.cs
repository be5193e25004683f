namespace Vantora.Tests.Messages;

/// <summary>Somebody comes to the map, as servers of any age tell it.</summary>
public sealed class ArrivalTests : MessageTest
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
        Assert.Equal(("Mai", true, 100.0, 200.0), (character.Name, character.Adornments.HasAmberName, character.Vitals.Hp, character.Vitals.MaxHp));
        Assert.Equal((59, 18, 100, 120, points), (character.Look.BodyId, character.Look.LegId, character.X, character.Y, character.ActivityPoints));
    }
}
