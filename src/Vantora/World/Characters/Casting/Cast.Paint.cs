using Vantora.Draw;

namespace Vantora.World.Characters.Casting;

/// <summary>Draws what plays with a skill.</summary>
internal sealed partial class Cast
{
    /// <summary>Small animations around the caster.</summary>
    public void PaintLayers(DrawContext g)
    {
        if (!IsPlaying)
            return;
        foreach (ref readonly var layer in _layers.AsSpan())
        {
            if (layer.Anim is not { } anim)
                continue;
            var frame = anim.Frames[layer.Frame];
            client.SmallImages.Draw(g, frame.ImageId, owner.X + owner.Direction * (layer.X + frame.Dx), owner.Y + layer.Y + frame.Dy, owner.Direction == 1 ? Transform.None : Transform.Mirror, Anchor.Center);
        }
    }
}
