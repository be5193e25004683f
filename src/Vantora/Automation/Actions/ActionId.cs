namespace Vantora.Automation.Actions;

/// <summary>The numbers by which stored buttons and everything else in the program name the actions of the player's automation.</summary>
internal enum ActionId
{
    // Fighting
    ClearingMenu = 10,
    ClearMobs = 11,
    ClearBosses = 12,
    AutoKill = 13,
    AvoidStrongMobs = 14,
    CrossTerrain = 15,
    JumpToTarget = 16,
    GoBack = 17,
    ForgetClearingList = 18,
    ClearMobsButton = 1011,
    AutoKillCommand = 1018,
    ClearBossesButton = 1026,
    AutoKillButton = 1029,
    ClearAfterGoBack = 1030,

    // Things on the ground
    PickingMenu = 30,
    AutoPick = 31,
    PickAll = 32,
    PickFar = 33,
    FilterPicking = 34,
    NeverPickedList = 35,
    ForgetNeverPicked = 37,

    // Beans, the pet
    BeanMenu = 40,
    AutoBean = 41,
    BeanHp = 42,
    BeanKi = 43,
    BeanSeconds = 44,
    AutoBeanForPet = 45,
    ShowPet = 62,
    OpenPet = 1010,

    // Bosses
    BossMenu = 50,
    BossNotices = 51,
    BossLine = 52,
    BossFocus = 53,
    LocateBoss = 54,
    StopBossTravel = 108,
    FocusBossNow = 1008,
    AskBoss = 1016,
    BossList = 1017,

    // What goes on by itself
    FunctionMenu = 60,
    UpdateZones = 61,
    ShowPeople = 63,
    AutoChat = 64,
    AutoWorldChat = 65,
    AutoRevive = 66,
    AutoSignIn = 67,
    ChangeAddress = 109,
    LuckyWheel = 68,
    Crystals = 69,

    // Skills in their slots
    LoadSkills = 87,
    PresetSkills = 20007,
    SaveSkills = 20010,
    ForgetSkills = 20011,

    // Other players, and what the server tells
    ZoneList = 1002,
    Trade = 1009,
    ReloadZone = 1019,
    CheckEffects = 1020,
    AboutMe = 1021,
    AboutPet = 1022,
    InfoMenu = 1024,
    AskMox = 1025,

    // Things from the bag
    Capsule = 1000,
    Earring = 1001,
    UseItem = 1007,
    ButtonChat = 1012,
    Set1Button = 1027,
    Set2Button = 1028,
    SetMenu = 20000,
    WearSet1 = 20001,
    WearSet2 = 20002,
    ForgetSets = 20003,
    AutoItemMenu = 20004,
    AutoItem = 20005,
    AutoItemList = 20006,

    // Travelling
    TravelMenu = 999,
    ExitRight = 1003,
    ExitMiddle = 1004,
    ExitLeft = 1005,

    // Buttons on the screen
    ShowTravelButton = 881,
    ShowHelperButton = 882,
    ShowClearingButton = 8821,
    RadialMenu = 8822,
    AddShortcut = 883,
    ForgetShortcuts = 886,
    ShortcutMenu = 889,
    MainMenu = 1006,

    // The program
    SettingsMenu = 80,
    OpenSecond = 81,
    CloseSecond = 82,
    LowGraphics = 83,
    GameSpeed = 84,
    RunSpeed = 85,
    TargetFps = 86,
    Sound18 = 1031,
    ZoomSlider = 8881,
    GridBag = 20008,

    // The player's own music
    Music = 89,
    RestartTrack = 891,
    NextTrack = 1013,
    PauseTrack = 1014,
    PreviousTrack = 1015,

    // Without a number of old: from here on, keys and lists alone lead to them
    StepLeft = 30_000,
    StepRight,
    StepUp,
    StepDown,
    FirstEffect,
    SecondEffect,
    ThirdEffect,
    StopOrPickUp,
    StrengthPill,
    ThunderPill,
    DragonPill,
    ExportSettings,
    ImportSettings,
    DebugLog,
    NextReadType,
    Aura,
    SpiritForce,
    EffectsOnPeople,
    EffectsOnMobs,
    Sound,
    StartSound,
    ZoomLevel,
    WorldChat,
    Stick,
    StopWork,
}
