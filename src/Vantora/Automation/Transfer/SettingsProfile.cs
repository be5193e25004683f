using System.Text.Encodings.Web;
using System.Text.Json;
using Vantora.Client;
using Vantora.Core.Settings;

namespace Vantora.Automation.Transfer;

/// <summary>Everything that a settings code carries, and how it is written there.</summary>
internal static class SettingsProfile
{
    /// <summary>No player writes more, and records hold no more than a few times as much.</summary>
    private const int LongestText = 10_000;

    private static readonly Field[] Fields =
    [
        new("v", Form.Number, "2"),
        Field.Of("targetFps", Form.Number, "60", static client => client.App.Settings.TargetFps),
        Field.Of("showCharsInMap", Form.Flag, "1", static client => client.Settings.ShowsPeople),
        Field.Of("isShowQuickButton", Form.Flag, "1", static client => client.Settings.ShowsHelperButton),
        Field.Of("isShowXMAPButton", Form.Flag, "1", static client => client.Settings.ShowsTravelButton),
        Field.Of("percentBeanHP", Form.Number, "20", static client => client.Settings.BeanHpPercent),
        Field.Of("percentBeanMP", Form.Number, "20", static client => client.Settings.BeanKiPercent),
        Field.Of("notifBoss", Form.Flag, "1", static client => client.Settings.BossNotices),
        Field.Of("lineToBoss", Form.Flag, "0", static client => client.Settings.BossLine),
        Field.Of("focusBoss", Form.Flag, "0", static client => client.Settings.BossFocus),
        Field.Of("showInfoPet", Form.Flag, "0", static client => client.Settings.ShowsPet),
        Field.Of("isAutoBean", Form.Flag, "0", static client => client.Settings.AutoBean) with { InSecond = "0" },
        Field.Of("isAutoBeanPet", Form.Flag, "0", static client => client.Settings.AutoBeanForPet),
        Field.Of("secondsBean", Form.Number, "0", static client => client.Settings.BeanSeconds) with { InSecond = "0" },
        Field.Of("autoWakeUp", Form.Flag, "1", static client => client.Settings.AutoRevive) with { Set = AskAgainForGems },
        Field.Of("isAutoPick", Form.Flag, "1", static client => client.Settings.AutoPick),
        Field.Of("isPickAll", Form.Flag, "0", static client => client.Settings.PicksAll),
        Field.Of("isPickDis", Form.Flag, "0", static client => client.Settings.PicksFar),
        Field.Of("neSieuQuai", Form.Flag, "0", static client => client.Settings.AvoidsStrongMobs),
        Field.Of("vuotDiaHinh", Form.Flag, "1", static client => client.Settings.CrossesTerrain),
        Field.Of("telePem", Form.Flag, "1", static client => client.Settings.JumpsToTarget),
        Field.Of("isBlockPickItems", Form.Flag, "0", static client => client.Settings.FiltersPicking),
        Field.Of("startAutoItem", Form.Flag, "0", static client => client.Settings.AutoItem),
        Field.Of("isShowTanSatButton", Form.Flag, "1", static client => client.Settings.ShowsClearingButton),
        Field.Of("gameSpeed", Form.Number, "1.5", static client => client.App.Settings.GameSpeed) with { InSecond = "1.5" },
        Field.Of("isShowZoomMenu", Form.Flag, "1", static client => client.Settings.ShowsZoomSlider) with { InSecond = "0" },
        Field.Of("cameraZoom", Form.Number, "1", static client => client.Settings.CameraZoom) with { InSecond = "1" },
        Field.Of("isGridInven", Form.Flag, "0", static client => client.App.Settings.GridBag) with { InSecond = "0" },

        // The width of numbers belongs to the server: it is told, but never taken.
        new("readType", Form.Number, "0") { Get = static client => client.App.Settings.ReadType.Text, InSecond = "0" },
        Field.Of("autoItemIDs", Form.List, "", static client => client.Settings.AutoItems),
        Field.Of("blockPickItemIDs", Form.List, "", static client => client.Settings.NeverPicked),
        Field.Of("autoChat", Form.Text, "", static client => client.Settings.AutoChat),
        Field.Of("autoChatTG", Form.Text, "", static client => client.Settings.AutoWorldChat),
        new("savedSkills", Form.Text, "") { Get = static client => client.Automation.SavedSkills.Text, Set = static (client, text) => client.Automation.SavedSkills.Import(text) },
        Field.Of("setDo1", Form.Text, "", static client => client.Settings.Set1),
        Field.Of("setDo2", Form.Text, "", static client => client.Settings.Set2),
        Field.Of("modAddOnButtons", Form.Text, "", static client => client.Settings.OwnButtons),
        Field.Of("buttonChat", Form.Text, "", static client => client.Settings.ButtonChat),

        // The second client always leaves out the finer things; what the player has chosen is the first one's.
        Field.Of("lowGraphic", Form.Bit, "0", static client => client.Settings.LowGraphics) with { Get = static client => client.App.First.Settings.LowGraphics.Text },
        Field.Of("isPlaySound", Form.Bit, "1", static client => client.Settings.Sound),
        Field.Of("isPaintAura", Form.Bit, "1", static client => client.Settings.PaintsAura),
        Field.Of("isPaintAura2", Form.Bit, "1", static client => client.Settings.PaintsSpiritForce),
        Field.Of("effSkillBoss", Form.Bit, "1", static client => client.Settings.EffectsOnPeople),
        Field.Of("effSkillMob", Form.Bit, "1", static client => client.Settings.EffectsOnMobs),
        Field.Of("serverChat", Form.Bit, "0", static client => client.Settings.HidesServerNotices),
    ];

