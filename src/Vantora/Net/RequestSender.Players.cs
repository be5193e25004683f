namespace Vantora.Net;

/// <summary>Chat, and what players do with each other.</summary>
internal sealed partial class RequestSender
{
    public void Chat(string text) => Send(Command.Chat, w => w.WriteUTF(text));

    public void SendPrivateChat(string text, int characterId) => Send(Command.PrivateChat, w =>
    {
        w.WriteInt(characterId);
        w.WriteUTF(text);
    });

    public void SendWorldChat(string text) => Send(Command.WorldChat, w => w.WriteUTF(text));

    public void SendViewPlayer(int characterId) => Send(Command.ViewPlayer, w => w.WriteInt(characterId));

    /// <summary>Asks for the friend list (0), adds a friend (1) or removes one (2).</summary>
    public void SendFriendAction(int action, int characterId = -1) => Send(Command.FriendList, action, w =>
    {
        if (characterId != -1)
            w.WriteInt(characterId);
    });

    /// <summary>Asks for the enemy list (0), takes revenge (1) or forgets an enemy (2).</summary>
    public void SendEnemyAction(int action, int characterId = -1) => Send(Command.EnemyList, action, w =>
    {
        if (action is 1 or 2)
            w.WriteInt(characterId);
    });

    /// <param name="isAnswer">The other player invited first.</param>
    /// <param name="kind">What the two will do.</param>
    /// <param name="characterId">The other player.</param>
    public void SendInvitation(bool isAnswer, InvitationKind kind, int characterId) => Send(Command.Invitation, w =>
    {
        w.WriteBoolean(isAnswer);
        w.WriteByte((int)kind);
        w.WriteInt(characterId);
    });

    public void RequestCharMenu(int characterId) => Send(Command.CharacterFamily, 63, w => w.WriteInt(characterId));

    public void SendCharMenuPick(int characterId, int entry) => Send(Command.CharacterFamily, 64, w =>
    {
        w.WriteInt(characterId);
        w.WriteShort(entry);
    });

    /// <summary>Asks for the list of flags (0), puts one on (1) or asks for the picture of one (2).</summary>
    public void SendFlagAction(int action, int value = 0) => Send(Command.Flags, action, w =>
    {
        if (action != 0)
            w.WriteByte(value);
    });

    public void SendRankingRowChoice(string listTitle, int row) => Send(Command.Ranking, w =>
    {
        w.WriteUTF(listTitle);
        w.WriteByte(row);
    });

    /// <summary>Challenges a player of a ranking or a boss of the list; -1 when the list closes without a choice.</summary>
    public void SendChallenge(int characterId) => Send(Command.Challenge, w => w.WriteInt(characterId));

    public void KickPlayer(int characterId) => Send(Command.KickPlayer, w => w.WriteInt(characterId));

    public void BanPlayer(int characterId) => Send(Command.BanPlayer, w => w.WriteInt(characterId));

    public void BuffPlayer(int characterId) => Send(Command.BuffPlayer, w => w.WriteInt(characterId));
}

internal enum InvitationKind
{
    Duel = 3,
    Training = 4,
}
