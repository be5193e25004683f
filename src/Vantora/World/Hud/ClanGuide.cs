using Vantora.Client;
using Vantora.Draw;

namespace Vantora.World.Hud;

/// <summary>Names of clan members who are beside the view, on the side where they are.</summary>
internal sealed class ClanGuide(GameClient client)
{
    private const int LineHeight = 12, Top = 88;

    public void Paint(DrawContext g)
    {
        var me = client.MyChar;
        if (client.Player.Clan.Info is not { } clan)
            return;
        var camera = client.World.Camera;
        int above = client.WorldScreen.Hud.Icons.LinesHeight;
        int room = (g.Height - 160 - above) / LineHeight, left = 0, right = 0;
        foreach (var member in client.World.Characters)
        {
            if (member.ClanId != clan.Id || (member.X >= camera.X && member.X <= camera.X + camera.ViewWidth))
                continue;
            bool isLeft = member.X < me.X;
            int row = isLeft ? left++ : right++;
            if (row > room)
                continue;
            int y = (isLeft ? Math.Max(above + Top, client.WorldScreen.Hud.Roll.Bottom) : above + Top) + LineHeight * row;
            client.Fonts.PlainLime.DrawStringShadow(g, member.Name, isLeft ? 20 : g.Width - 25, y, isLeft ? TextAlign.Left : TextAlign.Right, client.Fonts.PlainGrey);
            member.NamePlate.PaintHpBar(g, isLeft ? 10 : g.Width - 15, y + 7);
        }
    }
}
