using Vantora.Client;
using Vantora.Core;
using Vantora.Core.Settings;
using Vantora.Player;
using Vantora.Ui;

namespace Vantora.Tests.Client;

/// <summary>Nobody gets stuck: whatever opens over the world can be closed with the pointer alone, on the smallest canvases, too.</summary>
public sealed class WaysOutTests
{
    private static readonly string LongText = string.Join(' ', Enumerable.Repeat("Con đường dài nhất cũng có lối ra.", 30));

    private static readonly Dictionary<string, (Action<GameClient> Open, Func<GameCanvas, bool> IsOpen)> Occasions = new()
    {
        ["cards"] = (static client => client.Canvas.Stages.Cards.Open(), static canvas => canvas.Stages.IsOpen),
        ["cave"] = (static client => client.Canvas.Stages.Cave.Open(), static canvas => canvas.Stages.IsOpen),
        ["message"] = (static client => client.Canvas.Dialogs.ShowMessage(LongText), static canvas => canvas.Dialogs.IsOpen),
        ["question"] = (static client => client.Canvas.Dialogs.ShowYesNo(LongText, static () => { }), static canvas => canvas.Dialogs.IsOpen),
        ["text"] = (static client => client.Canvas.ChatLine.Open(new TextRequest(LongText, static _ => true)), static canvas => canvas.ChatLine.IsOpen),
        ["menu"] = (static client => client.Canvas.Menu.Open([.. Enumerable.Range(0, 12).Select(i => new Choice($"Lựa chọn\nthứ {i}", null))]), static canvas => canvas.Menu.IsOpen),
    };

    public static TheoryData<int, int, int, bool, string> Cases()
    {
        var data = new TheoryData<int, int, int, bool, string>();
        foreach (var (width, height, level) in (ReadOnlySpan<(int, int, int)>)[(720, 320, 2), (1024, 600, 4)])
        {
            foreach (string occasion in Occasions.Keys)
            {
                data.Add(width, height, level, false, occasion);
                data.Add(width, height, level, true, occasion);
            }
        }

        return data;
    }

    [Theory]
    [MemberData(nameof(Cases))]
    public void The_pointer_alone_finds_a_way_out(int width, int height, int level, bool isTouch, string occasion)
    {
        using var machine = new HeadlessMachine(width, height);
        new SharedSettings(new RecordStore(machine.DataFolder, new Log(machine), machine.RunInBackground)).ZoomLevel.Value = level;
        var app = new App(machine, isTouch: isTouch);
        app.First.WorldScreen.Show();
        app.First.Player.GemCave = new GemCave(1, new CaveGem[GemCave.Places]);
        var (open, isOpen) = Occasions[occasion];
        open(app.First);
        RunFrames(20);
        Assert.True(isOpen(app.First.Canvas));
        machine.IsMinimised = true;   // nobody looks at the many clicks

        const int Step = 12;
        for (int y = Step / 2; y < app.Scale.Height; y += Step)
        {
            for (int x = app.Scale.Width - Step / 2; x > 0; x -= Step)
            {
                machine.Click(x * app.Scale.Zoom, y * app.Scale.Zoom);
                RunFrames(4);
                if (!isOpen(app.First.Canvas))
                    return;
            }
        }

        Assert.Fail($"No click ends it on a canvas of {app.Scale.Width} x {app.Scale.Height}.");

        void RunFrames(int count)
        {
            for (int i = 0; i < count; i++)
            {
                machine.Milliseconds += 20;
                app.RunFrame();
            }
        }
    }
}
