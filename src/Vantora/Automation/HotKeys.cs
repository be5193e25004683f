using Vantora.Automation.Actions;

namespace Vantora.Automation;

/// <summary>Letters that lead to an action, alone and together with Control.</summary>
internal static class HotKeys
{
    /// <summary>In the order in which the list of keys shows them.</summary>
    public static readonly (char Key, ActionId Action, string Description)[] Plain =
    [
        ('a', ActionId.StepLeft, "Dịch trái"),
        ('w', ActionId.StepUp, "Dịch lên"),
        ('s', ActionId.StepDown, "Dịch xuống"),
        ('d', ActionId.StepRight, "Dịch phải"),
        ('e', ActionId.OpenPet, "Mở tab Đạo Lữ"),
        ('h', ActionId.AutoRevive, "Tự động hồi sinh"),
        ('x', ActionId.MainMenu, "Mở menu MOD"),
        ('f', ActionId.Earring, "Dùng earring"),
        ('c', ActionId.Capsule, "Dùng capsule"),
        ('m', ActionId.ZoneList, "Mở tab khu vực"),
        ('t', ActionId.ClearMobs, "Tàn sát"),
        ('n', ActionId.AutoPick, "Tự động nhặt vật phẩm"),
        ('j', ActionId.ExitLeft, "Dịch map trái"),
        ('k', ActionId.ExitMiddle, "Dịch map giữa"),
        ('l', ActionId.ExitRight, "Dịch map phải"),
        ('g', ActionId.Trade, "Giao dịch"),
        ('u', ActionId.ShowPet, "Thông tin Đạo Lữ"),
        ('q', ActionId.StopOrPickUp, "Huỷ tự động VQMM, Pha lê hoá"),
        ('z', ActionId.ClearBosses, "Mở tsboss"),
        ('i', ActionId.ThirdEffect, "Bật Thần Ma"),
        ('o', ActionId.FirstEffect, "Bật Ma Hóa "),
        ('p', ActionId.SecondEffect, "Bật Phật Hóa"),
        ('b', ActionId.AskMox, ""),
        ('v', ActionId.BossList, ""),
    ];

    public static readonly (char Key, ActionId Action, string Description)[] WithControl =
    [
        ('z', ActionId.StrengthPill, "dùng bạo lực đan"),
        ('x', ActionId.ThunderPill, "dùng lôi tâm đan"),
        ('c', ActionId.DragonPill, "dùng bạo long đan"),
    ];

    /// <summary>A key does the same with and without Control, unless there is another meaning for it.</summary>
    public static ActionId? Find(char key, bool isControl) =>
        (isControl ? Find(WithControl, key) : null) ?? Find(Plain, key);

    private static ActionId? Find((char Key, ActionId Action, string)[] keys, char key)
    {
        foreach (var (letter, action, _) in keys)
        {
            if (letter == key)
                return action;
        }

        return null;
    }
}
