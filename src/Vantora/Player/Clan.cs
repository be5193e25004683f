using Vantora.Data;

namespace Vantora.Player;

/// <summary>The player's clan and his place in it.</summary>
internal sealed class Clan
{
    /// <summary>Null while he has none.</summary>
    public ClanInfo? Info { get; set; }

    /// <summary>0 leader, 1 deputy, 2 member.</summary>
    public int Role { get; set; }
}
