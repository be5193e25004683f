using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;
using Vantora.Net;
using Vantora.Ui;

namespace Vantora.World.Hud;

/// <summary>Over another player who is chosen and near: what one can do together with him.</summary>
internal sealed class CharMenuButton(GameClient client)
{
    private const int Size = 34, ReachX = 59, ReachY = 39, MapMargin = 100, NameHeight = 29;

    /// <summary>The first tasks leave players in peace.</summary>
    private const int LastPeacefulTask = 13;

    private Char Me => client.MyChar;

    /// <summary>Over the head of whoever can be dealt with; null when there is nobody.</summary>
    public Box? Place
    {
        get
        {
            if (Me.Focus.Char is not { CharId: >= 0 } other || client.Canvas.TimedNotice.IsShown)
                return null;
            var (map, camera) = (client.World.Map, client.World.Camera);
            bool isAtEdge = other.X <= MapMargin || other.X >= map.PixelWidth - MapMargin;
            bool isFar = Math.Abs(other.X - Me.X) > ReachX || Math.Abs(other.Y - Me.Y) > ReachY;
            if (isAtEdge || isFar || Me.IsFightPkType || map.MapId is 51 or 52 || Me.Motion.DoorAtFeet() is not null)
                return null;
            int x = (int)((other.X - camera.X) * camera.Zoom), bottom = (int)((other.Y - camera.Y - other.Height - NameHeight) * camera.Zoom);
            return new Box(x - Size / 2, bottom - Size, Size, Size);
        }
    }

    public void Paint(DrawContext g, Box place, bool isHeld) => g.DrawImage(isHeld ? client.World.Pictures.LitChat : client.World.Pictures.Chat, place.X, place.Y);

    public void Open()
    {
        if (Me.Focus.Char is { } other)
            Open(other);
    }

    public void Open(Char other)
    {
        client.WorldScreen.Fight.RepeatAttack = 0;
        client.Input.ClearKeyHold();
        if (other.CharId >= 0 && Me.CharId >= 0)
            client.Canvas.Menu.Open([.. Choices(other)]);
    }

    private IEnumerable<Choice> Choices(Char other)
    {
        var requests = client.Requests;
        bool mayFight = !other.IsDead && client.Player.Tasks.Current is { TaskId: > LastPeacefulTask };
        yield return new(Texts.MakeFriends, () => requests.AddFriend(other.CharId));
        yield return new(Texts.Trade, () => requests.SendTrade(TradeAction.Invite, other.CharId));
        if (client.Player.Clan.Info is not null && client.Player.Clan.Role <= 1 && other.ClanId == -1)
            yield return new(Texts.PlayerMenu[4], () => requests.SendClanInvite(other.CharId));
        if (mayFight)
            yield return new(Texts.PlayerMenu[0], () => Invite(other, InvitationKind.Duel));
        if (mayFight && client.Player.Clan.Info is { } clan && other.ClanId == clan.Id)
            yield return new(Texts.PlayerMenu[1], () => Invite(other, InvitationKind.Training));
        foreach (var template in Me.CharClass?.SkillTemplates ?? [])
        {
            if (template.IsAllyCast && Me.Skills.Find(template.TemplateId) is { Level: > 0 } skill)
                yield return new(template.Name, () => client.WorldScreen.Fight.CastOnAlly(skill));
        }
    }

    private void Invite(Char other, InvitationKind kind)
    {
        if (kind == InvitationKind.Duel)
            client.Canvas.Notice.ShowWaiting();
        client.Requests.SendInvitation(isAnswer: false, kind, other.CharId);
    }
}
