using Vantora.Client;
using Vantora.Data;
using Vantora.Draw;

namespace Vantora.World.Effects;

/// <summary>A small animation that plays at a place, or follows a character or a monster.</summary>
/// <param name="client">Whose map it is on.</param>
/// <param name="anim">What is shown.</param>
/// <param name="target">Followed while it is there; null for a place.</param>
/// <param name="plays">How often; at least once.</param>
internal sealed class FrameEffect(GameClient client, SmallAnim anim, IWorldObject? target, int plays) : IOverlay
{
    private int _frame;
    private int _playsLeft = plays;

    public int X { get; init; }
    public int Y { get; init; }
    public Transform Transform { get; init; }

    public bool Update()
    {
        if (++_frame >= anim.Frames.Length)
        {
            if (--_playsLeft <= 0)
                return false;
            _frame = 0;
        }

        return client.Canvas.TickCount % 11 != 0 || target is not Char { IsMe: false } character || client.World.Characters.Contains(character);
    }

    public void Paint(DrawContext g)
    {
        var frame = anim.Frames[_frame];
        int x = (target?.X ?? X) + frame.Dx, y = (target?.Y + client.World.Background.GroundOffsetY ?? Y) + frame.Dy;
        if (client.World.Camera.Sees(x, y, 50))
            client.SmallImages.Draw(g, frame.ImageId, x, y, Transform, Anchor.Center);
    }
}
