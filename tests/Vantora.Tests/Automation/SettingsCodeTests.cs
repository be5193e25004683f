using System.IO.Compression;
using System.Text;
using System.Text.Json;
using Vantora.Automation.Transfer;
using Vantora.Client;
using Vantora.Core;
using Vantora.Core.Settings;
using Vantora.Data;
using Vantora.Platform;
using Vantora.Ui;

namespace Vantora.Tests.Automation;

public sealed class SettingsCodeTests : IDisposable
{
    private readonly HeadlessMachine _machine = new();
    private readonly App _app;

    public SettingsCodeTests()
    {
        _app = new App(_machine);
        _app.ShowSecond();
    }

    public void Dispose() => _machine.Dispose();

    private GameClient First => _app.First;
    private GameClient Second => _app.Second!;

    [Fact]
    public void A_code_carries_the_settings_of_one_client_to_the_other_and_to_the_next_start()
    {
        First.Settings.BeanHpPercent.Value = 35;
        First.Settings.BossLine.IsOn = First.Settings.AutoRevive.IsOn = true;
        First.Settings.AutoItems.Set("12, x,15");
        First.Settings.AutoChat.Set("Chào cả nhà");
        First.Settings.Set1.Add(new(5, 12, 0));
        Second.Settings.Set2.Add(new(6, 13, 1));
        _app.Settings.GameSpeed.Value = 2;
        First.Automation.SettingsExchange.Export();
        _app.Settings.GameSpeed.Value = 2.5f;
        _app.Settings.GemsForRevival.Value = (int)GemConsent.Refused;

        Second.Automation.ChatCommands.Say(" " + _machine.ClipboardText);
        _app.Close();
        var next = new App(_machine);
        next.ShowSecond();
        var settings = next.Second!.Settings;
        Assert.Equal((35, true, "Chào cả nhà"), (settings.BeanHpPercent.Value, settings.BossLine.IsOn, settings.AutoChat.Text));
        Assert.Equal([12, 15], settings.AutoItems.Ids);
        Assert.Equal(12, Assert.Single(settings.Set1.Items).Id);
        Assert.Equal(13, Assert.Single(settings.Set2.Items).Id);   // the code had none: the player keeps his own
        Assert.Equal(2.5f, next.Settings.GameSpeed.Value);
        Assert.Equal(GemConsent.Unknown, (GemConsent)next.Settings.GemsForRevival.Value);   // the old answer would switch the revival off again
    }

    [Fact]
    public void The_skills_of_another_people_leave_the_player_his_own()
    {
        var (own, slots) = (new Skill { Template = new SkillTemplate { TemplateId = 4 } }, First.WorldScreen.KeySlots);
        First.MyChar.Skills.FightSkills.Add(own);
        slots.Fill([own]);
        First.Automation.SavedSkills.Import("0,1,-1");
        Assert.Same(own, slots[0]);
        First.Automation.SavedSkills.Import("0,4");
        Assert.Equal([null, own], [slots[0], slots[1]]);
    }

    [Fact]
    public void The_code_has_the_form_that_other_clients_read()
    {
        First.Automation.SettingsExchange.Export();
        string json = Unpack(_machine.ClipboardText!);
        Assert.StartsWith("""{"v":2,"targetFps":60,"showCharsInMap":true,"isShowQuickButton":true,""", json, StringComparison.Ordinal);
        Assert.EndsWith("""
            "modAddOnButtons":"","buttonChat":"","lowGraphic":0,"isPlaySound":1,"isPaintAura":1,"isPaintAura2":1,"effSkillBoss":1,"effSkillMob":1,"serverChat":0}
            """, json, StringComparison.Ordinal);
        Assert.Equal(45, JsonDocument.Parse(json).RootElement.EnumerateObject().Count());

        Second.Automation.SettingsExchange.Export();
        Assert.Contains("""
            "gameSpeed":1.5,"isShowZoomMenu":false,"cameraZoom":1,"isGridInven":false,"readType":0
            """, Unpack(_machine.ClipboardText!), StringComparison.Ordinal);
        First.Automation.SettingsExchange.Import(_machine.ClipboardText!);
        Assert.False(First.Settings.LowGraphics.IsOn);
    }

