using Vantora.Core;
using Vantora.Core.Settings;

namespace Vantora.Tests.Core;

public sealed class DayLogTests
{
    [Fact]
    public void Each_day_has_a_file_while_the_player_wants_it()
    {
        using var machine = new HeadlessMachine();
        var isOn = new Switch("");
        Directory.CreateDirectory(machine.DataFolder);
        var log = new DayLog(machine, isOn, machine.DataFolder);
        log.Write("bỏ qua");
        isOn.IsOn = true;
        log.Write("một");
        log.Write("hai");

        string file = Assert.Single(Directory.GetFiles(machine.DataFolder, "log_????????.txt"));
        Assert.Matches(@"^\d\d:\d\d:\d\d: một\r?\n\d\d:\d\d:\d\d: hai\r?\n$", File.ReadAllText(file));

        new DayLog(machine, isOn, Path.Combine(machine.DataFolder, "missing")).Write("ba");
        Assert.Single(machine.Log);
    }
}
