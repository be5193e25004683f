using Vantora.Data;

namespace Vantora.Player;

/// <summary>The cards of monsters and people that the player collects. Those that he uses lend him some of their strength.</summary>
internal sealed class CardBook
{
    /// <summary>Every card that there is, in the server's order.</summary>
    public IReadOnlyList<Card> All { get; private set; } = [];
    public IReadOnlyList<Card> InUse { get; private set; } = [];

    /// <summary>How many of them the player has.</summary>
    public int OwnedCount { get; private set; }

    public void Fill(IReadOnlyList<Card> cards)
    {
        All = cards;
        Count();
    }

    public Card? Find(int id) => All.FirstOrDefault(card => card.Id == id);

    /// <summary>A card has changed.</summary>
    public void Count()
    {
        InUse = [.. All.Where(static card => card.IsInUse)];
        OwnedCount = All.Count(static card => card.Level > 0);
    }
}

/// <param name="Id">The server's name for it.</param>
/// <param name="Number">Its place in the collection, from 1.</param>
internal sealed record Card(int Id, int Number)
{
    /// <summary>Small image.</summary>
    public int IconId { get; init; }

    /// <summary>How precious it is, from 0.</summary>
    public int Rank { get; init; }

    /// <summary>Kind of the monster that it shows; -1 for a person.</summary>
    public int MobId { get; init; } = -1;

    /// <summary>Head, body, legs and bag of the person that it shows.</summary>
    public int[] Parts { get; init; } = [];
    public string Name { get; init; } = "";
    public string Info { get; init; } = "";

    /// <summary>What it lends, and from which level on.</summary>
    public ItemAttribute[] Gifts { get; init; } = [];

    /// <summary>0 while the player doesn't have it.</summary>
    public int Level { get; set; }
    public bool IsInUse { get; set; }

    /// <summary>The way to the next level.</summary>
    public int Progress { get; set; }
    public int Goal { get; set; }

    public bool IsComplete => Goal > 0 && Progress == Goal;

    /// <summary>Some gifts come with the card, others only while it is in use and has grown far enough.</summary>
    public bool Gives(ItemAttribute gift) => Level > 0 && (gift.ActivationLevel == 0 || (IsInUse && Level >= gift.ActivationLevel));
}
