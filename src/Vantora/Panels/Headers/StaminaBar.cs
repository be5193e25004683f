using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;
using Vantora.World.Characters;

namespace Vantora.Panels.Headers;

/// <summary>How much stamina somebody has left.</summary>
internal sealed class StaminaBar(GameClient client)
{
    private const int Height = 6;

    private readonly TextureImage? _lost = client.Images.Load("mainImage/mpLost"), _bar = client.Images.Load("mainImage/MP");

    public void Paint(DrawContext g, Vitals? vitals, int x, int y)
    {
        if (vitals is not { MaxStamina: > 0 } || _bar is not { } bar)
            return;
        var place = new Box(x, y, bar.Width, Height);
        g.DrawImageScaled(_lost, place);
        var clip = g.NarrowClip(place with { Width = vitals.Stamina * bar.Width / vitals.MaxStamina });
        g.DrawImageScaled(bar, place);
        g.RestoreClip(clip);
    }
}
