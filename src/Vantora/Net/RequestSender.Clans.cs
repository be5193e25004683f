namespace Vantora.Net;

/// <summary>Clans: finding, joining, founding and leading one.</summary>
internal sealed partial class RequestSender
{
    /// <param name="action">1 asks for the emblems to found with, 3 for those to change to; 2 founds a clan, 4 changes its emblem or slogan.</param>
    /// <param name="emblemId">For 2 and 4.</param>
    /// <param name="text">The new clan's name or slogan, for 2 and 4.</param>
    public void SendClanEdit(int action, int emblemId = 0, string text = "") => Send(Command.ClanEdit, action, w =>
    {
        if (action is not (2 or 4))
            return;
        w.WriteByte(emblemId);
        w.WriteUTF(text);
    });

    public void SearchClans(string name) => Send(Command.ClanSearch, w => w.WriteUTF(name));

    public void RequestClanImage(int emblemId) => Send(Command.ClanImage, w => w.WriteByte(emblemId));

    public void RequestClanMembers(int clanId) => Send(Command.ClanMembers, w => w.WriteInt(clanId));

    public void RequestClanMessages() => Send(Command.ClanMessageList);

    public void SendClanChat(string text) => Send(Command.ClanMessage, 0, w => w.WriteUTF(text));

    /// <summary>Asks the other members for a donation.</summary>
    public void RequestClanDonation() => Send(Command.ClanMessage, 1);

    public void RequestToJoinClan(int clanId) => Send(Command.ClanMessage, 2, w => w.WriteInt(clanId));

    /// <summary>Answers another member's request for a donation.</summary>
    public void SendClanDonate(int messageId) => Send(Command.ClanDonate, w => w.WriteInt(messageId));

    public void SendClanJoinAnswer(int messageId, bool isFirstOption) => Send(Command.ClanJoinAnswer, w =>
    {
        w.WriteInt(messageId);
        w.WriteBoolean(isFirstOption);
    });

    public void SendClanMemberAction(int memberId, ClanMemberAction action) => Send(Command.ClanMemberAction, w =>
    {
        w.WriteInt(memberId);
        w.WriteByte((int)action);
    });

    public void SendClanInvite(int characterId) => Send(Command.ClanInvitation, 0, w => w.WriteInt(characterId));

    /// <summary>Answers an invitation with the two numbers that it brought.</summary>
    public void SendClanInviteAnswer(bool isAccepted, int first, int second) => Send(Command.ClanInvitation, isAccepted ? 1 : 2, w =>
    {
        w.WriteInt(first);
        w.WriteInt(second);
    });
}

internal enum ClanMemberAction
{
    MakeLeader = 0,
    MakeDeputy = 1,
    Demote = 2,
    Expel = 255,
}
