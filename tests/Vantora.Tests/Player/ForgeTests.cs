using System.Globalization;
using Vantora.Data;
using Vantora.Player;

namespace Vantora.Tests.Player;

public sealed class ForgeTests
{
    private static readonly ItemAttributeDefinition Level = new(ItemAttributeIds.Upgrade, "Cấp #");
    private static readonly Dictionary<char, ItemDefinition> Kinds = new() { ['g'] = new() { DefId = 1 }, ['s'] = new() { DefId = 2 } };

    /// <summary>Gloves and stones with their levels. The player has put into the forge what lies in the first slot.</summary>
    [Theory]
    [InlineData("g7 g0 s0", "g0 s0 g7", 2)]   // sorted
    [InlineData("g7 s0 g7", "g8 s0 g7", 0)]   // made better, beside its equal
    [InlineData("g7 g0 s0", "g0 s0 -", -1)]   // gone, and a plain pair has moved up
    [InlineData("s0 g7", "- g7", -1)]
    public void What_lies_in_the_forge_stays_the_same_thing(string before, string now, int slot)
    {
        var forge = new Forge("", "");
        var bag = Read(before);
        forge.Follow(bag);
        forge.Chosen.Add(bag[0]!);
        forge.Follow(Read(now));
        Assert.Equal(slot, forge.Chosen.Count == 0 ? -1 : Assert.Single(forge.Chosen).Slot);
    }

    private static Item?[] Read(string bag) => [.. bag.Split(' ').Select(static (text, slot) => text == "-" ? null : new Item
    {
        Definition = Kinds[text[0]],
        Slot = slot,
        Attributes = [new(Level, int.Parse(text[1..], CultureInfo.InvariantCulture))],
    })];
}
