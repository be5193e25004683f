using System.Numerics;
using Vantora.Client;
using Vantora.Draw;
using Vantora.Draw.Skeletons;
using Vantora.Platform;
using Vantora.World.Characters.Casting;

namespace Vantora.World.Effects.Skills;

/// <summary>
/// Skills and blows that are shown by skeletons: around the caster as long as he performs his skill, and on everybody whom he hits.
/// Each of them has one effect of a kind at a time. A client that the player doesn't see starts none.
/// </summary>
internal sealed class SkeletonEffects(GameClient client)
{
    private const float TickSeconds = 0.02f;

    /// <summary>A skill that the server gives no time lasts so long; and one whose caster is gone goes on for a moment.</summary>
    private const float UsualSeconds = 3, LastingSeconds = 0.5f;

    /// <summary>Those that are over wait here for the next ones, until the map is left.</summary>
    private readonly List<Effect> _effects = [];

    private enum Place
    {
        /// <summary>Around somebody who performs a skill.</summary>
        Caster,

        /// <summary>On somebody whom a skill hits.</summary>
        Target,

        /// <summary>On somebody whom a blow hits.</summary>
        Blow,
    }

    private SkeletonLibrary Library => client.App.Skeletons;

    /// <summary>The skill is shown by skeletons alone.</summary>
    public bool HasSkill(int templateId) => Library.Settings.Skill(templateId) is { } skill
        && (Find(Library.Casters, skill.Caster) is not null || Find(Library.Targets, skill.Target) is not null);

    /// <summary>Somebody gathers strength for a special skill, or lets it go.</summary>
    public void ShowCaster(int templateId, Char caster, int durationMs)
    {
        if (client.IsShown && Library.Settings.Skill(templateId)?.Caster is { } settings && Library.Casters is { } skeleton)
            Start(Place.Caster, skeleton, settings, caster, new SkillTarget(SkillTargetKind.Character, caster.CharId, caster.X, caster.Y), ToSeconds(durationMs));
    }

    /// <summary>A special skill strikes.</summary>
    public void ShowTargets(int templateId, Char caster, IReadOnlyList<SkillTarget> targets, int durationMs)
    {
        if (!client.IsShown || Library.Settings.Skill(templateId)?.Target is not { } settings || Library.Targets is not { } skeleton)
            return;
        foreach (var target in targets)
            Start(Place.Target, skeleton, settings, caster, target, ToSeconds(durationMs));
    }

    /// <summary>A blow lands. False when it has no skeleton.</summary>
    /// <param name="name">The look of the blow.</param>
    /// <param name="attacker">Who strikes.</param>
    /// <param name="target">Who is hit.</param>
    /// <param name="durationMs">How long it goes on; 0 for once.</param>
    public bool ShowBlow(string name, Char attacker, in SkillTarget target, int durationMs)
    {
        if (Library.Settings.Blow(name) is not { Effect: { } settings } blow)
            return false;
        var skeleton = !blow.IsOfCaster && Find(Library.Targets, settings) is not null ? Library.Targets : Library.Casters;
        if (Find(skeleton, settings) is null)
            return false;
        if (client.IsShown)
            Start(Place.Blow, skeleton!, settings, attacker, target, durationMs < 1 ? blow.Seconds : ToSeconds(durationMs));
        return true;
    }

    public void Clear() => _effects.Clear();

    public void Update()
    {
        foreach (var effect in _effects)
        {
            if (!effect.IsActive)
                continue;
            effect.SecondsLeft -= TickSeconds;
            Follow(effect);
            effect.IsActive = effect.SecondsLeft > 0;
            effect.Skeleton.Update(TickSeconds, isSeen: effect.IsActive && client.World.Camera.Sees(effect.X, effect.Y, reach: 100));
        }
    }

    public void Paint(DrawContext g)
    {
        foreach (var effect in _effects)
        {
            if (!effect.IsActive)
                continue;
            var settings = effect.Settings;
            float size = settings.Scale / 2;
            var place = Matrix3x2.CreateScale(effect.Direction < 1 ? -size : size, size)
                * Matrix3x2.CreateTranslation(effect.X + (effect.Direction < 1 ? -settings.OffsetX : settings.OffsetX), effect.Y + settings.OffsetY);
            effect.Skeleton.Paint(g, place, Colour.White, client.World.InBetween.Passed);
        }
    }

    private static SkeletonAnimation? Find(Skeleton? skeleton, EffectSettings? settings) =>
        skeleton is null || settings is null ? null : skeleton.Animations.GetValueOrDefault(settings.Animation);

    /// <summary>Effects go with the ticks, as their animations do.</summary>
    private float ToSeconds(int milliseconds) => milliseconds < 1 ? UsualSeconds : milliseconds / 1000f * client.App.Settings.GameSpeed.Value;

    private void Start(Place place, Skeleton skeleton, EffectSettings settings, Char caster, in SkillTarget target, float seconds)
    {
        if (target.Kind == SkillTargetKind.Point || Find(skeleton, settings) is not { } animation)
            return;
        var effect = FindEffect(place, skeleton, target);
        bool goesOn = effect.IsActive && effect.Settings == settings && place != Place.Blow;
        effect.SecondsLeft = effect.IsActive ? Math.Max(effect.SecondsLeft, seconds) : seconds;
        (effect.IsActive, effect.Place, effect.Target, effect.Settings, effect.CasterId) = (true, place, target, settings, caster.CharId);
        (effect.X, effect.Y, effect.Direction) = (target.X, target.Y, caster.Direction);
        if (!goesOn)
            effect.Skeleton.Play(settings.Play(animation), blending: 0);
    }

    /// <summary>The effect that this one of a kind has already, or one that is free.</summary>
    private Effect FindEffect(Place place, Skeleton skeleton, in SkillTarget target)
    {
        Effect? free = null;
        foreach (var effect in _effects)
        {
            if (effect.Skeleton.Skeleton != skeleton)
                continue;
            if (!effect.IsActive)
                free ??= effect;
            else if (effect.Place == place && effect.Target.Kind == target.Kind && effect.Target.Id == target.Id)
                return effect;
        }

        if (free is null)
            _effects.Add(free = new Effect(new MovingSkeleton(skeleton)));
        return free;
    }

    /// <summary>It goes where its target goes. Whoever is gone leaves it where he was.</summary>
    private void Follow(Effect effect)
    {
        if (client.World.FindAnyone(effect.CasterId) is { } caster)
        {
            if (effect.Place != Place.Caster)
                effect.Direction = caster.Direction;
            if (effect.Place != Place.Blow)
                effect.SecondsLeft = caster.SpecialSkill.IsActive ? Math.Max(effect.SecondsLeft, LastingSeconds) : 0;
        }

        IWorldObject? target = effect.Target.Kind == SkillTargetKind.Character ? client.World.FindAnyone(effect.Target.Id) : client.World.FindMob(effect.Target.Id);
        if (target is not null)
            (effect.X, effect.Y) = (target.X, target.Y);
    }

    private sealed class Effect(MovingSkeleton skeleton)
    {
        public MovingSkeleton Skeleton { get; } = skeleton;
        public bool IsActive { get; set; }
        public Place Place { get; set; }
        public SkillTarget Target { get; set; }
        public EffectSettings Settings { get; set; } = null!;
        public int CasterId { get; set; }
        public int X { get; set; }
        public int Y { get; set; }

        /// <summary>1 to the right, as it was drawn.</summary>
        public int Direction { get; set; }
        public float SecondsLeft { get; set; }
    }
}
