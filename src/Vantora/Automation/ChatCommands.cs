using System.Globalization;
using Vantora.Automation.Actions;
using Vantora.Automation.Transfer;
using Vantora.Client;
using Vantora.Core.Settings;
using Vantora.Net;

namespace Vantora.Automation;

/// <summary>The line in which the player chats also takes commands. What is none goes to everybody near.</summary>
internal sealed class ChatCommands(GameClient client)
{
    private const int LastZone = sbyte.MaxValue;

    /// <summary>Words that lead to an action, in the order in which the help lists them.</summary>
    private static readonly (string Word, ActionId Action, string Description)[] Words =
    [
        ("ak", ActionId.AutoKill, "Tự đánh"),
        ("ts", ActionId.ClearMobs, "Tàn sát"),
        ("tsboss", ActionId.ClearBosses, "Tàn sát boss"),
        ("vqmm", ActionId.LuckyWheel, "Tự động quay VQMM"),
        ("aphale", ActionId.Crystals, "Tự động Pha lê hoá"),
        ("ukhu", ActionId.UpdateZones, "Cập nhật khu"),
        ("ahs", ActionId.AutoRevive, "Tự động hồi sinh"),
        ("alogin", ActionId.AutoSignIn, "Tự động đăng nhập"),
        ("anhat", ActionId.AutoPick, "Tự động nhặt vật phẩm"),
        ("tbb", ActionId.BossNotices, "Thông báo Boss"),
        ("info", ActionId.ShowPeople, "Nhân vật trong khu"),
        (ServerWords.AboutPet, ActionId.ShowPet, "Thông tin Đạo Lữ"),
        ("nsong", ActionId.NextTrack, "Bài hát tiếp theo"),
        ("psong", ActionId.PreviousTrack, "Bài hát trước"),
        ("pause", ActionId.PauseTrack, "Tạm dừng nhạc"),
        ("debug", ActionId.DebugLog, ""),
        ("_rtype_", ActionId.NextReadType, ""),
    ];

    /// <summary>Words that something of the player's own follows. Those of one letter begin many a sentence: they want a whole number.</summary>
    public static readonly (string Word, bool TakesNumber, Action<GameClient, string> Do, string Description)[] Openings =
    [
        ("k ", true, ChangeZone, "Chuyển khu X"),
        ("s ", true, ProgramActions.AskGameSpeed.Answer, "Tốc độ game X"),
        ("c ", true, ProgramActions.AskRunSpeed.Answer, "Tốc độ chạy X"),
        ("atc ", false, static (client, text) => SetWords(client, client.Settings.AutoChat, text), "Tự động chat nội dung X"),
        ("atctg ", false, static (client, text) => SetWords(client, client.Settings.AutoWorldChat, text), "Tự động chat thế giới nội dung X"),
    ];

    /// <summary>Those of the words that this client knows.</summary>
    public static IEnumerable<(string Word, GameAction Action, string Description)> WordsOf(GameClient client)
    {
        foreach (var (word, id, description) in Words)
        {
            if (ActionTable.Find(id, client) is { } action && (word != ServerWords.AboutPet || client.Profile.KnowsPetWord))
                yield return (word, action, description);
        }
    }

    /// <summary>Takes what the player typed: a settings code, a command, or words for everybody near.</summary>
    public void Say(string text)
    {
        if (text.TrimStart().StartsWith(SettingsCode.Prefix, StringComparison.Ordinal))
            client.Automation.SettingsExchange.Import(text);
        else if (!Run(text.Trim()) && text.Length > 0)
            client.Requests.Chat(text);
    }

    /// <summary>False when it is no command.</summary>
    private bool Run(string line)
    {
        foreach (var (word, action, _) in WordsOf(client))
        {
            if (line.Equals(word, StringComparison.OrdinalIgnoreCase))
            {
                action.Perform(client);
                return true;
            }
        }

        foreach (var (word, takesNumber, act, _) in Openings)
        {
            if (!line.StartsWith(word, StringComparison.OrdinalIgnoreCase))
                continue;
            string rest = line.Replace(word, "", StringComparison.OrdinalIgnoreCase);
            if (takesNumber && !int.TryParse(rest, CultureInfo.InvariantCulture, out _))
                return false;
            act(client, rest);
            return true;
        }

        return false;
    }

    private static void SetWords(GameClient client, Words words, string text)
    {
        words.Set(text);
        client.Canvas.NoticeTicker.AddNotice("Nội dung tự động chat: " + text);
    }

    private static void ChangeZone(GameClient client, string text)
    {
        if (int.TryParse(text, CultureInfo.InvariantCulture, out int zone) && zone is >= 0 and <= LastZone)
            client.Requests.SendChangeZone(zone);
    }
}
