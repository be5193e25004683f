using Vantora.Client;
using Vantora.Data;
using Vantora.Draw;

namespace Vantora.World.Effects.Skills;

/// <summary>The light behind somebody who casts a special skill.</summary>
internal sealed class SkillAura(GameClient client, Char caster, int skillId, int level, int durationMs, bool isFiring) : SkillEffect(client, EffectLayer.Back, durationMs)
{
    private const int TicksPerFrame = 3;
    private const int BelowFeet = 13;

    /// <summary>The one who fires a beam has a light in two parts: while he gathers strength, and when it leaves him.</summary>
    private static readonly int[] Gathering = [0, 0, 0, 1, 1, 1, 2, 2, 2], Leaving = [3, 3, 3, 4, 4, 4, 5, 5, 5, 6, 6, 6];

    private readonly SkillStrip _strip = new(client, skillId, level, part: 0);
    private readonly CastPlace _place = CastPlace.Of(caster, shift: -15);
    private readonly int[]? _frames = skillId != SkillTemplate.Beam ? null : isFiring ? Leaving : Gathering;

    public override void Paint(DrawContext g)
    {
        int frame = _frames is null ? Tick / TicksPerFrame % _strip.FrameCount : _frames[Tick % _frames.Length];
        _strip.Draw(g, frame, _place.X, _place.Y + BelowFeet, _place.Transform, Anchor.BottomCenter);
    }

    protected override void Update() =>
        IsFinished = _frames is not null && DurationMs <= 0 ? Tick > _frames.Length : HasPlayed(_strip, TicksPerFrame);
}

/// <summary>The strength that gathers in the hands, or over the head, of somebody who casts a special skill.</summary>
internal sealed class SkillGlow : SkillEffect
{
    private const int TicksPerFrame = 4;

    /// <summary>By skill: where it gathers, and the sound of it.</summary>
    private static readonly Dictionary<int, (int Ahead, int Dy, int? Sound)> Places = new()
    {
        [SkillTemplate.Beam] = (-3, 0, null),
        [SkillTemplate.Volley] = (20, -4, 38),
        [SkillTemplate.Vortex] = (0, -50, 37),
    };

    private readonly SkillStrip _strip;
    private readonly CastPlace _place;
    private readonly int _x, _y;

    public SkillGlow(GameClient client, Char caster, int skillId, int level, int durationMs)
        : base(client, EffectLayer.Front, durationMs)
    {
        _strip = new SkillStrip(client, skillId, level, part: 1);
        _place = CastPlace.Of(caster, shift: 10);
        var (ahead, dy, sound) = Places[skillId];
        (_x, _y) = (_place.X + ahead * _place.Direction, _place.Y + dy);
        if (sound is { } number)
            client.Sounds.PlayEffectSound(number);
    }

    public override void Paint(DrawContext g) => _strip.Draw(g, Tick / TicksPerFrame % _strip.FrameCount, _x, _y, _place.Transform, Anchor.Center);

    protected override void Update() => IsFinished = HasPlayed(_strip, TicksPerFrame);
}

/// <summary>A burst of light at one place.</summary>
internal sealed class SkillFlash(GameClient client, SkillStrip strip, EffectLayer layer, int x, int y, Anchor anchor, int durationMs = 0, bool isMirrored = false)
    : SkillEffect(client, layer, durationMs)
{
    private const int TicksPerFrame = 4;

    public override void Paint(DrawContext g) => strip.Draw(
        g, Tick / TicksPerFrame % strip.FrameCount, isMirrored ? x - strip.Width : x, y, isMirrored ? Transform.Mirror : Transform.None, anchor);

    protected override void Update() => IsFinished = HasPlayed(strip, TicksPerFrame);
}
