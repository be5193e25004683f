using Vantora.Data;
using Vantora.Player;

namespace Vantora.Tests.Player;

public sealed class ChestTests
{
    [Fact]
    public void Sorting_the_chest_joins_equal_piles()
    {
        var bean = new ItemDefinition { DefId = 1, IsStackable = true };
        var sword = new ItemDefinition { DefId = 2 };
        var chest = new Chest
        {
            Items = [null, new Item { Definition = sword }, null, new Item { Definition = bean, Quantity = 3 }, new Item { Definition = sword }, new Item { Definition = bean, Quantity = 4 }],
        };
        chest.Sort();
        Assert.Equal([(2, 0), (1, 7), (2, 0)], chest.Items.OfType<Item>().Select(item => (item.Definition!.DefId, item.Quantity)));
        Assert.Equal([0, 1, 2], chest.Items.Take(3).Select(item => item!.Slot));
    }
}
