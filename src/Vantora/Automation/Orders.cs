using Vantora.Automation.Overlay;
using Vantora.Core.Settings;
using Vantora.Net;
using Vantora.Player;

namespace Vantora.Automation;

/// <summary>
/// What the player has told his helpers to do. It comes back with the same character after a lost line, and with nobody else. So it
/// names things and places, and holds nothing of the bag or the world.
/// </summary>
internal sealed class Orders
{
    public Switch AutoKill { get; } = new("Tự đánh");
    public Switch ClearsMobs { get; } = new("Tàn sát");
    public Switch ClearsBosses { get; } = new("Tàn sát Boss");

    /// <summary>The character returns by itself to <see cref="Home"/>.</summary>
    public Switch ComesBack { get; } = new("Goback Up\nMap & Khu");
    public Switch LuckyWheel { get; } = new("Tự động VQMM");
    public Switch Crystals { get; } = new("Tự động Pha lê");
    public Switch ClearsAfterReturn { get; } = new("Tàn sát sau khi Goback");
    public Switch RepeatsChat { get; } = new("Tự động Chat");
    public Switch RepeatsWorldChat { get; } = new("Tự động Chat Thế Giới");
    public Switch WatchesZones { get; } = new("Cập nhật khu");

    /// <summary>Where the character belongs.</summary>
    public (int Map, int Zone) Home { get; set; }

    /// <summary>The map to which it is on its way, and whether it only looks around there; null when it isn't.</summary>
    public (int Map, bool IsVisit)? TravelGoal { get; set; }

    /// <summary>The map on which a fight that the player has begun goes on from monster to monster.</summary>
    public int? HuntingGround { get; set; }

    /// <summary>The kinds of monsters to fight; all if there are none.</summary>
    public List<int> Mobs { get; } = [];

    /// <summary>The kinds of things to use again whenever their effect has ended.</summary>
    public List<int> Items { get; } = [];

    /// <summary>How far a value shall grow.</summary>
    public (StatOwner Owner, Stat Stat, int Goal)? Growth { get; set; }

    /// <summary>Which inner power to awaken, and how strong.</summary>
    public (string Name, int Percent)? InnerPower { get; set; }

    /// <summary>The slot and kind of the thing to put stars on, and how many. Another thing in that slot isn't meant.</summary>
    public (int Slot, int Kind, int Stars)? Stars { get; set; }

    /// <summary>What to buy, how many, and how many there were before.</summary>
    public BulkPurchase? Purchase { get; set; }

    /// <summary>The boss that the player wants to meet wherever it shows itself, and whether he does so now.</summary>
    public (string Boss, bool IsOn) Quarry { get; set; } = ("", false);

    /// <summary>What has been told of bosses, the newest first.</summary>
    public List<BossNotice> BossNews { get; } = [];
}

internal sealed record BulkPurchase(Offer Offer, int Count, int Before);
