using System.Globalization;
using Vantora.Core.Settings;
using Vantora.Platform;

namespace Vantora.Core;

/// <summary>A file for each day with everything that the log says, for players who help to find a mistake.</summary>
/// <param name="machine">Tells the time.</param>
/// <param name="isOn">The player wants it.</param>
/// <param name="folder">Where the files lie; empty for the folder in which the program was started.</param>
internal sealed class DayLog(IMachine machine, Switch isOn, string folder = "")
{
    private readonly Lock _writing = new();

    public void Write(string line)
    {
        if (!isOn.IsOn)
            return;
        var now = DateTimeOffset.FromUnixTimeMilliseconds(machine.WallClock).ToLocalTime();
        string path = Path.Combine(folder, string.Create(CultureInfo.InvariantCulture, $"log_{now:yyyyMMdd}.txt"));
        try
        {
            lock (_writing)
                File.AppendAllText(path, string.Create(CultureInfo.InvariantCulture, $"{now:HH:mm:ss}: {line}{Environment.NewLine}"));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            machine.Log(e.Message);
        }
    }
}
