using Vantora.Client;
using Vantora.World.Characters;

namespace Vantora.Tests.Shared;

/// <summary>The way of a new player into the world.</summary>
internal static class NewPlayer
{
    private static readonly int[] Heads = [127, 128, 126];

    /// <summary>Connects to a server on this machine and enters its world.</summary>
    /// <inheritdoc cref="Enter(GameClient, string, int, Action{Func{bool}})"/>
    public static void Enter(GameClient client, int port, string name, int race, Action<Func<bool>> pass)
    {
        client.MainConnection.Connect("127.0.0.1", port, client.Requests.SendClientType);
        Enter(client, name, race, pass);
    }

    /// <summary>Makes an account and a character on the connected server, and waits until he stands in the world.</summary>
    /// <param name="pass">Lets time pass until something has come about.</param>
    public static void Enter(GameClient client, string name, int race, Action<Func<bool>> pass)
    {
        client.Requests.SendRegister(name, "matkhau", null);
        client.Requests.SendLogin(name, "matkhau", isGuest: false);
        pass(() => client.Data is { NpcTemplates.Length: > 0, CharClasses.Length: > 0, SkillAnims.Length: > 0, ItemAttributes.Length: > 0 });
        client.Requests.SendCreateChar(name, race, Heads[race]);
        pass(() => client.Canvas.CurrentScreen == client.WorldScreen && client.MyChar.Status == CharStatus.Stand && client.WorldScreen.KeySlots[0] is not null);
    }
}
