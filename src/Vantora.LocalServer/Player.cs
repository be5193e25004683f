using Vantora.Core;
using Vantora.LocalServer.World;
using Vantora.Net;

namespace Vantora.LocalServer;

/// <summary>Somebody at the other end of a line: first only a client, then an account, then a character in the world.</summary>
internal sealed class Player(Connection connection)
{
    public Connection Connection => connection;

    public int Zoom { get; set; } = 2;

    public Account? Account { get; set; }

    public Hero? Hero { get; set; }

    public void Send(Command command, Action<DataWriter>? write = null)
    {
        var body = new DataWriter();
        write?.Invoke(body);
        connection.Send(command, body.Written);
    }

    public void Send(FamilyMember member, Action<DataWriter>? write = null) => Send(member.Family, body =>
    {
        body.WriteByte(member.Number);
        write?.Invoke(body);
    });

    /// <summary>Something was told to the player that he shall have time to read.</summary>
    public bool HasNews { get; set; }

    /// <summary>A line of news above the world. Without a colon: clients take what stands before it for a speaker.</summary>
    public void Notify(string text)
    {
        HasNews = true;
        Send(Command.Notice, body => body.WriteUTF(text));
    }

    /// <summary>A message that the player has to confirm.</summary>
    public void Alert(string text) => Send(Command.Alert, body => body.WriteUTF(text));
}
