using Vantora.Client;
using Vantora.Core;
using Vantora.Core.Settings;

namespace Vantora.Tests.Core;

public sealed class SettingsTests : IDisposable
{
    private readonly HeadlessMachine _machine = new();
    private readonly App _app;

    public SettingsTests() => _app = new App(_machine);

    public void Dispose() => _machine.Dispose();

    [Fact]
    public void Each_client_stores_its_settings_in_its_own_order()
    {
        _app.First.Settings.BeanHpPercent.Value = 45;
        _app.First.Settings.CameraZoom.Value = 1.25f;
        _app.ShowSecond();
        _app.Second!.Settings.BossLine.IsOn = true;
        _app.Second.Settings.LowGraphics.IsOn ^= true;

        Assert.Equal("60;1;1;1;45;20;1;2;0;0;0;0;1;1;0;0;0;0;0;0;0;0;1;0;1;1.5;0;1.25;1;0;0", _app.First.Records.LoadText("ModSettings"));
        Assert.Equal("60;1;1;1;20;20;1;0;0;1;0;0;0;0;0;1;1;1;1;0;0;", _app.Second.Records.LoadText("ModSettings"));
        var next = new App(_machine);
        next.ShowSecond();
        Assert.Equal(45, next.First.Settings.BeanHpPercent.Value);
        Assert.True(next.Second!.Settings.BossLine.IsOn);
    }

    [Fact]
    public void A_setting_that_can_not_be_read_for_a_while_is_not_lost()
    {
        _app.First.Settings.LowGraphics.IsOn = true;
        using (new FileStream(Path.Combine(_machine.DataFolder, "lowGraphic"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            Assert.False(new App(_machine).First.Settings.LowGraphics.IsOn);
        Assert.True(new App(_machine).First.Settings.LowGraphics.IsOn);
    }

    [Fact]
    public void What_both_clients_share_is_kept_by_the_first_alone()
    {
        _app.ShowSecond();
        _app.Settings.GameSpeed.Value = 2;
        _app.CloseSecond();
        _app.Settings.TargetFps.Value = 30;
        Assert.Null(new RecordStore(Path.Combine(_machine.DataFolder, "second"), _app.Log).LoadText("ModSettings"));
        var next = new App(_machine);
        Assert.Equal((30, 2), (next.Settings.TargetFps.Value, next.Settings.GameSpeed.Value));
    }

    [Fact]
    public void Whatever_a_player_sets_is_there_again_unless_it_says_that_it_is_forgotten()
    {
        var settings = SettingsOf(_app);
        string[] before = [.. settings.Select(static setting => setting.Text)];
        foreach (var setting in settings)
            Change(setting);
        string[] chosen = [.. settings.Select(static setting => setting.Text)];
        var found = SettingsOf(new App(_machine));
        for (int i = 0; i < settings.Length; i++)
        {
            string expected = ReferenceEquals(settings[i].Record, SettingRecords.Nowhere) ? before[i] : chosen[i];
            Assert.True(found[i].Text == expected, $"\"{settings[i].Caption}\" was {before[i]}, became {chosen[i]}, and is {found[i].Text} at the next start.");
        }
    }

    [Theory]
    [InlineData("45", 45, true, 1.5, 1.0)]
    [InlineData("abc;1", 60, true, 1.5, 1.0)]
    [InlineData("60;0;;;;;;;;;;;;;;;;;;;;;;;;2,5;;5", 60, false, 1.5, 3.0)]
    [InlineData("60;0;;;;;;;;;;;;;;;;;;;;;;;;0;;x", 60, false, 1.5, 1.0)]
    [InlineData("60;0;;;;;;;;;;;;;;;;;;;;;;;;2;;0.2", 60, false, 2.0, 0.5)]
    public void Short_and_damaged_settings_keep_what_can_be_read(string stored, int fps, bool showsPeople, double speed, double zoom)
    {
        _app.First.Records.SaveText("ModSettings", stored);
        var next = new App(_machine);
        var (own, shared) = (next.First.Settings, next.Settings);

        Assert.Equal((fps, showsPeople, speed, zoom), (shared.TargetFps.Value, own.ShowsPeople.IsOn, shared.GameSpeed.Value, own.CameraZoom.Value));
    }

    [Theory]
    [InlineData("1,2,3;4,5,6", 2)]
    [InlineData("1,2,3;4,5", 0)]
    [InlineData("1,2,3;", 0)]
    [InlineData("1,2,3;x,5,6", 0)]
    public void A_set_of_equipment_is_read_as_a_whole_or_not_at_all(string stored, int count)
    {
        _app.First.Records.SaveText("SetDo1", stored);
        var set = new App(_machine).First.Settings.Set1;
        Assert.Equal(count, set.Items.Count);
        set.Add(new SetPiece(7, 8, 0));
        Assert.Equal(count == 0 ? "7,8,0" : stored + ";7,8,0", _app.First.Records.LoadText("SetDo1"));
    }

    private static Setting[] SettingsOf(App app) =>
    [
        .. from owner in (object[])[app.First.Settings, app.Settings]
           from property in owner.GetType().GetProperties()
           where property.PropertyType.IsAssignableTo(typeof(Setting))
           select (Setting)property.GetValue(owner)!,
    ];

    private static void Change(Setting setting)
    {
        string before = setting.Text;
        foreach (string other in (string[])["1", "0", "2", "45", "1,2,3"])
        {
            setting.Read(other);
            if (setting.Text != before)
                break;
        }

        Assert.NotEqual(before, setting.Text);
        setting.Save();
    }
}
