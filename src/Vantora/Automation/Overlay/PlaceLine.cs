using Vantora.Client;
using Vantora.Draw;

namespace Vantora.Automation.Overlay;

/// <summary>Below the portrait: how smoothly the game runs, how far away the server is, and where the player is.</summary>
internal sealed class PlaceLine(GameClient client)
{
    private const int Left = 6, BelowPortrait = 52, UsualPlace = 48, Distance = 4, Right = 164;

    private readonly GameFont _contour = client.Fonts.Names(8, 0x1C2030);
    private readonly Latency _latency = new(client);
    private readonly KeptText<(int Frames, int Milliseconds)> _speed = new(client.Fonts.Names(8, 0xF5A48A), static (speed, _) => $"{speed.Frames} - {speed.Milliseconds}ms");
    private readonly KeptText<Place> _place = new(client.Fonts.Names(8, 0xFFFDF5), static (place, font) =>
    {
        string zone = $" - K{place.Zone}";
        return font.Fit($"{place.Map}.{place.Name}", place.Width - font.WidthOf(zone)) + zone;
    });

    private int PlaceX => Math.Max(UsualPlace, Left + _speed.Width + Distance);

    /// <summary>New players have no portrait yet.</summary>
    private int Top => client.WorldScreen.Hud.HasPanels ? BelowPortrait : Left;

    public void Update()
    {
        _latency.Update();
        _speed.Tell((client.App.FrameRate.PerSecond, _latency.Milliseconds));
        var map = client.World.Map;
        _place.Tell(new Place(map.MapId, map.Name, map.ZoneId, Right - PlaceX));
    }

    public void Paint(DrawContext g)
    {
        if (client.MyChar.Flags.TimedLabel is { SecondsLeft: > 0 })
            return;   // it stands here
        _speed.Font.DrawStringOutline(g, _speed.Text, Left, Top, TextAlign.Left, _contour);
        if (!client.Canvas.ChatLine.IsOpen)
            _place.Font.DrawStringOutline(g, _place.Text, PlaceX, Top, TextAlign.Left, _contour);
    }

    private readonly record struct Place(int Map, string Name, int Zone, int Width);
}
