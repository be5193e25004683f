using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;
using Vantora.World.Characters;

namespace Vantora.Panels.Headers;

/// <summary>How much stamina somebody has left.</summary>
internal sealed class StaminaBar(GameClient client)
{
    private readonly TextureImage? _lost = client.Images.Load("mainImage/mpLost"), _bar = client.Images.Load("mainImage/MP");

    public void Paint(DrawContext g, Vitals? vitals, int x, int y)
    {
        if (vitals is not { StaminaMax: > 0 } || _bar is not { } bar)
            return;
        g.DrawImage(_lost, x, y);
        var clip = g.NarrowClip(new Box(x, y, vitals.Stamina * bar.Width / vitals.StaminaMax, bar.Height));
        g.DrawImage(bar, x, y);
        g.RestoreClip(clip);
    }
}
