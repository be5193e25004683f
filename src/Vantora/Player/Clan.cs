using Vantora.Data;

namespace Vantora.Player;

/// <summary>The player's clan and his place in it, and the clans that he looks at.</summary>
internal sealed class Clan
{
    /// <summary>Null while he has none.</summary>
    public ClanInfo? Info { get; set; }

    public ClanRole Role { get; set; }
    public List<ClanMember> Members { get; } = [];
    public ClanBoard Board { get; } = new();

    /// <summary>What the last answer of the server was about.</summary>
    public ClanView View { get; set; }

    /// <summary>Clans by the last search; null until there was one.</summary>
    public ClanInfo[]? Found { get; set; }

    /// <summary>Members of another clan that the player wanted to see.</summary>
    public ClanMember[] OthersMembers { get; set; } = [];

    /// <summary>Emblems that can be bought.</summary>
    public Emblem[] EmblemsForSale { get; set; } = [];

    /// <summary>Small images of emblems by their number; empty until the server has sent them.</summary>
    public Dictionary<int, int[]> EmblemImages { get; } = [];

    /// <summary>Small image of an emblem; -1 until the server has sent it.</summary>
    public int EmblemOf(int emblemId) => EmblemImages.TryGetValue(emblemId, out int[]? images) && images.Length > 0 ? images[0] : -1;

    public int EmblemOf(ClanInfo clan) => EmblemOf(clan.EmblemId);

    public void Leave()
    {
        Info = null;
        Found = null;
        OthersMembers = [];
        Members.Clear();
        Board.Clear();
    }
}

internal enum ClanRole
{
    Leader = 0,
    Deputy = 1,
    Member = 2,
}

internal enum ClanView
{
    /// <summary>The own clan's messages; the search for whoever has no clan.</summary>
    Home,
    Found,
    OthersMembers,
}

/// <summary>The player's clan, or one that he found.</summary>
internal sealed class ClanInfo
{
    public int Id { get; set; }

    public int EmblemId { get; set; }
    public string Name { get; set; } = "";
    public string Slogan { get; set; } = "";

    /// <summary>Seconds since 1970.</summary>
    public int FoundedAt { get; set; }
    public string PointsText { get; set; } = "";
    public int MemberCount { get; set; }
    public int MaxMembers { get; set; } = 50;
    public string LeaderName { get; set; } = "";
    public int Level { get; set; }
    public int CapsulePoints { get; set; }
}

/// <param name="PowerText">Power in the server's words.</param>
/// <param name="Given">How often the member has given beans.</param>
/// <param name="Received">How often the member has received some.</param>
/// <param name="ClanCapsules">Capsules that the member has earned for the clan.</param>
/// <param name="OwnCapsules">Capsules of the member's own.</param>
/// <param name="JoinedAt">Seconds since 1970.</param>
/// <param name="LastCaveAt">When the member last went to the clan's cave, in seconds since 1970.</param>
internal sealed record ClanMember(
    int Id, Figure Figure, string Name, ClanRole Role, string PowerText, int Given, int Received, int ClanCapsules, int OwnCapsules, int JoinedAt, int LastCaveAt);
