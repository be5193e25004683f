using Vantora.Client;
using Vantora.Draw;
using Vantora.World.Effects;

namespace Vantora.World.Map;

/// <summary>On one map everybody works on the same summons: a bar shows how far it is, and light breaks out when it succeeds.</summary>
internal sealed class SharedSummons(GameClient client)
{
    private const int SummonsMap = 120;
    private const int Done = 100;
    private const int BarY = 220, BarHeight = 10, PlaceY = 300;
    private const int SparkEffect = 19, LightEffect = 18;

    /// <summary>The light grows until the blast, and is gone soon after.</summary>
    private const int BlastTick = 100, LastTick = 110;

    private int _percent;
    private int? _ticks;
    private TextureImage? _bar, _progress;

    private int MiddleX => client.World.Map.PixelWidth / 2;
    private bool IsHere => client.World.Map.MapId == SummonsMap;

    public void SetProgress(int percent)
    {
        _percent = percent;
        (_bar, _progress) = (client.Images.Load("mainImage/hpLost"), client.Images.Load("mainImage/HP"));
        if (percent == Done)
            _ticks = 0;
    }

    public void Update()
    {
        if (!IsHere || _ticks is not { } ticks)
            return;
        _ticks = ++ticks < LastTick ? ticks : null;
        if (client.Canvas.TickCount % 3 == 0)
            client.World.DataEffects.Add(SparkEffect, MiddleX + client.Random.Range(-50, 50), PlaceY + 40, EffectLayer.Middle, 1, -1);
        if (client.Canvas.TickCount % 15 == 0)
            client.World.DataEffects.Add(LightEffect, MiddleX + client.Random.Range(-5, 5), PlaceY + client.Random.Next(20), EffectLayer.Middle, 1, -1);
        if (ticks == BlastTick)
            client.World.Screen.StartBlast(MiddleX);
    }

    public void Paint(DrawContext g)
    {
        if (!IsHere || _percent == Done || _bar is not { } bar)
            return;
        int x = MiddleX - bar.Width / 2;
        g.DrawImage(bar, x, BarY);
        g.DrawRegion(_progress, 0, 0, bar.Width * Math.Clamp(_percent, 0, Done) / Done, BarHeight, Transform.None, x, BarY, Anchor.TopLeft);
    }
}
