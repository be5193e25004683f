using Vantora.Client;
using Vantora.Draw;

namespace Vantora.World.Effects.Skills;

/// <summary>The effects of special skills on the map. A client that the player doesn't see starts none.</summary>
internal sealed class SkillEffects(GameClient client)
{
    private readonly List<SkillEffect> _effects = [];

    public void Add(SkillEffect effect)
    {
        if (client.IsShown)
            _effects.Add(effect);
        else
            effect.Release();
    }

    public void Clear()
    {
        foreach (var effect in _effects)
            effect.Release();
        _effects.Clear();
    }

    /// <summary>An effect that fails ends, and lets go of everybody. Those that others start wait for the next tick.</summary>
    public void Update()
    {
        for (int i = _effects.Count - 1; i >= 0; i--)
        {
            var effect = _effects[i];
            bool isOver = true;
            try
            {
                effect.Advance();
                isOver = effect.IsFinished;
            }
            catch (Exception e)
            {
                client.Log.Failure($"Updating a {effect.GetType().Name}", e);
            }

            if (!isOver)
                continue;
            _effects.RemoveAt(i);
            effect.Release();
        }
    }

    public void Paint(DrawContext g, EffectLayer layer)
    {
        foreach (var effect in _effects)
        {
            if (effect.Layer == layer)
                client.Log.Guard("Painting a skill", (effect, g), static p => p.effect.Paint(p.g));
        }
    }
}
