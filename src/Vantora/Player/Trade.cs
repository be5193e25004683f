using Vantora.Data;

namespace Vantora.Player;

/// <summary>Two players exchange things: first each locks what he gives, then both confirm.</summary>
internal sealed class Trade(int partnerId, string partnerName)
{
    public int PartnerId { get; } = partnerId;
    public string PartnerName { get; } = partnerName;

    /// <summary>What the player gives. Each item knows its slot in his bag.</summary>
    public List<Item> Given { get; } = [];
    public int GoldGiven { get; set; }
    public bool IsLocked { get; set; }
    public bool IsConfirmed { get; set; }

    /// <summary>What the partner gives; known once he has locked it.</summary>
    public Item[] Received { get; set; } = [];
    public int GoldReceived { get; set; }
    public bool IsPartnerLocked { get; set; }

    public bool Gives(int bagSlot) => Given.Exists(item => item.Slot == bagSlot);

    public void TakeBack(int bagSlot) => Given.RemoveAll(item => item.Slot == bagSlot);
}
