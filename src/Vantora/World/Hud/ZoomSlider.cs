using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;

namespace Vantora.World.Hud;

/// <summary>Magnifies the world from a half to three times its size.</summary>
internal sealed class ZoomSlider(GameClient client)
{
    private const float Least = 0.5f, Range = 2.5f;
    private const int Margin = 12;

    private readonly ShownNumber _percent = new(client.Profile);

    public bool IsShown => client.Settings.ShowsZoomSlider.IsOn && !client.Canvas.HasWidgetOnTop;

    private Box Place => client.WorldScreen.Hud.Layout.Zoom;

    /// <summary>Follows the pointer; the choice is kept when it lets go.</summary>
    public void Drag()
    {
        var input = client.Input;
        float share = (input.PointerX - Place.X - Margin) / (float)(Place.Width - 2 * Margin);
        client.World.Camera.SetZoomTarget(Least + Range * Math.Clamp(share, 0, 1));
        if (!input.IsPointerReleased)
            return;
        input.ClearPointer();
        client.Settings.CameraZoom.Value = client.World.Camera.ZoomTarget;
    }

    public void Paint(DrawContext g, Box box, bool isHeld)
    {
        var camera = client.World.Camera;
        int length = box.Width - 2 * Margin, filled = (int)((camera.ZoomTarget - Least) / Range * length);
        g.SetColor(0x24121C);
        g.FillRoundRect(box, 7);
        g.SetColor(0x5A2B36);
        g.FillRoundRect(new Box(box.X + Margin, box.Y + 5, length, 4), 2);
        g.SetColor(0xD98A2B);
        g.FillRoundRect(new Box(box.X + Margin, box.Y + 5, filled, 4), 2);
        g.SetColor(0xFFFDF5);
        g.FillRoundRect(new Box(box.X + filled + 6, box.Y + 1, 12, 12), 6);
        client.Fonts.SmallYellow.DrawString(g, _percent.Text((int)(camera.Zoom * 100), "%"), box.Right - 5, box.Y + 2, TextAlign.Right);
    }
}
