namespace Vantora.LocalServer.Accounts;

internal enum Behaviour
{
    Follows = 0,
    Protects = 1,
    Attacks = 2,
    StaysHome = 3,
}

/// <summary>All that is kept of somebody who goes with a character.</summary>
internal sealed class FollowerRecord : Growth
{
    public const int BodySlots = 8;

    public Behaviour Behaviour { get; set; }

    public OwnedItem?[] Body { get; set; } = new OwnedItem?[BodySlots];
}
