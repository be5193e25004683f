using Vantora.Client;
using Vantora.Core;

namespace Vantora.Net;

/// <summary>From the connect to the chosen character, and what belongs to the account.</summary>
internal sealed partial class RequestSender
{
    public void SendClientType() => SendClientType(client.MainConnection);

    public void SendClientTypeAux() => SendClientType(client.AuxConnection);

    public void SendLogin(string userName, string password, bool isGuest) => Send(AccountMessage.Login, w =>
    {
        w.WriteUTF(userName);
        w.WriteUTF(password);
        w.WriteUTF(App.Version);
        w.WriteBoolean(isGuest);
    });

    /// <param name="userName">The new account.</param>
    /// <param name="password">Its password.</param>
    /// <param name="guestName">The guest account that becomes the new one; empty when there is none.</param>
    public void SendRegister(string userName, string password, string? guestName) => Send(AccountMessage.Register, w =>
    {
        w.WriteUTF(userName);
        w.WriteUTF(password);
        if (string.IsNullOrEmpty(guestName))
            return;
        w.WriteUTF(guestName);
        w.WriteUTF(client.App.Settings.GuestPassword);
    });

    /// <summary>The registration form: nine texts in its own order.</summary>
    public void SendRegisterForm(params IReadOnlyList<string> texts) => Send(Command.RegisterForm, w => WriteAll(w, texts));

    public void RequestGuestAccount(string text) => Send(Command.GuestAccount, w =>
    {
        w.WriteUTF(text);
        w.WriteByte(1);
    });

    public void RequestCharacterList() => Send(Command.ChooseCharacter);

    public void SelectCharacter(int characterId) => Send(Command.ChooseCharacter, w => w.WriteInt(characterId));

    public void SendCreateChar(string name, int race, int headId) => Send(DataMessage.CreateCharacter, w =>
    {
        w.WriteUTF(name);
        w.WriteByte(race);
        w.WriteInt(headId);
    });

    public void SendCharRace(int race) => Send(Command.CharacterRace, w => w.WriteByte(race));

    public void SendRename(string name, int id) => Send(DataMessage.Rename, w =>
    {
        w.WriteInt(id);
        w.WriteUTF(name);
    });

    public void SendCardTopUp(string serial, string code) => Send(DataMessage.CardTopUp, w =>
    {
        w.WriteUTF(serial);
        w.WriteUTF(code);
    });

    public void RequestDeleteAccount() => Send(Command.DeleteAccount);

    public void SetLockInventory(int code) => Send(Command.LockInventory, w => w.WriteInt(code));

    // Servers may protect accounts with a second password, and take these three. Nothing in the client asks for it.

    public void SendProtectionPassword(int value) => Send(DataMessage.ProtectionPassword, w => w.WriteInt(value));

    public void SendProtectionCode(int value) => Send(DataMessage.ProtectionCode, w => w.WriteInt(value));

    public void CancelProtection(int value) => Send(DataMessage.CancelProtection, w => w.WriteInt(value));

    /// <summary>Answers the server's measuring of the delay.</summary>
    public void SendEchoA() => Send(Command.EchoA);

    /// <inheritdoc cref="SendEchoA"/>
    public void SendEchoB() => Send(Command.EchoB);

    private void SendClientType(ServerConnection connection) => Send(connection, AccountMessage.ClientType, w =>
    {
        w.WriteByte(client.Settings.ClientType.Value);
        w.WriteByte(client.App.Scale.Zoom);
        w.WriteBoolean(false);
        w.WriteInt(client.Canvas.Width);
        w.WriteInt(client.Canvas.Height);
        w.WriteBoolean(true);   // has a full keyboard
        w.WriteBoolean(true);   // can be touched
        w.WriteUTF("Pc platform xxx|" + App.Version);
        if (client.App.Machine.ReadResource("info") is not { } info)
            return;
        w.WriteShort(info.Length);
        w.Write(info);
    });

    private static void WriteAll(DataWriter writer, IReadOnlyList<string> texts)
    {
        foreach (string text in texts)
            writer.WriteUTF(text);
    }
}
