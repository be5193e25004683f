using Vantora.Client;
using Vantora.Draw;
using Vantora.Ui;

namespace Vantora.World.Effects;

/// <summary>What plays over the whole view, in front of everything that the player reads. The world moves it.</summary>
internal sealed class EffectsInFront(GameClient client) : ILayer
{
    public bool IsOfWorld => true;

    public void Paint(DrawContext g)
    {
        g.Reset();
        client.World.DataEffects.Paint(g, EffectLayer.Top);
        client.World.SkillEffects.Paint(g, EffectLayer.Top);
    }
}
