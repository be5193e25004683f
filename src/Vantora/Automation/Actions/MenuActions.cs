namespace Vantora.Automation.Actions;

/// <summary>The menus of the key "x" and what each of them offers.</summary>
internal static class MenuActions
{
    public static readonly GameAction[] All =
    [
        new MenuPage(ActionId.MainMenu, "Menu MOD", "Mọi chức năng tự động",
            ActionId.StopWork, ActionId.TravelMenu, ActionId.ClearingMenu, ActionId.BeanMenu, ActionId.SetMenu, ActionId.FunctionMenu, ActionId.SettingsMenu),
        new MenuPage(ActionId.BeanMenu, "Đan", "Khi nào tự ăn đan",
            ActionId.AutoBean, ActionId.BeanHp, ActionId.BeanKi, ActionId.BeanSeconds)
        { Icon = "icon-menu-dan" },
        new MenuPage(ActionId.SetMenu, "Đổi Set\nNhanh", "Thay cả bộ đồ bằng một lần bấm",
            ActionId.WearSet1, ActionId.WearSet2, ActionId.ForgetSets)
        { Icon = "icon-menu-set" },
        new MenuPage(ActionId.FunctionMenu, "Chức năng\nVip", "Việc tự động và các ô skill",
            ActionId.AddShortcut, ActionId.ShortcutMenu, ActionId.Crystals, ActionId.LuckyWheel, ActionId.AutoChat, ActionId.AutoWorldChat,
            ActionId.LoadSkills, ActionId.SaveSkills, ActionId.ForgetSkills, ActionId.PresetSkills)
        { Icon = "icon-menu-chucnang" },
        new MenuPage(ActionId.SettingsMenu, "Cài Đặt\nGame", "Tốc độ, âm thanh, cửa sổ thứ hai",
            ActionId.CloseSecond, ActionId.OpenSecond, ActionId.TargetFps, ActionId.GameSpeed, ActionId.RunSpeed, ActionId.Sound18, ActionId.Music,
            ActionId.NeverPickedList, ActionId.ZoomSlider, ActionId.GridBag)
        { Icon = "icon-menu-caidat" },
        new MenuPage(ActionId.BossMenu, "Boss", "Báo và chỉ đường tới boss",
            ActionId.BossNotices, ActionId.BossLine, ActionId.BossFocus),
        new MenuPage(ActionId.PickingMenu, "Lọc đồ", "Những đồ không nhặt",
            ActionId.FilterPicking, ActionId.NeverPickedList),
        new MenuPage(ActionId.AutoItemMenu, "Auto item", "Những đồ tự dùng",
            ActionId.AutoItem, ActionId.AutoItemList),
        new MenuPage(ActionId.InfoMenu, "Thông tin", "Hỏi máy chủ về bạn",
            ActionId.AboutMe, ActionId.AboutPet, ActionId.CheckEffects),
    ];
}
