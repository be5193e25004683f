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

    /// <summary>Marks over those who were hit.</summary>
    public void PaintMarks(DrawContext g)
    {
        foreach (var mark in Marks)
        {
            if (mark.Mob is { } mob)
                client.SmallImages.Draw(g, mark.ImageId, mob.X, mob.Y - mob.MarkHeight, Transform.None, Anchor.BottomCenter);
            else if (mark.Char is { } character)
                client.SmallImages.Draw(g, mark.ImageId, character.X, character.Y, Transform.None, Anchor.BottomCenter);
        }
    }
}
