using Vantora.Automation.Actions;
using Vantora.Automation.Routines;
using Vantora.Client;
using Vantora.Data;
using Vantora.Net;
using Vantora.World.Hands;

namespace Vantora.Automation.Npcs;

/// <summary>Has stars put on a thing, until it has as many as the player wants.</summary>
internal sealed class Crystals(GameClient client)
{
    public const int Map = 5;
    private const int Cutter = 21;

    /// <summary>With less, gold bars are sold first.</summary>
    public const long LeastGold = 1_000_000_000;
    private const long EnoughGold = 20_000_000_001;

    private const double Pause = 0.4, BetweenBars = 0.2;

    private readonly NpcMenu _menu = new(client);

    /// <summary>What the stars were put on in the last tick.</summary>
    private Item? _last;

    private Orders Orders => client.Automation.Orders;
    private long Gold => client.Player.Purse.Gold;

    /// <summary>Elsewhere, or without a thing to work on, the character is free for other things.</summary>
    public bool IsAtWork => Orders.Crystals.IsOn && Orders.Stars is not null && client.World.Map.MapId == Map && !client.MyChar.IsDead;

    public CrystalState State => client.World.Map.MapId != Map ? CrystalState.Elsewhere
        : Orders.Stars is null ? CrystalState.NothingChosen
        : Gold > LeastGold ? CrystalState.Setting : CrystalState.Selling;

    /// <summary>Stars of the thing, and how many the player wants; -1 without a thing.</summary>
    public int Stars => Thing is { } thing ? StarsOf(thing) : -1;
    public int Goal => Orders.Stars?.Stars ?? -1;

    /// <summary>What the stars are put on.</summary>
    public Item? Thing => Orders.Stars is { } thing && (uint)thing.Slot < (uint)client.Player.Bag.Items.Length
        && client.Player.Bag.Items[thing.Slot] is { } item && item.Definition?.DefId == thing.Kind ? item : null;

    /// <summary>Asks the player how many stars a thing shall have.</summary>
    public void Ask(ChosenItem item) =>
        Prompt.Number("Nhập số sao cần đập", "Chỉ được nhập số", 1, int.MaxValue, "Số sao đã nhập không đúng", (_, stars) => item.Act(slot =>
        {
            if (item.Item?.Definition is not { } kind)
                return;
            Orders.Stars = (slot, kind.DefId, stars);
            _last = item.Item;
            client.Canvas.NoticeTicker.AddNotice($"Đập {kind.Name} đến {stars} sao");
        })).Ask(client);

    /// <summary>Hears what the server tells the player: a thing may have as many stars as it can have.</summary>
    public void Hear(string text)
    {
        if (Orders.Crystals.IsOn && text.Contains("tối đa", StringComparison.OrdinalIgnoreCase)
            && text.Contains("sao pha lê", StringComparison.OrdinalIgnoreCase) && text.Contains("đạt", StringComparison.OrdinalIgnoreCase))
            Orders.Stars = null;
    }

    /// <summary>Once a tick: another one of its kind that has come into its slot isn't meant. The cutter gives the thing one star at a time.</summary>
    public void Update()
    {
        if (Thing is not { } thing || thing == _last)
            return;
        if (_last is not null && !thing.IsLike(_last) && StarsOf(thing) != StarsOf(_last) + 1)
            Orders.Stars = null;
        _last = thing;
    }

    public IEnumerable<Wait> Work()
    {
        while (true)
        {
            yield return Wait.Seconds(Pause);
            if (Thing is not { } thing)
            {
                Orders.Stars = null;   // used up or moved: nobody knows how many stars it has
            }
            else if (StarsOf(thing) >= Goal)
            {
                client.Canvas.NoticeTicker.AddNotice($"{thing.Definition!.Name}: {StarsOf(thing)} sao");
                Orders.Stars = null;
            }
            else if (Gold > LeastGold)
            {
                yield return _menu.Clear();
                _menu.GoTo(Cutter);
                client.Requests.Combine([.. Together(thing).Select(static item => item.Slot)]);
                foreach (var wait in _menu.Read())
                    yield return wait;
                _menu.Choose(0);
            }
            else
            {
                foreach (var wait in SpendBars())
                    yield return wait;
            }
        }
    }

    /// <summary>What else the player has put into the forge goes with it.</summary>
    private List<Item> Together(Item thing) => client.Player.Forge is { } forge && forge.Holds(thing) ? forge.Chosen : [thing];

    private static int StarsOf(Item item)
    {
        foreach (var attribute in item.Attributes)
        {
            if (attribute.Definition.AttrId == ItemAttributeIds.StarSlots)
                return attribute.Param;
        }

        return 0;
    }

    private IEnumerable<Wait> SpendBars()
    {
        while (Gold < EnoughGold)
        {
            if (client.Player.Bag.Find(KnownItems.GoldBar) is not { } bar)
            {
                if (Gold > LeastGold)
                    yield break;
                Orders.Crystals.IsOn = false;
                client.Canvas.NoticeTicker.AddNotice("Hết thỏi vàng, đã tắt tự động pha lê hóa");
                yield break;
            }

            client.MyChar.UseItem(ItemUse.Use, ItemPlace.Bag, bar.Slot);
            yield return Wait.Seconds(BetweenBars);
        }
    }
}

/// <summary>What setting crystals waits for, or does.</summary>
internal enum CrystalState
{
    Elsewhere,
    NothingChosen,
    Setting,
    Selling,
}
