using Vantora.Automation.Routines;
using Vantora.Client;
using Vantora.Data;
using Vantora.Net;

namespace Vantora.Automation.Helpers;

/// <summary>
/// Uses things from the bag, and again when their effect has ended: those that the player chose there, one after the other, or else
/// all of the list that he typed.
/// </summary>
internal sealed class ItemUser(GameClient client)
{
    /// <summary>An answer that hasn't come by then is lost.</summary>
    private const int LongestAnswerMs = 10_000;

    /// <summary>What the server has been asked for, how many there were, and when.</summary>
    private readonly Dictionary<int, (int Quantity, long Time)> _asked = [];

    public bool IsOn => Chosen.Count > 0 || client.Settings.AutoItem.IsOn;

    private List<int> Chosen => client.Automation.Orders.Items;

    /// <summary>Whether such a thing is used by itself, for whatever reason.</summary>
    public bool Uses(Item item) =>
        Has(item) || (client.Settings.AutoItem.IsOn && item.Definition is { } definition && client.Settings.AutoItems.Ids.Contains(definition.DefId));

    /// <summary>The player has chosen it in his bag.</summary>
    public bool Has(Item item) => item.Definition is { } definition && Chosen.Contains(definition.DefId);

    /// <summary>Begins or ceases to use a kind of thing.</summary>
    public void Toggle(Item item)
    {
        if (item.Definition is not { } definition)
            return;
        if (Chosen.Remove(definition.DefId))
        {
            client.Canvas.NoticeTicker.AddNotice($"Đã xóa {definition.Name} khỏi Auto Item");
            return;
        }

        Chosen.Add(definition.DefId);
        client.Canvas.NoticeTicker.AddNotice($"Đã thêm {definition.Name} vào Auto Item");
        if (!HasEffect(item))
            client.Canvas.NoticeTicker.AddNotice($"{definition.Name} sẽ được dùng liên tục, mỗi giây một cái, đến khi hết");
    }

    public IEnumerable<Wait> Work()
    {
        while (true)
        {
            if (!client.World.Map.IsOwnHome && !client.Canvas.Menu.IsOpen && !client.MyChar.IsDead)
            {
                // The bag tells the answer; the effect comes in a message of its own.
                if (ForgetAnswered())
                    yield return Wait.Seconds(0.2);
                if (!Use(Chosen, isOnlyOne: true) && client.Settings.AutoItem.IsOn)
                    Use(client.Settings.AutoItems.Ids, isOnlyOne: false);
            }

            yield return Wait.Seconds(1);
        }
    }

    private static bool HasEffect(Item item) => item.Definition is { DefType: ItemType.Food or ItemType.AlsoFood };

    private bool Use(IReadOnlyList<int> ids, bool isOnlyOne)
    {
        bool isUsed = false;
        foreach (var item in client.Player.Bag.Items)
        {
            if (item?.Definition is not { } definition || !ids.Contains(definition.DefId) || client.WorldScreen.Hud.Icons.IsRunning(definition.IconId)
                || !_asked.TryAdd(definition.DefId, (item.Quantity, client.Clock.Now)))
                continue;
            client.MyChar.UseItem(ItemUse.Use, ItemPlace.Bag, item.Slot);
            isUsed = true;
            if (isOnlyOne)
                break;
        }

        return isUsed;
    }

    private bool ForgetAnswered()
    {
        bool isAnswered = false;
        foreach (var (id, (quantity, time)) in _asked)
        {
            if (client.Player.Bag.Find(id)?.Quantity == quantity && client.Clock.Now - time < LongestAnswerMs)
                continue;
            _asked.Remove(id);
            isAnswered = true;
        }

        return isAnswered;
    }
}
