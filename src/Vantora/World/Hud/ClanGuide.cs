using Vantora.Client;
using Vantora.Draw;

namespace Vantora.World.Hud;

/// <summary>Names of clan members who are beside the view, on the side where they are.</summary>
internal sealed class ClanGuide(GameClient client)
{
    private const int LineHeight = 12, Free = 72;

    public void Paint(DrawContext g)
    {
        var me = client.MyChar;
        if (client.Player.Clan.Info is not { } clan)
            return;
        var camera = client.World.Camera;
        var (left, right) = client.Automation.InfoOverlay.Layout.Ends;
        foreach (var member in client.World.Characters)
        {
            if (member.ClanId != clan.Id || (member.X >= camera.X && member.X <= camera.X + camera.ViewWidth))
                continue;
            bool isLeft = member.X < me.X;
            int y = isLeft ? left : right;
            if (y + LineHeight > g.Height - Free)
                continue;
            client.Fonts.PlainLime.DrawStringShadow(g, member.Name, isLeft ? 20 : g.Width - 25, y, isLeft ? TextAlign.Left : TextAlign.Right, client.Fonts.PlainGrey);
            member.NamePlate.PaintHpBar(g, isLeft ? 10 : g.Width - 15, y + 7);
            if (isLeft)
                left += LineHeight;
            else
                right += LineHeight;
        }
    }
}
