using Vantora.Client;

namespace Vantora.Core.Settings;

/// <summary>
/// What the player has set in one client: how each setting is called, how it starts, what it may be and which record keeps it.
/// Those without a record of their own are kept in one list, whose order the client's profile knows.
/// </summary>
internal sealed class ClientSettings(RecordStore records, bool startsInLowGraphics)
{
    public static ClientSettings Load(GameClient client)
    {
        var settings = new ClientSettings(client.Records, client.Profile.StartsInLowGraphics || client.App.Settings.SmallWindow.IsOn);
        SettingRecords.InList(client.Profile.SettingsList(settings, client.App.Settings), client.Records, "ModSettings", client.Profile.EndsSettingsWithSeparator);
        if (client.Profile.FiltersWhatIsListed)
        {
            settings.NeverPicked.Filter = settings.FiltersPicking;
            settings.FiltersPicking.IsOn |= settings.NeverPicked.Ids.Count > 0;
        }

        return settings;
    }

    /// <summary>Light around characters of high rank.</summary>
    public Switch PaintsAura { get; } = new Switch("Hiệu ứng nguyên hồn", isOn: true).InByte(records, "isPaintAura");

    /// <summary>Light of spirit force around characters.</summary>
    public Switch PaintsSpiritForce { get; } = new Switch("Hào quang linh khí", isOn: true).InByte(records, "isPaintAura2");
    public Switch EffectsOnPeople { get; } = new Switch("Hiệu ứng Đánh Người & Boss", isOn: true).InByte(records, "EffSkillBoss");
    public Switch EffectsOnMobs { get; } = new Switch("Hiệu ứng Đánh Quái", isOn: true).InByte(records, "EffSkillMob");
    public Switch Sound { get; } = new Switch("Âm thanh Game", isOn: true).InByte(records, "isPlaySound");
    public Switch HidesServerNotices { get; } = new Switch("Ẩn thông báo từ máy chủ").InByte(records, "serverchat");

    /// <summary>No weather, scenery effects or auras, from the next start on.</summary>
    public Switch LowGraphics { get; } = new Switch("Cấu hình thấp", startsInLowGraphics).InByte(records, "lowGraphic");

    /// <summary>As which kind of client this one introduces itself; servers may name another kind.</summary>
    public Amount<int> ClientType { get; } = new Amount<int>("", start: 4, least: 0, most: 7).InByte(records, "clienttype");
    public Switch RadialMenu { get; } = new Switch("Bánh xe cảm ứng", isOn: true).InByte(records, "isUseRadialWheel");

    /// <summary>A stick and skill buttons on the screen, for fingers.</summary>
    public Switch Stick { get; } = new Switch("Bàn phím ảo", isOn: true).InByte(records, "analog");

    public Words AutoChat { get; } = new Words().InText(records, "ModAutoChat");
    public Words AutoWorldChat { get; } = new Words().InText(records, "ModAutoChatTG");

    /// <summary>What the player's own chat button says.</summary>
    public Words ButtonChat { get; } = new Words().InText(records, "ButtonChat");

    /// <summary>The buttons that the player put on the screen.</summary>
    public Words OwnButtons { get; } = new Words().InText(records, "ModAddOnButtons");
    public IdList AutoItems { get; } = new IdList().InText(records, "AutoItemIDs");
    public IdList NeverPicked { get; } = new IdList().InText(records, "BlockPickItemIDs");
    public EquipmentSet Set1 { get; } = new EquipmentSet().InText(records, "SetDo1");
    public EquipmentSet Set2 { get; } = new EquipmentSet().InText(records, "SetDo2");

    public Switch ShowsPeople { get; } = new("Nhân vật trong khu", isOn: true);
    public Switch ShowsPet { get; } = new("Thông tin Đạo Lữ");
    public Switch ShowsHelperButton { get; } = new("Nút Trợ năng", isOn: true);
    public Switch ShowsTravelButton { get; } = new("Nút XMAP", isOn: true);
    public Switch ShowsClearingButton { get; } = new("Nút Tàn sát", isOn: true);
    public Switch ShowsZoomSlider { get; } = new("Nút Zoom");

    /// <summary>Magnification of the world that the player chose.</summary>
    public Amount<float> CameraZoom { get; } = new("Zoom", start: 1, least: 0.5f, most: 3) { IsClamped = true };

    public Switch AutoBean { get; } = new("Tự động ăn đan");
    public Switch AutoBeanForPet { get; } = new("Buff đan cho Đạo Lữ");

    /// <summary>Beans are eaten when hit points fall below this percentage.</summary>
    public Amount<int> BeanHpPercent { get; } = new("% HP", start: 20, least: 1, most: 100);
    public Amount<int> BeanKiPercent { get; } = new("% MP", start: 20, least: 1, most: 100);
    public Amount<int> BeanSeconds { get; } = new("Thời gian ăn đan", start: 0, least: 0, most: int.MaxValue);
    public Switch AutoItem { get; } = new("Auto item");
    public Switch AutoRevive { get; } = new("Tự động hồi sinh", isOn: true);

    public Switch BossNotices { get; } = new("Thông báo BOSS", isOn: true);
    public Switch BossLine { get; } = new("Kẻ đường tới BOSS");
    public Switch BossFocus { get; } = new("Focus BOSS");

    public Switch AvoidsStrongMobs { get; } = new("Né siêu quái");
    public Switch CrossesTerrain { get; } = new("Vượt địa hình", isOn: true);
    public Switch JumpsToTarget { get; } = new("Dịch chuyển đến quái", isOn: true);
    public Switch AutoPick { get; } = new("Tự động nhặt");

    /// <summary>Picks up what belongs to others, too.</summary>
    public Switch PicksAll { get; } = new("Nhặt tất cả");
    public Switch PicksFar { get; } = new("Nhặt xa");

    /// <summary>Leaves lying what <see cref="NeverPicked"/> names.</summary>
    public Switch FiltersPicking { get; } = new("Lọc không nhặt");

    /// <summary>Blows sound different.</summary>
    public Switch Sound18 { get; } = new Switch("Âm Thanh 18+").Forgotten();
}
