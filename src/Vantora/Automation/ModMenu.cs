using System.Globalization;
using Vantora.Client;
using Vantora.Ui;

namespace Vantora.Automation;

/// <summary>The menus behind the key "x": helpers and settings that go beyond the game itself.</summary>
internal sealed class ModMenu(GameClient client)
{
    private const int MostDigits = 10, FastestRun = 10;

    private static readonly float[] GameSpeeds = [1.5f, 2, 2.5f];

    public void Open() => client.Canvas.Menu.Open([new Choice("Cài Đặt\nGame", OpenSettings)]);

    /// <summary>Asks the server about the player and those with him.</summary>
    public void OpenAboutMe() => client.Canvas.Menu.Open(
    [
        new Choice("Thông tin\nnhân vật", () => client.Requests.Chat("tt")),
        new Choice("Thông tin\nĐạo Lữ", () => client.Requests.Chat("ttdt")),
        new Choice("Check\nbuff", () => client.Requests.Chat("checktime")),
    ]);

    private void OpenSettings() => client.Canvas.Menu.Open([.. client.Profile.SetsUpProgram ? SettingsOfProgram() : [], .. Settings()]);

    /// <summary>What holds for both clients is set in the first one.</summary>
    private IEnumerable<Choice> SettingsOfProgram()
    {
        var app = client.App;
        yield return app.Second is null ? new Choice("Tạo\nTab 2", app.ShowSecond) : new Choice("Xoá\nTab 2", EndSecond);
        yield return new Choice($"FPS {app.Settings.TargetFps.Value}", () => Ask("Nhập FPS", "30 đến 60", app.Settings.TargetFps.Set));
        yield return new Choice($"Speed {app.Settings.GameSpeed.Value.ToString(CultureInfo.InvariantCulture)}", () => Ask("Nhập tốc độ game", "1 đến 3", SetGameSpeed));
        yield return new Choice("Sound Chưởng\n18+ " + State(client.Settings.Sound18.IsOn), ToggleSound18);
        yield return new Choice("Nút Zoom\n" + State(client.Settings.ShowsZoomSlider.IsOn), ToggleZoomSlider);
    }

    private IEnumerable<Choice> Settings()
    {
        yield return new Choice($"Run {client.MyChar.Motion.Speed}", () => Ask("Nhập tốc độ chạy", "0 đến 10", SetRunSpeed));
        yield return new Choice("Xoá DS không nhặt", EditBlockedItems);
    }

    private static string State(bool isOn) => isOn ? "[Bật]" : "[Tắt]";

    private void Tell(string text) => client.Canvas.NoticeTicker.AddNotice(text);

    private void EndSecond()
    {
        client.App.CloseSecond();
        Tell("Đã tắt Tab 2 và giải phóng tài nguyên");
    }

    private void SetGameSpeed(string text)
    {
        if (int.TryParse(text, CultureInfo.InvariantCulture, out int step) && step >= 1 && step <= GameSpeeds.Length)
        {
            client.App.Settings.GameSpeed.Value = GameSpeeds[step - 1];
            Tell($"Tốc độ game: {step}");
        }
        else
        {
            Tell("Chỉ nhập số từ 1 đến 3");
        }
    }

    private void SetRunSpeed(string text)
    {
        if (int.TryParse(text, CultureInfo.InvariantCulture, out int speed) && speed <= FastestRun)
        {
            client.MyChar.Motion.Speed = speed;
            Tell($"Tốc độ chạy: {speed}");
        }
        else
        {
            Tell("Chỉ nhập số từ 0 đến 10");
        }
    }

    private void ToggleSound18()
    {
        client.Settings.Sound18.IsOn = !client.Settings.Sound18.IsOn;
        Tell($"Đã {State(client.Settings.Sound18.IsOn)} Âm Thanh 18+ !");
    }

    private void ToggleZoomSlider()
    {
        client.Settings.ShowsZoomSlider.IsOn = !client.Settings.ShowsZoomSlider.IsOn;
        Tell("Nút Zoom " + State(client.Settings.ShowsZoomSlider.IsOn));
    }

    private void EditBlockedItems()
    {
        const string Title = "Danh sách ID không nhặt (cách nhau bởi dấu ,)";
        client.Canvas.ChatLine.Open(new TextRequest(Title, text =>
        {
            client.Settings.NeverPicked.Set(text);
            client.Canvas.ChatLine.Close();
            return true;
        })
        { Hint = Title });
        client.Canvas.ChatLine.SetText(string.Join(',', client.Settings.NeverPicked.Ids));
    }

    private void Ask(string title, string hint, Action<string> onNumber) => client.Canvas.ChatLine.Open(new TextRequest(title, text =>
    {
        client.Canvas.ChatLine.Close();
        onNumber(text);
        return true;
    })
    { Hint = hint, Mode = TextMode.Digits, MaxLength = MostDigits });
}
