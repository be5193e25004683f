using System.Globalization;

namespace Vantora.Core;

/// <summary>The values of the settings record; each client stores some of them in an order of its own.</summary>
internal enum StoredSetting
{
    TargetFps, ShowCharsInMap, IsShowQuickButton, IsShowXMAPButton, PercentBeanHP, PercentBeanMP, NotifBoss, ReadType,
    IsImageTransform, IsDebugLog, HideNotch, NeSieuQuai, VuotDiaHinh, TelePem, IsAutoPick, IsPickAll, IsPickDis, IsAutoBean,
    IsAutoBeanPet, SecondsBean, LineToBoss, FocusBoss, AutoWakeUp, ShowInfoPet, IsGridInven, GameSpeed, IsShowZoomMenu,
    CameraZoom, IsShowTanSatButton, StartAutoItem, IsBlockPickItems,
}

/// <summary>How one setting is written as text and read back.</summary>
internal sealed record SettingForm(
    bool IsShared,
    Func<ModSettings, SharedSettings, string> Write,
    Action<ModSettings, SharedSettings, string> Read)
{
    private static readonly Dictionary<StoredSetting, SettingForm> Forms = new()
    {
        [StoredSetting.TargetFps] = Shared(s => Text(s.TargetFps), (s, text) => s.SetTargetFps(text)),
        [StoredSetting.ReadType] = Shared(s => Text(s.NumberWidth.ReadType), (s, text) => s.NumberWidth.ReadType = Number(text, 0)),
        [StoredSetting.IsImageTransform] = Shared(s => Text(s.IsImageTransform), (s, text) => s.IsImageTransform = text == "1"),
        [StoredSetting.IsDebugLog] = Shared(s => Text(s.IsDebugLog), (s, text) => s.IsDebugLog = text == "1"),
        [StoredSetting.HideNotch] = Shared(s => Text(s.HideNotch), (s, text) => s.HideNotch = text == "1"),
        [StoredSetting.IsGridInven] = Shared(s => Text(s.IsGridInven), (s, text) => s.IsGridInven = text == "1"),
        [StoredSetting.GameSpeed] = Shared(s => Text(s.GameSpeed), (s, text) => s.GameSpeed = Fraction(text) ?? SharedSettings.DefaultGameSpeed),

        [StoredSetting.ShowCharsInMap] = Flag(m => m.ShowCharsInMap, (m, on) => m.ShowCharsInMap = on),
        [StoredSetting.IsShowQuickButton] = Flag(m => m.IsShowQuickButton, (m, on) => m.IsShowQuickButton = on),
        [StoredSetting.IsShowXMAPButton] = Flag(m => m.IsShowXMAPButton, (m, on) => m.IsShowXMAPButton = on),
        [StoredSetting.NotifBoss] = Flag(m => m.NotifBoss, (m, on) => m.NotifBoss = on),
        [StoredSetting.NeSieuQuai] = Flag(m => m.NeSieuQuai, (m, on) => m.NeSieuQuai = on),
        [StoredSetting.VuotDiaHinh] = Flag(m => m.VuotDiaHinh, (m, on) => m.VuotDiaHinh = on),
        [StoredSetting.TelePem] = Flag(m => m.TelePem, (m, on) => m.TelePem = on),
        [StoredSetting.IsAutoPick] = Flag(m => m.IsAutoPick, (m, on) => m.IsAutoPick = on),
        [StoredSetting.IsPickAll] = Flag(m => m.IsPickAll, (m, on) => m.IsPickAll = on),
        [StoredSetting.IsPickDis] = Flag(m => m.IsPickDis, (m, on) => m.IsPickDis = on),
        [StoredSetting.IsAutoBean] = Flag(m => m.IsAutoBean, (m, on) => m.IsAutoBean = on),
        [StoredSetting.IsAutoBeanPet] = Flag(m => m.IsAutoBeanPet, (m, on) => m.IsAutoBeanPet = on),
        [StoredSetting.LineToBoss] = Flag(m => m.LineToBoss, (m, on) => m.LineToBoss = on),
        [StoredSetting.FocusBoss] = Flag(m => m.FocusBoss, (m, on) => m.FocusBoss = on),
        [StoredSetting.AutoWakeUp] = Flag(m => m.AutoWakeUp, (m, on) => m.AutoWakeUp = on),
        [StoredSetting.ShowInfoPet] = Flag(m => m.ShowInfoPet, (m, on) => m.ShowInfoPet = on),
        [StoredSetting.IsShowZoomMenu] = Flag(m => m.IsShowZoomMenu, (m, on) => m.IsShowZoomMenu = on),
        [StoredSetting.IsShowTanSatButton] = Flag(m => m.IsShowTanSatButton, (m, on) => m.IsShowTanSatButton = on),
        [StoredSetting.StartAutoItem] = Flag(m => m.StartAutoItem, (m, on) => m.StartAutoItem = on),
        [StoredSetting.IsBlockPickItems] = Flag(m => m.IsBlockPickItems, (m, on) => m.IsBlockPickItems = on),

        [StoredSetting.PercentBeanHP] = Own(m => Text(m.PercentBeanHP), (m, text) => m.PercentBeanHP = Number(text, 20)),
        [StoredSetting.PercentBeanMP] = Own(m => Text(m.PercentBeanMP), (m, text) => m.PercentBeanMP = Number(text, 20)),
        [StoredSetting.SecondsBean] = Own(m => Text(m.SecondsBean), (m, text) => m.SecondsBean = Number(text, 0)),
        [StoredSetting.CameraZoom] = Own(m => Text(m.CameraZoom), (m, text) => m.CameraZoom = Fraction(text) is { } zoom ? (float)Math.Clamp(zoom, 0.5, 3) : m.CameraZoom),
    };

    public static SettingForm Of(StoredSetting setting) => Forms[setting];

    private static SettingForm Shared(Func<SharedSettings, string> write, Action<SharedSettings, string> read) =>
        new(true, (_, shared) => write(shared), (_, shared, text) => read(shared, text));

    private static SettingForm Own(Func<ModSettings, string> write, Action<ModSettings, string> read) =>
        new(false, (own, _) => write(own), (own, _, text) => read(own, text));

    private static SettingForm Flag(Func<ModSettings, bool> get, Action<ModSettings, bool> set) =>
        Own(own => Text(get(own)), (own, text) => set(own, text == "1"));

    private static string Text(bool value) => value ? "1" : "0";

    private static string Text(int value) => value.ToString(CultureInfo.InvariantCulture);

    private static string Text(double value) => ((float)value).ToString(CultureInfo.InvariantCulture);

    private static int Number(string text, int otherwise) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : otherwise;

    private static double? Fraction(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float value) && float.IsFinite(value) ? value : null;
}
