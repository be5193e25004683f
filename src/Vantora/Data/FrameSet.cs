namespace Vantora.Data;

/// <summary>How a character plays a skill, step by step.</summary>
/// <param name="Id">Its number; ranges of numbers belong to kinds of attack.</param>
/// <param name="HitEffectId">Small animation on each target that is hit, counted from 1.</param>
/// <param name="GroundSteps">Played while standing on ground.</param>
/// <param name="AirSteps">Played in the air.</param>
internal sealed record FrameSet(int Id, int HitEffectId, SkillFrame[] GroundSteps, SkillFrame[] AirSteps);

/// <summary>One step of a skill's animation.</summary>
/// <param name="BodyFrame">The pose.</param>
/// <param name="Effect1">Small animations that start with it.</param>
/// <param name="Effect2">The second one.</param>
/// <param name="Effect3">The third one.</param>
/// <param name="Projectile">What is launched: 0 nothing, 1 to 99 a plain projectile, 100 and above a homing one.</param>
internal readonly record struct SkillFrame(int BodyFrame, PlacedId Effect1, PlacedId Effect2, PlacedId Effect3, PlacedId Projectile);

/// <summary>A number into a table, counted from 1, with an offset from the character; 0 for nothing.</summary>
internal readonly record struct PlacedId(int Id, int Dx, int Dy);
