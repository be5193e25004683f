using Vantora.Client;

namespace Vantora.Panels.Clans;

/// <summary>A button above the clan's lists.</summary>
/// <param name="Caption">Two lines.</param>
/// <param name="Press">What it does.</param>
internal sealed record ClanButton(string[] Caption, Action<GameClient, ClanPage> Press)
{
    private static readonly ClanButton
        Find = new(Texts.FindClanButton, static (client, _) => ClanPrompts.AskSearch(client)),
        Found = new(Texts.FoundClanButton, static (client, _) => ClanPrompts.AskFounding(client)),
        Back = new(["Trở", "lại"], static (_, page) => page.ShowFound()),
        Chat = new(Texts.ClanChatButton, static (client, _) => ClanPrompts.AskChat(client)),
        AskForBeans = new(Texts.AskForPillsButton, static (client, _) => client.Requests.RequestClanDonation()),
        Members = new(Texts.MembersButton, static (_, page) => page.ShowMembers()),
        Board = new(Texts.MessagesTab, static (_, page) => page.ShowBoard()),
        Leave = new(Texts.LeaveClanButton, static (client, _) => ClanPrompts.AskLeaving(client)),
        Slogan = new(Texts.SloganButton, static (client, _) => ClanPrompts.AskSlogan(client)),
        Emblem = new(Texts.EmblemButton, static (client, _) => client.Requests.RequestOtherEmblems());

    /// <summary>For who has no clan, and looks at the list of clans or into one of them.</summary>
    public static readonly ClanButton[] OfSearch = [Find, Found], OfOtherClan = [Find, Found, Back];

    /// <summary>Over the board: nobody reads what is written while the player is alone.</summary>
    public static readonly ClanButton[] OfBoard = [Chat, AskForBeans, Members], OfLonelyBoard = [Members];

    /// <summary>Over the members. A leader can't leave before there is another member.</summary>
    public static readonly ClanButton[] OfMember = [Board, Leave], OfLeader = [Board, Leave, Slogan, Emblem], OfLonelyLeader = [Board, Slogan, Emblem];
}
