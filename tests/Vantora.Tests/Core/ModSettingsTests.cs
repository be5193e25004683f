using Vantora.Client;
using Vantora.Core;
using Vantora.Tests.Platform;

namespace Vantora.Tests.Core;

public sealed class ModSettingsTests : IDisposable
{
    private readonly HeadlessMachine _machine = new();
    private readonly App _app;

    public ModSettingsTests() => _app = new App(_machine);

    public void Dispose() => _machine.Dispose();

    [Fact]
    public void Each_client_stores_its_settings_in_its_own_order()
    {
        _app.First.Settings.PercentBeanHP = 45;
        _app.First.Settings.CameraZoom = 1.25f;
        _app.First.Settings.Save();
        _app.ShowSecond();
        _app.Second!.Settings.LineToBoss = true;
        _app.Second.Settings.Save();

        Assert.Equal("60;1;1;1;45;20;1;2;0;0;0;0;1;0;1;0;0;0;0;0;0;0;1;0;1;1.5;0;1.25;1;0;0", _app.First.Records.LoadText("ModSettings"));
        Assert.Equal("60;1;1;1;20;20;1;0;0;1;0;1;0;0;0;1;0;1;1;0;0;", _app.Second.Records.LoadText("ModSettings"));
        Assert.Equal(45, new ModSettings(_app.First).PercentBeanHP);
        Assert.True(new ModSettings(_app.Second).LineToBoss);
    }

    [Theory]
    [InlineData("45", 45, true, 1.5, 1.0)]
    [InlineData("abc;1", 60, true, 1.5, 1.0)]
    [InlineData("60;0;;;;;;;;;;;;;;;;;;;;;;;;2,5;;5", 60, false, 1.5, 3.0)]
    [InlineData("60;0;;;;;;;;;;;;;;;;;;;;;;;;0;;x", 60, false, 1.5, 1.0)]
    [InlineData("60;0;;;;;;;;;;;;;;;;;;;;;;;;2;;0.2", 60, false, 2.0, 0.5)]
    public void Short_and_damaged_settings_keep_what_can_be_read(string stored, int fps, bool showsChars, double speed, double zoom)
    {
        _app.First.Records.SaveText("ModSettings", stored);
        var settings = new ModSettings(_app.First);

        Assert.Equal((fps, showsChars, speed, zoom), (_app.Settings.TargetFps, settings.ShowCharsInMap, _app.Settings.GameSpeed, settings.CameraZoom));
    }

    [Theory]
    [InlineData("1,2,3;4,5,6", 2)]
    [InlineData("1,2,3;4,5", 0)]
    [InlineData("1,2,3;", 0)]
    [InlineData("1,2,3;x,5,6", 0)]
    public void A_set_of_equipment_is_read_as_a_whole_or_not_at_all(string stored, int count)
    {
        _app.First.Records.SaveText("SetDo1", stored);
        var set = new ModSettings(_app.First).SetDo1;
        set.Load();
        Assert.Equal(count, set.Items.Count);
        set.Add(new ItemSet(7, 8, 0));
        Assert.Equal(count == 0 ? "7,8,0" : stored + ";7,8,0", _app.First.Records.LoadText("SetDo1"));
    }
}
