using Vantora.Core;

namespace Vantora.Net;

/// <summary>Clans: finding, joining, founding and leading one.</summary>
internal sealed partial class RequestSender
{
    /// <summary>Asks for the emblems that a new clan can have.</summary>
    public void RequestFirstEmblems() => Send(ClanEditMessage.FirstEmblems);

    public void FoundClan(int emblemId, string name) => Send(ClanEditMessage.Found, w => WriteEmblem(w, emblemId, name));

    /// <summary>Asks for the emblems that the player's clan can change to.</summary>
    public void RequestOtherEmblems() => Send(ClanEditMessage.OtherEmblems);

    public void ChangeClanEmblem(int emblemId) => Send(ClanEditMessage.Change, w => WriteEmblem(w, emblemId, ""));

    /// <param name="emblemId">The clan's present emblem.</param>
    /// <param name="slogan">What the clan wants.</param>
    public void ChangeClanSlogan(int emblemId, string slogan) => Send(ClanEditMessage.Change, w => WriteEmblem(w, emblemId, slogan));

    public void SearchClans(string name) => Send(Command.ClanSearch, w => w.WriteUTF(name));

    public void RequestClanImage(int emblemId) => Send(Command.ClanImage, w => w.WriteByte(emblemId));

    public void RequestClanMembers(int clanId) => Send(Command.ClanMembers, w => w.WriteInt(clanId));

    public void LeaveClan() => Send(Command.LeaveClan);

    public void SendClanChat(string text) => SendClanMessage(ClanMessageKind.Chat, w => w.WriteUTF(text));

    /// <summary>Asks the other members for a donation.</summary>
    public void RequestClanDonation() => SendClanMessage(ClanMessageKind.Beans);

    public void RequestToJoinClan(int clanId) => SendClanMessage(ClanMessageKind.Joining, w => w.WriteInt(clanId));

    /// <summary>Answers another member's request for a donation.</summary>
    public void SendClanDonate(int messageId) => Send(Command.ClanDonate, w => w.WriteInt(messageId));

    /// <summary>Lets somebody in who wants to join, or doesn't.</summary>
    public void SendClanJoinAnswer(int messageId, bool isWelcome) => Send(Command.ClanJoinAnswer, w =>
    {
        w.WriteInt(messageId);
        w.WriteBoolean(!isWelcome);
    });

    public void SendClanMemberAction(int memberId, ClanMemberAction action) => Send(Command.ClanMemberAction, w =>
    {
        w.WriteInt(memberId);
        w.WriteByte((int)action);
    });

    public void SendClanInvite(int characterId) => Send(ClanInvitationMessage.Invite, w => w.WriteInt(characterId));

    /// <summary>Answers an invitation with the two numbers that it brought.</summary>
    public void SendClanInviteAnswer(bool isAccepted, int first, int second) => Send(isAccepted ? ClanInvitationMessage.Accept : ClanInvitationMessage.Refuse, w =>
    {
        w.WriteInt(first);
        w.WriteInt(second);
    });

    private void SendClanMessage(ClanMessageKind kind, Action<DataWriter>? write = null) => Send(Command.ClanMessage, w =>
    {
        w.WriteByte((int)kind);
        write?.Invoke(w);
    });

    private static void WriteEmblem(DataWriter writer, int emblemId, string text)
    {
        writer.WriteByte(emblemId);
        writer.WriteUTF(text);
    }
}

/// <summary>What stands on a clan's board.</summary>
internal enum ClanMessageKind
{
    Chat = 0,

    /// <summary>A member asks the others for beans.</summary>
    Beans = 1,

    /// <summary>Somebody wants to join.</summary>
    Joining = 2,
}

internal enum ClanMemberAction
{
    MakeLeader = 0,
    MakeDeputy = 1,
    Demote = 2,
    Expel = 255,
}
