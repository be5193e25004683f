using Vantora.Automation.Routines;
using Vantora.Client;
using Vantora.Core.Settings;

namespace Vantora.Automation.Helpers;

/// <summary>Says the same again and again, to those around or to everybody.</summary>
internal static class ChatRepeater
{
    public static IEnumerable<Wait> SayNearby(GameClient client) =>
        Repeat(client, client.Settings.AutoChat, client.Requests.Chat, 4, "Chat atc X để cài nội dung chat");

    public static IEnumerable<Wait> SayToWorld(GameClient client) =>
        Repeat(client, client.Settings.AutoWorldChat, client.Requests.SendWorldChat, 30, "Chat atctg X để cài nội dung chat thế giới");

    private static IEnumerable<Wait> Repeat(GameClient client, Words words, Action<string> say, double pause, string hint)
    {
        while (true)
        {
            if (words.Text.Length > 0)
                say(words.Text);
            else
                client.Canvas.NoticeTicker.AddNotice(hint);
            yield return Wait.Seconds(pause);
        }
    }
}
