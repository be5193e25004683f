using Vantora.Automation.Actions;
using Vantora.Client;
using Vantora.Data;

namespace Vantora.Automation;

/// <summary>What the player can read about chat commands and keys: only those that lead to something.</summary>
internal static class HelpTexts
{
    public static NoticeEntry Commands(GameClient client) => Entry(client, 0, Texts.ChatCommands,
        ChatCommands.WordsOf(client).Select(static command => (command.Word, command.Description))
            .Concat(ChatCommands.Openings.Select(static command => (command.Word + "X", command.Description))));

    public static NoticeEntry Keys(GameClient client) => Entry(client, 1, "Phím tắt",
        HotKeys.Plain.Where(key => ActionTable.Find(key.Action, client) is not null).Select(static key => (key.Key.ToString(), key.Description))
            .Concat(HotKeys.WithControl.Select(static key => ("ctrl + " + key.Key, key.Description))));

    private static NoticeEntry Entry(GameClient client, int id, string title, IEnumerable<(string Word, string Description)> lines) =>
        new(id, title, string.Join("\r\n", lines.Where(static line => line.Description.Length > 0).Select(static line => $"- {line.Word}: {line.Description}")))
        {
            IsRead = client.Data.Notices.WasRead(id),
        };
}
