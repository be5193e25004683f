using Vantora.Client;
using Vantora.Core;
using Vantora.Net;
using Vantora.Panels;
using Vantora.Player;

namespace Vantora.Messages;

/// <summary>Friends, enemies, and what can be done with the player who is chosen.</summary>
internal sealed class PeopleHandlers(GameClient client) : IMessageHandlers
{
    private People People => client.Player.People;

    public void Register(MessageTable table)
    {
        table.OnAny(Command.FriendList, EndWaiting);
        table.On(FriendMessage.List, OnFriends);
        table.On(FriendMessage.Remove, OnFriendRemoved);
        table.On(FriendMessage.Online, OnFriendOnline);
        table.OnAny(Command.EnemyList, EndWaiting);
        table.On(EnemyMessage.List, OnEnemies);
        table.On(Command.ViewPlayer, OnViewed);
        table.On(CharacterMessage.CharMenu, OnChoices);
    }

    /// <summary>The player may have asked for it, and takes no other step before the server has answered anything.</summary>
    private void EndWaiting() => client.Canvas.Notice.Hide();

    private void OnFriends(DataReader message)
    {
        People.Friends = [.. message.ReadArray(message.ReadUnsignedByte(), ReadFriend)];
        Show(PanelKind.Friends);
    }

    private void OnFriendRemoved(DataReader message)
    {
        int id = message.ReadInt();
        People.Friends.RemoveAll(friend => friend.Id == id);
    }

    private void OnFriendOnline(DataReader message)
    {
        int id = message.ReadInt();
        if (People.Friends.Find(friend => friend.Id == id) is { } friend)
            friend.IsOnline = message.ReadBoolean();
    }

    private void OnEnemies(DataReader message)
    {
        People.Enemies = [.. message.ReadArray(message.ReadUnsignedByte(), ReadEnemy)];
        Show(PanelKind.Enemies);
    }

    /// <summary>A list that is open already only changes.</summary>
    private void Show(PanelKind kind)
    {
        if (!client.Panels.IsShowing(kind))
            client.Panels.Open(kind);
    }

    private static Person ReadFriend(DataReader message)
    {
        int id = message.ReadInt();
        var figure = ReadFigure(message);
        message.ReadUnsignedByte();   // what he carries on his back
        string name = message.ReadUTF();
        bool isOnline = message.ReadBoolean();
        return new Person(id, figure, name, $"{Texts.Spirit}: {message.ReadUTF()}") { IsOnline = isOnline };
    }

    private static Person ReadEnemy(DataReader message)
    {
        int id = message.ReadInt();
        var figure = ReadFigure(message);
        message.ReadShort();   // what he carries on his back
        return new Person(id, figure, message.ReadUTF(), message.ReadUTF()) { IsOnline = message.ReadBoolean() };
    }

    private static Figure ReadFigure(DataReader message) => new(message.ReadShort(), message.ReadShort(), message.ReadShort(), message.ReadShort());

    private void OnViewed(DataReader message)
    {
        client.Canvas.Notice.Hide();
        message.ReadInt();
        if (People.ViewedId is not { } id || client.World.FindChar(id) is not { } viewed)
            return;
        viewed.Power = message.ReadLong();
        viewed.LevelText = message.ReadUTF();
    }

    private void OnChoices(DataReader message)
    {
        int count = message.ReadByte();
        if (count < 1 || client.MyChar.Focus.Char is null)
            return;
        People.Choices = message.ReadArray(count, static m => new PlayerChoice(m.ReadUTF(), m.ReadUTF(), m.ReadShort()));
        client.Canvas.Notice.Hide();
    }
}
