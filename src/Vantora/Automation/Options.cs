using Vantora.Automation.Actions;
using Vantora.Client;
using Vantora.Ui;

namespace Vantora.Automation;

/// <summary>Rows of the panel's lists, and the actions that they lead to. A row without a caption of its own is called as its action.</summary>
internal static class Options
{
    public static readonly (ActionId Action, string? Caption)[] Functions =
    [
        (ActionId.AutoSignIn, "Tự Động Đăng Nhập"),
        (ActionId.GoBack, "GoBack Map & Khu Up"),
        (ActionId.ClearAfterGoBack, "Bật Tàn Sát Sau Khi GoBack"),
        (ActionId.AutoItem, "Auto item"),
        (ActionId.AutoItemList, "Danh sách ID item"),
        (ActionId.ShowPeople, "Nhân Vật Trong Khu"),
        (ActionId.ShowPet, "Thông Tin Đạo Lữ"),
        (ActionId.AutoBeanForPet, "Auto đan cho Đạo Lữ"),
        (ActionId.BossNotices, "Thông Báo Boss"),
        (ActionId.BossLine, "Đường Kẻ Tới Boss"),
        (ActionId.BossFocus, "Focus Boss"),
        (ActionId.FilterPicking, "Lọc không nhặt"),
        (ActionId.NeverPickedList, "Danh sách ID không nhặt"),
        (ActionId.AutoPick, "Tự Động Lụm Vật Phẩm"),
        (ActionId.PickAll, "Nhặt Tất Cả"),
        (ActionId.PickFar, "Nhặt Xa"),
        (ActionId.AvoidStrongMobs, "Né Siêu Quái"),
        (ActionId.CrossTerrain, "Vượt Địa Hình"),
        (ActionId.JumpToTarget, "Dịch Chuyển Khi Tàn Sát"),
        (ActionId.AutoRevive, "Tự Động Hồi Sinh"),
        (ActionId.UpdateZones, "Update Số Người Trong Đổi Khu"),
        (ActionId.ExportSettings, null),
        (ActionId.ImportSettings, null),
    ];

    public static readonly (ActionId Action, string? Caption)[] Game =
    [
        (ActionId.Aura, null),
        (ActionId.SpiritForce, null),
        (ActionId.EffectsOnPeople, null),
        (ActionId.EffectsOnMobs, null),
        (ActionId.Sound, null),
        (ActionId.StartSound, null),
        (ActionId.ZoomLevel, null),
        (ActionId.LowGraphics, null),
        (ActionId.Stick, null),
    ];

    public static readonly (ActionId Action, string? Caption)[] OfServer = [(ActionId.AutoRevive, Texts.AutoRevive)];

    public static Choice[] List(GameClient client, (ActionId Action, string? Caption)[] rows) =>
    [
        .. from row in rows
           let action = ActionTable.Find(row.Action, client)
           where action is not null
           let choice = action.ToChoice(client)
           select row.Caption is null ? choice : choice with { Caption = row.Caption },
    ];
}
