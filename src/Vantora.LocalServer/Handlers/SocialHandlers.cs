using Vantora.Core;
using Vantora.LocalServer.Accounts;
using Vantora.LocalServer.Data;
using Vantora.LocalServer.World;
using Vantora.Net;

namespace Vantora.LocalServer.Handlers;

/// <summary>Talking, looking at each other, friendship, flags and duels.</summary>
internal sealed class SocialHandlers(LocalGameServer server) : IRequestHandlers
{
    private const int FlagCount = 9;

    /// <summary>Another invitation has taken its place, or who invited can't keep it.</summary>
    public const string Lapsed = "Lời mời này không còn hiệu lực";

    private const string NotHere = "Người này không có trong thung lũng";

    private static readonly (string Caption, string Detail, string Deed)[] Courtesies =
        [("Vẫy chào", "Từ xa cũng thấy", "vẫy chào bạn"), ("Mời uống trà", "Trà sen, còn nóng", "mời bạn uống trà")];

    public void Register(RequestTable table)
    {
        table.On(Command.TeleportToCharacter, OnTeleport);
        table.On(Command.Chat, OnChat);
        table.On(Command.PrivateChat, OnPrivateChat);
        table.On(Command.WorldChat, OnWorldChat);
        table.On(Command.ViewPlayer, OnViewPlayer);
        table.On(CharacterMessage.CharMenu, OnAskForChoices);
        table.On(CharacterMessage.CharMenuPick, OnChoice);
        table.On(Command.Invitation, OnInvitation);
        table.On(FriendMessage.List, (player, _) => OnFriends(player));
        table.On(FriendMessage.Add, OnAddFriend);
        table.On(FriendMessage.Remove, OnRemoveFriend);
        table.On(Command.Trade, OnTrade);
        table.On(Command.AskForBossList, OnBosses);
        table.On(Command.Challenge, OnChallenge);
        table.On(FlagMessage.List, (player, _) => OnFlags(player));
        table.On(FlagMessage.Choice, OnChooseFlag);
        table.On(FlagMessage.Image, OnFlagImage);
    }

    /// <summary>From the lists: the server brings him to where somebody is.</summary>
    private void OnTeleport(Player player, DataReader request)
    {
        int id = request.ReadInt();
        if (player.Hero is not { } hero || hero.RefusesAfterFall())
            return;
        if (id == hero.Id || server.World.Find(id) is not { } other)
            player.Notify(id == hero.Id ? "Bạn đang ở đây rồi" : NotHere);
        else
            server.World.Passages.Join(hero, other);
    }

    private void OnChat(Player player, DataReader request)
    {
        string text = request.ReadUTF();
        if (player.Hero is not { } hero || text.Length == 0)
            return;
        if (Questions.Answer(hero, text, server.World) is { } answer)
            player.Alert(answer);
        else
            hero.Zone?.Send(Command.Chat, m =>
            {
                m.WriteInt(hero.Id);
                m.WriteUTF(text);
            });
    }

    private void OnPrivateChat(Player player, DataReader request)
    {
        int id = request.ReadInt();
        string text = request.ReadUTF();
        if (player.Hero is not { } hero)
            return;
        if (server.World.Find(id) is not { } friend)
        {
            player.Notify(NotHere);
            return;
        }

        SendLine(friend.Player, hero, text, isPrivate: true);
        player.Notify(SentTo(friend));
    }

    private void OnWorldChat(Player player, DataReader request)
    {
        string text = request.ReadUTF();
        if (player.Hero is not { } hero || text.Length == 0)
            return;
        foreach (var everybody in server.World.Heroes)
            SendLine(everybody.Player, hero, text, isPrivate: false);
    }

    private static void SendLine(Player to, Hero from, string text, bool isPrivate) => to.Send(Command.ChatLine, m =>
    {
        m.WriteUTF(from.Name);
        m.WriteUTF(text);
        m.WriteInt(from.Id);
        m.WriteShort(from.Head);
        m.WriteShort(-1);
        m.WriteShort(from.Body);
        m.WriteShort(-1);
        m.WriteShort(from.Legs);
        m.WriteBoolean(isPrivate);
        m.WriteBoolean(from.HasBadges);
        m.WriteBoolean(from.HasBadges);
    });