    private enum Form
    {
        /// <summary>True or false.</summary>
        Flag,

        /// <summary>1 or 0.</summary>
        Bit,
        Number,

        /// <summary>An empty one changes nothing.</summary>
        Text,

        /// <summary>An empty one empties the list.</summary>
        List,
    }

    public static string Write(GameClient client)
    {
        using var stream = new MemoryStream();
        using (var json = new Utf8JsonWriter(stream, new JsonWriterOptions { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping }))
        {
            json.WriteStartObject();
            foreach (var field in Fields)
            {
                string value = !client.Profile.SetsUpProgram && field.InSecond is { } fixedValue ? fixedValue : field.Get?.Invoke(client) ?? field.Start;
                json.WritePropertyName(field.Name);
                if (field.Form == Form.Flag)
                    json.WriteBooleanValue(value == "1");
                else if (field.Form is Form.Text or Form.List)
                    json.WriteStringValue(value);
                else
                    json.WriteRawValue(value);
            }

            json.WriteEndObject();
        }

        return SettingsCode.Encode(stream.ToArray());
    }

    /// <summary>Takes the settings of a code, or none of them: false when the code or a value in it makes no sense.</summary>
    public static bool Read(GameClient client, string code)
    {
        if (SettingsCode.Decode(code) is not { } settings)
            return false;
        string?[] values = new string?[Fields.Length];
        try
        {
            using var json = JsonDocument.Parse(settings);
            if (json.RootElement.ValueKind != JsonValueKind.Object)
                return false;
            for (int i = 0; i < Fields.Length; i++)
            {
                values[i] = json.RootElement.TryGetProperty(Fields[i].Name, out var value) ? TextOf(value, Fields[i].Form) : Fields[i].Start;
                if (values[i] is null)
                    return false;
            }
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            return false;   // the second one comes from a text with half a sign in it
        }

        Apply(client, values!);
        return true;
    }

    /// <summary>A refusal from before would switch the revival off again at once.</summary>
    private static void AskAgainForGems(GameClient client, string revives)
    {
        if (revives == "1")
            client.Automation.Reviver.Answer(GemConsent.Unknown);
    }

    private static void Apply(GameClient client, string[] values)
    {
        List<Setting> changed = [];
        for (int i = 0; i < Fields.Length; i++)
        {
            var field = Fields[i];
            if ((field.Form == Form.Text && values[i].Length == 0) || (!client.Profile.SetsUpProgram && field.InSecond is not null))
                continue;
            field.Set?.Invoke(client, values[i]);
            if (field.Setting?.Invoke(client) is not { } setting)
                continue;
            setting.Read(values[i]);
            changed.Add(setting);
        }

        SettingRecords.Save(changed);
        client.World.Camera.SetZoomTarget(client.Settings.CameraZoom.Value);
        if (!client.Settings.Sound.IsOn)
            client.Sounds.Stop();
    }

    /// <summary>As a record would hold it; null when it is of another kind.</summary>
    private static string? TextOf(in JsonElement value, Form form) => (form, value.ValueKind) switch
    {
        (Form.Flag, JsonValueKind.True) => "1",
        (Form.Flag, JsonValueKind.False) => "0",
        (Form.Bit, JsonValueKind.Number) => value.GetRawText() == "1" ? "1" : "0",
        (Form.Number, JsonValueKind.Number) => value.GetRawText(),
        (Form.Text or Form.List, JsonValueKind.String) => value.GetString() is { Length: <= LongestText } text ? text : null,
        (Form.Text or Form.List, JsonValueKind.Null) => "",
        _ => null,
    };

    /// <param name="Name">Its name in the code.</param>
    /// <param name="Form">How the value is written.</param>
    /// <param name="Start">Stands for a missing one.</param>
    private sealed record Field(string Name, Form Form, string Start)
    {
        public Func<GameClient, string>? Get { get; init; }
        public Action<GameClient, string>? Set { get; init; }
        public Func<GameClient, Setting>? Setting { get; init; }

        /// <summary>What the second client always writes; it doesn't take this value from a code.</summary>
        public string? InSecond { get; init; }

        public static Field Of(string name, Form form, string start, Func<GameClient, Setting> setting) =>
            new(name, form, start) { Setting = setting, Get = client => setting(client).Text };
    }
}
