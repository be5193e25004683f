using Vantora.Client;
using Vantora.Data;
using Vantora.Draw;

namespace Vantora.World.Effects.Skills;

/// <summary>A part of a special skill that plays over the map: a glow, a beam, a burst.</summary>
internal abstract class SkillEffect(GameClient client, EffectLayer layer, int durationMs = 0)
{
    private readonly long _start = client.Clock.Now;

    public EffectLayer Layer { get; } = layer;
    public bool IsFinished { get; protected set; }

    protected GameClient Client { get; } = client;
    protected int DurationMs { get; } = durationMs;

    /// <summary>Ticks since it began.</summary>
    protected int Tick { get; set; }

    /// <summary>Like all long effects it goes by the clock that moves with every fifth tick.</summary>
    protected long Elapsed => Client.Canvas.CachedTime - _start;
    protected bool IsTimeOver => Elapsed >= DurationMs;

    public void Advance()
    {
        Tick++;
        Update();
    }

    public abstract void Paint(DrawContext g);

    /// <summary>It leaves the map, for whatever reason: nothing that it did to others may last.</summary>
    public virtual void Release()
    {
    }

    protected abstract void Update();

    /// <summary>Without a duration, a strip plays once.</summary>
    protected bool HasPlayed(SkillStrip strip, int ticksPerFrame) => DurationMs > 0 ? IsTimeOver : Tick >= strip.FrameCount * ticksPerFrame;
}

/// <summary>Where a special skill was cast. Its effects stay there, wherever the caster goes.</summary>
internal readonly record struct CastPlace(int X, int Y, int Direction)
{
    /// <summary>A costume with long arms.</summary>
    private const int WideCostume = 1265;

    public Transform Transform => Direction == -1 ? Transform.Mirror : Transform.None;

    /// <param name="caster">Who casts it.</param>
    /// <param name="shift">How much farther ahead the effect begins in a wide costume.</param>
    public static CastPlace Of(Char caster, int shift) =>
        new(caster.X + (caster.Outfit.Has(WideCostume) ? shift * caster.Direction : 0), caster.Y, caster.Direction);
}

/// <summary>A strip of pictures of a special skill. Higher levels may have pictures of their own; the others show the first level's.</summary>
internal sealed class SkillStrip
{
    private readonly NamedImage _own, _first;

    public SkillStrip(GameClient client, int skillId, int level, int part)
    {
        _first = client.NamedImages.Find($"Skills_{skillId}_1_{part}");
        _own = level < 2 ? _first : client.NamedImages.Find($"Skills_{skillId}_{level}_{part}");
    }

    public NamedImage Image => _own.Image is null ? _first : _own;
    public int Width => Image.Image?.Width ?? 0;
    public int Height => Image.FrameHeight;
    public int FrameCount => Math.Max(1, Image.FrameCount);

    /// <summary>A frame that doesn't exist shows the last one.</summary>
    public void Draw(DrawContext g, int frame, int x, int y, Transform transform = Transform.None, Anchor anchor = Anchor.TopLeft) =>
        Image.DrawFrame(g, Math.Min(frame, FrameCount - 1), x, y, transform, anchor);
}
