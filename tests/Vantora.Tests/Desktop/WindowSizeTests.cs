using Vantora.Client;
using Vantora.Core;
using Vantora.Core.Settings;
using Vantora.Desktop;

namespace Vantora.Tests.Desktop;

public sealed class WindowSizeTests
{
    [Theory]
    [InlineData(1, 1)]
    [InlineData(1.25, 1)]
    [InlineData(1.5, 2)]
    [InlineData(2, 2)]
    public void The_small_window_is_magnified_with_everything_else_on_the_screen(float scale, int zoom)
    {
        using var machine = new HeadlessMachine();
        var settings = new SharedSettings(new RecordStore(machine.DataFolder, new Log(machine)));
        settings.SmallWindow.IsOn = true;
        var (width, height) = WindowSize.From(settings, scale);
        using var window = new HeadlessMachine(width, height);
        var app = new App(window);
        Assert.Equal((zoom, 720, 320), (app.Scale.Zoom, app.First.Canvas.Width, app.First.Canvas.Height));
    }
}
