using Vantora.Client;
using Vantora.Draw;
using Vantora.World.Characters;

namespace Vantora.Automation.Overlay;

/// <summary>Arrows from the player to every boss of the map.</summary>
internal sealed class BossLines(GameClient client)
{
    private const int Thickness = 2, TipLength = 6, TipWidth = 3;

    public void Paint(DrawContext g)
    {
        if (!client.Settings.BossLine.IsOn)
            return;
        g.SetColor(Palette.LightRed);
        foreach (var character in client.World.Characters)
        {
            if (character.PkType == PkType.Boss && !character.Name.StartsWith('Đ'))
                PaintArrow(g, PlaceOf(client.MyChar), PlaceOf(character));
        }
    }

    /// <summary>The middle of a body, where the magnified world shows it.</summary>
    private (float X, float Y) PlaceOf(Char character)
    {
        var camera = client.World.Camera;
        return ((character.X - camera.X) * camera.Zoom, (character.Y - character.Height / 2 - camera.Y) * camera.Zoom);
    }

    private static void PaintArrow(DrawContext g, (float X, float Y) from, (float X, float Y) to)
    {
        float x = to.X - from.X, y = to.Y - from.Y, length = MathF.Sqrt(x * x + y * y);
        if (length < 2 * TipLength)
            return;
        (x, y) = (x / length, y / length);
        Line(from, to);
        Line((to.X - x * TipLength - y * TipWidth, to.Y - y * TipLength + x * TipWidth), to);
        Line((to.X - x * TipLength + y * TipWidth, to.Y - y * TipLength - x * TipWidth), to);

        void Line((float X, float Y) a, (float X, float Y) b) => g.DrawLine((int)a.X, (int)a.Y, (int)b.X, (int)b.Y, Thickness * g.Zoom / 2);
    }
}
