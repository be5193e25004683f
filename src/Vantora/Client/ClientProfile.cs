using Vantora.Core;

namespace Vantora.Client;

/// <summary>Everything in which the two clients of the program differ.</summary>
internal sealed record ClientProfile
{
    public required int Number { get; init; }

    /// <summary>Name of the client's tab, as stored buttons and settings know it.</summary>
    public required string TabName { get; init; }

    /// <summary>Folder of the client's records below the data folder; empty for the data folder itself.</summary>
    public required string RecordFolder { get; init; }

    /// <summary>Always in low graphics, whatever the player stored for the first client.</summary>
    public bool StartsInLowGraphics { get; init; }

    /// <summary>Quitting this client ends the program; otherwise it closes only itself.</summary>
    public bool EndsProgram { get; init; }

    /// <summary>The music that the player put into the music folder sounds only from this client.</summary>
    public bool PlaysOwnMusic { get; init; }

    /// <summary>Settings that both clients share are read from this client's records.</summary>
    public bool OwnsSharedSettings { get; init; }

    /// <summary>The values of the stored settings list, in their order.</summary>
    public required IReadOnlyList<StoredSetting> SettingsOrder { get; init; }

    /// <summary>The stored settings list has a separator after its last value, too.</summary>
    public bool EndsSettingsWithSeparator { get; init; }

    /// <summary>Offers the choice of window and frame rate, which hold for the whole program.</summary>
    public bool HasPresets { get; init; }

    /// <summary>How long the notice that waits for the server blocks input, in ticks.</summary>
    public int WaitingNoticeTicks { get; init; }

    /// <summary>Values in the head-up display in the short form 1.5K instead of all digits.</summary>
    public bool ShortHudNumbers { get; init; }

    /// <summary>Speech bubbles show the speaker's head alone instead of the whole figure.</summary>
    public bool BubbleShowsHead { get; init; }

    /// <summary>Things that are never to be picked up by themselves are only taken after a question.</summary>
    public bool AsksForBlockedItems { get; init; }

    /// <summary>Picture of the button that leads to the other client.</summary>
    public string SwitchPicture { get; init; } = "mainImage/changetab";

    public static readonly ClientProfile First = new()
    {
        Number = 1,
        TabName = "Main",
        RecordFolder = "",
        EndsProgram = true,
        PlaysOwnMusic = true,
        HasPresets = true,
        OwnsSharedSettings = true,
        SettingsOrder = Enum.GetValues<StoredSetting>(),
        WaitingNoticeTicks = 100,
    };

    public static readonly ClientProfile Second = new()
    {
        Number = 2,
        TabName = "Main2",
        RecordFolder = "second",
        StartsInLowGraphics = true,
        SettingsOrder =
        [
            StoredSetting.TargetFps, StoredSetting.ShowCharsInMap, StoredSetting.IsShowQuickButton, StoredSetting.IsShowXMAPButton,
            StoredSetting.PercentBeanHP, StoredSetting.PercentBeanMP, StoredSetting.NotifBoss, StoredSetting.ShowInfoPet,
            StoredSetting.IsAutoBeanPet, StoredSetting.LineToBoss, StoredSetting.FocusBoss, StoredSetting.IsAutoPick,
            StoredSetting.IsPickAll, StoredSetting.IsPickDis, StoredSetting.NeSieuQuai, StoredSetting.VuotDiaHinh,
            StoredSetting.TelePem, StoredSetting.AutoWakeUp, StoredSetting.IsShowTanSatButton, StoredSetting.StartAutoItem,
            StoredSetting.IsBlockPickItems,
        ],
        EndsSettingsWithSeparator = true,
        WaitingNoticeTicks = 1000,
        ShortHudNumbers = true,
        BubbleShowsHead = true,
        AsksForBlockedItems = true,
        SwitchPicture = "mainImage/changetab2",
    };
}