    [Theory]
    [InlineData("""{"percentBeanHP":44}""", 44)]
    [InlineData("""{"percentBeanHP":44,"unknown":[1],"readType":1,"autoChat":null}""", 44)]
    [InlineData("""{"percentBeanHP":4400}""", 20)]
    [InlineData("""{"percentBeanHP":"44"}""", null)]
    [InlineData("""{"percentBeanHP":44,"isAutoPick":1}""", null)]
    [InlineData("""["percentBeanHP"]""", null)]
    [InlineData("""{"percentBeanHP":44""", null)]
    [InlineData("""{"percentBeanHP":44,"autoChat":"\ud83d"}""", null)]
    public void Codes_of_other_clients_are_taken_as_a_whole_or_not_at_all(string json, int? percent)
    {
        First.Settings.BeanHpPercent.Value = 70;
        bool isTaken = SettingsProfile.Read(First, SettingsCode.Encode(Encoding.UTF8.GetBytes(json)));
        Assert.Equal((percent is not null, percent ?? 70), (isTaken, First.Settings.BeanHpPercent.Value));
        Assert.Equal(2, _app.Settings.ReadType.Value);
    }

    [Fact]
    public void A_damaged_or_monstrous_code_changes_nothing()
    {
        string code = SettingsCode.Encode("""{"percentBeanHP":44}"""u8);
        Assert.NotNull(SettingsCode.Decode($" {code[..^4]}{code[^4..].ToLowerInvariant()}\n"));
        Assert.Null(SettingsCode.Decode(code.Replace(code[12], code[12] == 'A' ? 'B' : 'A')));
        foreach (string other in (string[])["", "PRFCD:", "PRFCD:2", "PRFCD:2:", "PRFCD:2:#", "PRFCD:2:!!#0000", code + "#", code[6..]])
            Assert.Null(SettingsCode.Decode(other));
        Assert.Null(SettingsCode.Decode(SettingsCode.Encode(new byte[20 << 20])));
        Assert.False(SettingsProfile.Read(First, SettingsCode.Encode(Encoding.UTF8.GetBytes($$"""{"autoChat":"{{new string('a', 70_000)}}"}"""))));
        Assert.Equal("", First.Settings.AutoChat.Text);
        Assert.Equal("{}", Encoding.UTF8.GetString(SettingsCode.Decode($"PRFCD:1:{Convert.ToBase64String("{}"u8)}#{SettingsCode.Crc16("{}"u8):x4}")!));
        Assert.Equal(0x29B1, SettingsCode.Crc16("123456789"u8));
    }

    [Fact]
    public void A_code_fits_into_the_chat_line_and_may_be_pasted_twice()
    {
        string noise = string.Concat(Enumerable.Range(0, 300).Select(i => $"{i * 7919 % 10007:X}"));
        string code = SettingsCode.Encode(Encoding.UTF8.GetBytes($$"""{"percentBeanHP":44,"autoChat":"{{noise}}"}"""));
        Assert.InRange(code.Length, TextField.DefaultLength + 1, TextField.LongestCode / 2);
        First.WorldScreen.OpenChat();
        _machine.ClipboardText = code;
        for (int i = 0; i < 2; i++)
            First.Canvas.TextTarget!.KeyPress(Key.V, KeyModifiers.Control);
        First.Input.PressKey(GameKey.Fire);
        First.Canvas.ChatLine.HandleInput();
        Assert.Equal((44, noise), (First.Settings.BeanHpPercent.Value, First.Settings.AutoChat.Text));
    }

    private static string Unpack(string code)
    {
        using var inflate = new DeflateStream(new MemoryStream(Convert.FromBase64String(code.Split(':')[2].Split('#')[0])), CompressionMode.Decompress);
        return new StreamReader(inflate).ReadToEnd();
    }
}
