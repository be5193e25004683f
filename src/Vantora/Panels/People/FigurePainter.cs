using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;
using Vantora.Player;
using Vantora.World.Characters.Looks;

namespace Vantora.Panels.People;

/// <summary>Draws people of whom only the looks are known: a doll puts on their head and clothes.</summary>
internal sealed class FigurePainter(GameClient client)
{
    private const float FaceSize = 0.74f;

    /// <summary>The feet of a face's figure lie so far below its cell.</summary>
    private const int HiddenFeet = 7;

    private readonly Char _doll = new(client);

    /// <param name="g">Where to draw.</param>
    /// <param name="figure">Who it is.</param>
    /// <param name="x">The middle of the feet.</param>
    /// <param name="y">The middle of the feet.</param>
    /// <param name="pose">Number of the pose.</param>
    public void Paint(DrawContext g, in Figure figure, int x, int y, int pose = Pose.Standing)
    {
        var look = _doll.Look;
        (look.HeadId, look.BodyId, look.LegId) = (figure.Head, figure.Body, figure.Leg);
        if (client.Data.Part(figure.Body) is not null && client.Data.Part(figure.Leg) is not null)
            look.Paint(g, x, y, 1, pose, withBag: false);
        else
            look.PaintHeadIcon(g, x - 11, y - 12);
    }

    /// <summary>Head and shoulders under the sky, in the cell of a list.</summary>
    /// <param name="g">Where to draw.</param>
    /// <param name="figure">Who it is.</param>
    /// <param name="cell">The cell with its frame.</param>
    /// <param name="paleness">How much of the colour is gone, 0 to 1.</param>
    public void PaintFace(DrawContext g, in Figure figure, in Box cell, float paleness = 0)
    {
        client.Panels.Rows.PaintCell(g, cell);
        var window = cell.Inset(2);
        var clip = g.NarrowClip(window);
        g.SetColor(0x93D0C8);
        g.FillRect(window);
        g.SetColor(0xE4F0DA);
        g.FillDown(window.X, window.Y, window.Width, window.Height, 0, 1);
        if (figure.Icon >= 0)
        {
            client.SmallImages.Draw(g, figure.Icon, cell.MiddleX, cell.MiddleY, anchor: Anchor.Center);
        }
        else
        {
            int feet = cell.Bottom + HiddenFeet;
            g.PushScale(FaceSize, cell.MiddleX, feet);
            Paint(g, figure, cell.MiddleX, feet);
            g.PopScale();
        }

        if (paleness > 0)
        {
            g.SetColor(0xB9AFA6, paleness * 0.6f);
            g.FillRect(window);
        }

        g.RestoreClip(clip);
    }
}