    /// <summary>What else one can do with another player here.</summary>
    private void OnAskForChoices(Player player, DataReader request) => player.Send(CharacterMessage.CharMenu, m =>
    {
        m.WriteByte(Courtesies.Length);
        for (int i = 0; i < Courtesies.Length; i++)
        {
            m.WriteUTF(Courtesies[i].Caption);
            m.WriteUTF(Courtesies[i].Detail);
            m.WriteShort(i);
        }
    });

    private void OnChoice(Player player, DataReader request)
    {
        int id = request.ReadInt(), choice = request.ReadShort();
        if (player.Hero is not { } hero || (uint)choice >= (uint)Courtesies.Length)
            return;
        var other = server.World.Find(id);
        other?.Player.Notify($"{hero.Name} {Courtesies[choice].Deed}");
        player.Notify(other is null ? NotHere : SentTo(other));
    }

    private void OnViewPlayer(Player player, DataReader request)
    {
        int id = request.ReadInt();
        if (server.World.Find(id) is { } other)
            player.Send(Command.ViewPlayer, m =>
            {
                m.WriteInt(id);
                m.WriteLong(other.Record.Power);
                m.WriteUTF(Levels.Table[other.Level].Name);
            });
    }

    private void OnInvitation(Player player, DataReader request)
    {
        bool isAccepted = request.ReadByte() == 1;
        var kind = (InvitationKind)request.ReadByte();
        int id = request.ReadInt();
        if (player.Hero is not { Zone: not null } hero || !Enum.IsDefined(kind))
            return;
        if (!isAccepted)
            Invite(hero, id, kind);
        else if (hero.Invitation != id)
            player.Notify(Lapsed);
        else if (Duels.FindOpponent(hero, id) is { } other)
            Duels.Begin(server.World, hero, other);
    }

    private static void Invite(Hero hero, int id, InvitationKind kind)
    {
        if (Duels.FindOpponent(hero, id) is not { } other)
            return;
        other.Invitation = hero.Id;
        other.Player.Send(Command.Invitation, m =>
        {
            m.WriteByte((int)kind);
            m.WriteInt(hero.Id);
            m.WriteInt(0);
            m.WriteUTF($"{hero.Name} muốn thách đấu với bạn");
        });
        hero.Player.Notify($"Đã gửi lời thách đấu đến {other.Name}");
    }

    /// <summary>Whoever has asked somebody for something reads that it has arrived.</summary>
    public static string SentTo(Hero other) => $"Đã gửi tới {other.Name}";

    private void OnBosses(Player player, DataReader request)
    {
        if (player.Hero is { } hero)
            Boards.ShowBosses(hero, server);
    }

    /// <summary>From the lists: a person to fight with, or a boss to travel to.</summary>
    private void OnChallenge(Player player, DataReader request)
    {
        const int NoChoice = -1;   // the list was only closed
        int id = request.ReadInt();
        if (player.Hero is not { Zone: not null } hero || id == NoChoice)
            return;
        if (server.World.Bosses.FirstOrDefault(boss => boss.Id == id) is not { } boss)
            Invite(hero, id, InvitationKind.Duel);
        else if (!hero.RefusesAfterFall())
            server.World.Passages.Visit(hero, boss);
    }

