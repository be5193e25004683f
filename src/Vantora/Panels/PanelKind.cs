namespace Vantora.Panels;

/// <summary>What the large panel can show. <see cref="PanelKinds"/> says which pages each kind has.</summary>
internal enum PanelKind
{
    MainMenu,
    Shop,

    /// <summary>Where players sell to each other.</summary>
    Market,
    Chest,
    Zones,
    Inbox,
    Achievements,

    /// <summary>What one can do with another character.</summary>
    CharActions,
    Friends,
    Forge,
    Trade,
    Destinations,

    /// <summary>Where the character can go by itself.</summary>
    Maps,
    Ranking,
    Enemies,
    Flags,
    Settings,
    Account,
    Pet,
    Companion,
    ServerFunctions,
    ChatCommands,
    ChatCommandText,

    /// <summary>Lists with titles that the server makes up.</summary>
    InfoTabs,
    AutoFunctions,
    Bosses,
    HitEffects,
}
