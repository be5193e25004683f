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

    public void RequestFriends() => Send(FriendMessage.List);

    public void AddFriend(int characterId) => Send(FriendMessage.Add, w => w.WriteInt(characterId));

    public void RemoveFriend(int characterId) => Send(FriendMessage.Remove, w => w.WriteInt(characterId));

    public void RequestEnemies() => Send(EnemyMessage.List);

    public void TakeRevenge(int characterId) => Send(EnemyMessage.Revenge, w => w.WriteInt(characterId));

    public void RemoveEnemy(int characterId) => Send(EnemyMessage.Remove, w => w.WriteInt(characterId));

    /// <param name="isAnswer">The other player invited first.</param>
    /// <param name="kind">What the two will do.</param>
    /// <param name="characterId">The other player.</param>
    public void SendInvitation(bool isAnswer, InvitationKind kind, int characterId) => Send(Command.Invitation, w =>
    {
        w.WriteBoolean(isAnswer);
        w.WriteByte((int)kind);
        w.WriteInt(characterId);
    });

    public void RequestCharMenu(int characterId) => Send(CharacterMessage.CharMenu, w => w.WriteInt(characterId));

    public void SendCharMenuPick(int characterId, int entry) => Send(CharacterMessage.CharMenuPick, w =>
    {
        w.WriteInt(characterId);
        w.WriteShort(entry);
    });

    public void RequestFlags() => Send(FlagMessage.List);

    /// <param name="row">Place of the flag in the server's list.</param>
    public void ChooseFlag(int row) => Send(FlagMessage.Choice, w => w.WriteByte(row));

    public void RequestFlagImage(int flag) => Send(FlagMessage.Image, w => w.WriteByte(flag));

    public void SendRankingRowChoice(string listTitle, int row) => Send(Command.Ranking, w =>
    {
        w.WriteUTF(listTitle);
        w.WriteByte(row);
    });

    public void RequestBossList() => Send(Command.AskForBossList, w => w.WriteByte(0));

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
