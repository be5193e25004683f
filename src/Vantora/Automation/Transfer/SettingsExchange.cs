using Vantora.Automation.Actions;
using Vantora.Client;
using Vantora.Ui;

namespace Vantora.Automation.Transfer;

/// <summary>Carries the player's settings to another client, by way of the clipboard.</summary>
internal sealed class SettingsExchange(GameClient client)
{
    private static readonly Prompt ImportPrompt = new("Nhập mã cài đặt", "Nhập mã cài đặt", static (client, code) => client.Automation.SettingsExchange.Import(code))
    {
        MaxLength = TextField.LongestCode,
        Present = static client => client.App.Machine.ClipboardText is { } text && text.TrimStart().StartsWith(SettingsCode.Prefix, StringComparison.Ordinal)
            ? text.ReplaceLineEndings("").Trim()
            : "",
    };

    /// <summary>Puts all settings of this client into the clipboard, as a code.</summary>
    public void Export()
    {
        client.App.Machine.ClipboardText = SettingsProfile.Write(client);
        client.Canvas.NoticeTicker.AddNotice("Đã sao chép mã cài đặt vào bộ nhớ tạm!");
    }

    /// <summary>Asks for a settings code; one in the clipboard stands there already.</summary>
    public void AskImport()
    {
        client.Panels.CloseNow();
        ImportPrompt.Ask(client);
    }

    public void Import(string code) =>
        client.Canvas.NoticeTicker.AddNotice(SettingsProfile.Read(client, code) ? "Áp dụng cấu hình thành công!" : "Mã cài đặt không hợp lệ hoặc bị lỗi!");
}
