using Vantora.Automation.Routines;
using Vantora.Client;

namespace Vantora.Automation.Helpers;

/// <summary>Says the same again and again, to those around or to everybody.</summary>
internal static class ChatRepeater
{
    public static IEnumerable<Wait> SayNearby(GameClient client)
    {
        while (true)
        {
            if (client.Settings.AutoChat.Text is { Length: > 0 } text)
                client.Requests.Chat(text);
            else
                client.Automation.Tell("Chat atc X để cài nội dung chat");
            yield return Wait.Seconds(4);
        }
    }

    public static IEnumerable<Wait> SayToWorld(GameClient client)
    {
        while (true)
        {
            if (client.Settings.AutoWorldChat.Text is { Length: > 0 } text)
                client.Requests.SendWorldChat(text);
            else
                client.Automation.Tell("Chat atctg X để cài nội dung chat thế giới");
            yield return Wait.Seconds(30);
        }
    }
}
