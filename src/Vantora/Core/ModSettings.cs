using System.Globalization;
using Vantora.Client;

namespace Vantora.Core;

/// <summary>
/// One client's automation settings. Most are kept in one text record, a list of values in an order of the client's own;
/// what both clients share is in <see cref="SharedSettings"/> and only passes through that list.
/// </summary>
internal sealed class ModSettings
{
    private const string SettingsRecord = "ModSettings";
    private const string AutoChatRecord = "ModAutoChat";
    private const string AutoWorldChatRecord = "ModAutoChatTG";
    private const string RadialRecord = "isUseRadialWheel";
    private const string AutoItemRecord = "AutoItemIDs";
    private const string BlockPickRecord = "BlockPickItemIDs";

    private readonly GameClient _client;

    public ModSettings(GameClient client)
    {
        _client = client;
        SetDo1 = new EquipmentSet(client.Records, "SetDo1");
        SetDo2 = new EquipmentSet(client.Records, "SetDo2");
        Load();
    }

    public bool ShowCharsInMap { get; set; } = true;
    public bool IsShowQuickButton { get; set; } = true;
    public bool IsShowXMAPButton { get; set; } = true;
    public bool IsShowTanSatButton { get; set; } = true;
    public bool IsShowZoomMenu { get; set; }

    /// <summary>Beans are eaten when hit points fall below this percentage.</summary>
    public int PercentBeanHP { get; set; } = 20;
    public int PercentBeanMP { get; set; } = 20;
    public bool IsAutoBean { get; set; }
    public bool IsAutoBeanPet { get; set; }
    public int SecondsBean { get; set; }

    public bool NotifBoss { get; set; } = true;
    public bool LineToBoss { get; set; }
    public bool FocusBoss { get; set; }
    public bool ShowInfoPet { get; set; }
    public bool AutoWakeUp { get; set; } = true;
    public bool StartAutoItem { get; set; }

    /// <summary>Automatic attack keeps away from monsters of the strongest kind.</summary>
    public bool NeSieuQuai { get; set; }

    /// <summary>Automatic attack crosses obstacles.</summary>
    public bool VuotDiaHinh { get; set; } = true;

    /// <summary>Automatic attack jumps straight to its target.</summary>
    public bool TelePem { get; set; }
    public bool IsAutoPick { get; set; } = true;
    public bool IsPickAll { get; set; }

    /// <summary>Picks up things that lie far away, too.</summary>
    public bool IsPickDis { get; set; }
    public bool IsBlockPickItems { get; set; }

    /// <summary>Blows sound different. Forgotten when the game ends.</summary>
    public bool IsSound18 { get; set; }

    /// <summary>Magnification of the world that the player chose, 0.5 to 3.</summary>
    public float CameraZoom { get; set; } = 1;

    public bool IsUseRadialWheel { get; private set; } = true;
    public string AutoChat { get; private set; } = "";
    public string AutoChatTG { get; private set; } = "";

    /// <summary>Items that are used automatically, by template.</summary>
    public List<int> AutoItemIds { get; } = [];

    /// <summary>Items that are never picked up, by template.</summary>
    public List<int> BlockPickItemIds { get; } = [];

    public EquipmentSet SetDo1 { get; }
    public EquipmentSet SetDo2 { get; }

    private SharedSettings Shared => _client.App.Settings;

    public void Save()
    {
        var values = _client.Profile.SettingsOrder.Select(setting => SettingForm.Of(setting).Write(this, Shared));
        string text = string.Join(';', values);
        _client.Records.SaveText(SettingsRecord, _client.Profile.EndsSettingsWithSeparator ? text + ';' : text);
    }

    public void SetRadialWheel(bool isOn)
    {
        IsUseRadialWheel = isOn;
        _client.Records.SaveByte(RadialRecord, isOn ? 1 : 0);
    }

    public void SetAutoChat(string text) => _client.Records.SaveText(AutoChatRecord, AutoChat = text);

    public void SetAutoChatTG(string text) => _client.Records.SaveText(AutoWorldChatRecord, AutoChatTG = text);

    public void SetAutoItemIds(string text)
    {
        ReadIds(text, AutoItemIds);
        _client.Records.SaveText(AutoItemRecord, text);
    }

    public void SetBlockPickItemIds(string text)
    {
        ReadIds(text, BlockPickItemIds);
        _client.Records.SaveText(BlockPickRecord, text);
    }

    /// <summary>Stores the never-pick list after a change of its entries.</summary>
    public void SaveBlockPickItemIds() => _client.Records.SaveText(BlockPickRecord, string.Join(',', BlockPickItemIds));

    private void Load()
    {
        var records = _client.Records;
        if (records.LoadText(SettingsRecord) is { Length: > 0 } stored)
        {
            string[] values = stored.Split(';');
            var order = _client.Profile.SettingsOrder;
            for (int i = 0; i < order.Count && i < values.Length; i++)
            {
                var form = SettingForm.Of(order[i]);
                if (!form.IsShared || _client.Profile.OwnsSharedSettings)
                    form.Read(this, Shared, values[i]);
            }
        }

        AutoChat = records.LoadText(AutoChatRecord) ?? "";
        AutoChatTG = records.LoadText(AutoWorldChatRecord) ?? "";
        IsUseRadialWheel = records.LoadByte(RadialRecord) != 0;
        ReadIds(records.LoadText(AutoItemRecord) ?? "", AutoItemIds);
        ReadIds(records.LoadText(BlockPickRecord) ?? "", BlockPickItemIds);
        SetDo1.Load();
        SetDo2.Load();
    }

    /// <summary>Whatever the player put between the numbers; what is no number is skipped.</summary>
    private static void ReadIds(string text, List<int> ids)
    {
        ids.Clear();
        foreach (string piece in text.Split([',', ';', ' '], StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            if (int.TryParse(piece, NumberStyles.Integer, CultureInfo.InvariantCulture, out int id))
                ids.Add(id);
        }
    }
}