    private void OnTrade(Player player, DataReader request)
    {
        var action = (TradeAction)request.ReadByte();
        if (player.Hero is not { Zone: { } zone } hero)
            return;
        switch (action)
        {
            case TradeAction.Invite or TradeAction.Accept when hero.RefusesAfterFall() || hero.RefusesForLock():
                break;
            case TradeAction.Invite or TradeAction.Accept:
                hero.Trade?.Abandon(hero);
                if (zone.Hero(request.ReadInt()) is not { Trade: null, IsDead: false } other || other == hero || hero.Trade is not null
                    || action == TradeAction.Accept && hero.TradeInvitation != other.Id)
                {
                    player.Notify("Chưa thể giao dịch lúc này");
                }
                else if (action == TradeAction.Accept)
                {
                    new Trade(hero, other).Open();
                }
                else
                {
                    other.TradeInvitation = hero.Id;
                    other.Player.Send(TradeMessage.Invitation, m => m.WriteInt(hero.Id));
                    player.Notify(SentTo(other));
                }

                break;
            case TradeAction.Add:
                int slot = request.ReadUnsignedByte(), amount = request.ReadInt();
                if (slot == RequestSender.AnySlot)
                    hero.Trade?.AddMoney(hero, amount);
                else
                    hero.Trade?.AddItem(hero, slot, amount);
                break;
            case TradeAction.Cancel:
                hero.Trade?.End(Trade.CalledOff);
                break;
            case TradeAction.TakeBack:
                hero.Trade?.TakeBack(hero, request.ReadUnsignedByte());
                break;
            case TradeAction.Lock:
                hero.Trade?.Lock(hero);
                break;
            case TradeAction.Confirm:
                if (hero.Trade?.Confirm(hero) == true)
                    server.Save();
                break;
        }
    }

    private void OnFriends(Player player)
    {
        if (player.Hero is not { } hero)
            return;
        var friends = hero.Record.Friends.Select(server.Accounts.Find).OfType<CharacterRecord>().ToArray();
        player.Send(FriendMessage.List, m =>
        {
            m.WriteByte(friends.Length);
            foreach (var friend in friends)
                WriteFriend(m, new Hero(player, friend));
        });
    }

    private void OnAddFriend(Player player, DataReader request)
    {
        int id = request.ReadInt();
        if (player.Hero is not { } hero || id == hero.Id || server.Accounts.Find(id) is not { } friend)
            return;
        if (!hero.Record.Friends.Contains(id))
        {
            hero.Record.Friends.Add(id);
            server.World.Find(id)?.Player.Notify($"{hero.Name} đã thêm bạn vào danh sách bạn bè");
        }

        player.Notify($"{friend.Name} đã vào danh sách bạn bè");
    }

    private static void OnRemoveFriend(Player player, DataReader request)
    {
        int id = request.ReadInt();
        if (player.Hero is not { } hero)
            return;
        hero.Record.Friends.Remove(id);
        player.Send(FriendMessage.Remove, m => m.WriteInt(id));
    }

    private void WriteFriend(DataWriter message, Hero friend)
    {
        message.WriteInt(friend.Id);
        message.WriteShort(friend.Head);
        message.WriteShort(-1);
        message.WriteShort(friend.Body);
        message.WriteShort(friend.Legs);
        message.WriteByte(0);
        message.WriteUTF(friend.Name);
        message.WriteBoolean(server.World.Find(friend.Id) is not null);
        message.WriteUTF(Texts.FormatGrouped(friend.Record.Power));
    }

    private static void OnFlags(Player player)
    {
        if (player.Hero is null)
            return;
        player.Send(FlagMessage.List, m =>
        {
            m.WriteByte(FlagCount);
            for (int i = 0; i < FlagCount; i++)
            {
                m.WriteShort(Items.FirstFlag + i);
                m.WriteByte(0);
            }
        });
    }

    private static void OnChooseFlag(Player player, DataReader request)
    {
        int flag = request.ReadByte();
        if (player.Hero is not { } hero || flag is < 0 or >= FlagCount)
            return;
        hero.Record.Flag = flag;
        hero.Zone?.Send(FlagMessage.Choice, hero.WriteFlag);
    }

    private void OnFlagImage(Player player, DataReader request)
    {
        int flag = request.ReadByte();
        if (player.Hero is null || flag is <= 0 or >= FlagCount)
            return;
        player.Send(FlagMessage.Image, m =>
        {
            m.WriteByte(flag);
            m.WriteShort(server.Catalogue.FlagPictures[flag]);
        });
    }
}
