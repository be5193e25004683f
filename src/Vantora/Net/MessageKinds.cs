namespace Vantora.Net;

// Kinds that the server names inside its messages.

internal enum HoldChange
{
    Ends = 0,
    Begins = 1,
    AllEnd = 2,
}

internal enum HoldTarget
{
    Character = 0,
    Monster = 1,
}

/// <summary>Why a character's life is told.</summary>
internal enum LifeNews
{
    Plain = 0,
    Refreshed = 1,
    Hit = 2,
}

internal enum PowerGain
{
    Power = 0,
    Potential = 1,
    Both = 2,
}
