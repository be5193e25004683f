using Vantora.Client;
using Vantora.Core;
using Vantora.Net;

namespace Vantora.Messages;

/// <summary>What people say: to those around them, and to everybody.</summary>
internal sealed class ChatHandlers(GameClient client) : IMessageHandlers
{
    private const string Myself = "Tôi", Server = "Hệ thống";

    public void Register(MessageTable table)
    {
        table.On(Command.Chat, OnChat);
        table.On(Command.ChatLine, OnChatLine);
    }

    private void OnChat(DataReader message)
    {
        int id = message.ReadInt();
        string text = message.ReadUTF();
        var speaker = client.World.FindAnyone(id);
        if (speaker is null)
            return;
        string name = speaker.Name.Length > 0 ? speaker.Name : speaker.IsMe ? Myself : Server;
        client.Canvas.NoticeTicker.AddSpeech(name, text);
    }

    /// <summary>Without a name the server itself speaks, and that may be what the player waits for.</summary>
    private void OnChatLine(DataReader message)
    {
        string name = message.ReadUTF(), text = message.ReadUTF();
        client.Canvas.Notice.Hide();
        if (name.Length == 0)
        {
            if (client.Canvas.CurrentScreen is { ShowsWorld: true })
                client.Canvas.Dialogs.EndWaiting();
            client.Canvas.NoticeTicker.AddNotice(text);
            return;
        }

        var speaker = new Char(client) { CharId = message.ReadInt(), Name = name };
        speaker.Look.HeadId = message.ReadShort();
        speaker.Adornments.ListIconId = message.ReadShort();
        speaker.Look.BodyId = message.ReadShort();
        speaker.Look.BagId = message.ReadShort();
        speaker.Look.LegId = message.ReadShort();
        bool isYellow = message.ReadByte() == 0;
        speaker.Adornments.HasBlueSign = message.ReadByte() == 1;
        speaker.Adornments.HasRedSign = message.ReadByte() == 1;
        client.Canvas.SpeechTicker.ShowSpeech(text, speaker, isYellow);
    }
}
