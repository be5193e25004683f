using System.Globalization;
using System.Text.Json;
using Vantora.Core;
using Vantora.Platform;

namespace Vantora.Draw.Skeletons;

/// <summary>
/// What tunes skeletons without a change of the program: three packaged files, each read when it is first needed. One that ends in
/// the middle counts as far as it goes.
/// </summary>
internal sealed class SkeletonSettings
{
    private readonly Lazy<Dictionary<int, FigureSettings>> _figures;
    private readonly Lazy<Dictionary<int, SkillSettings>> _skills;
    private readonly Lazy<Dictionary<string, BlowSettings>> _blows;

    public SkeletonSettings(IMachine machine, Log log)
    {
        _figures = new(() => Read(new Dictionary<int, FigureSettings>(), "Characters/spine_config", static (all, member) =>
        {
            if (TryReadId(member.Name, out int head))
                (all[head] = new FigureSettings()).Read(member.Value);
        }));
        _skills = new(() => Read(new Dictionary<int, SkillSettings>(), "FX/spine_skill_config", static (all, member) =>
        {
            if (TryReadId(member.Name, out int skill))
                all[skill] = new SkillSettings(EffectSettings.Read(member.Value, "caster"), EffectSettings.Read(member.Value, "target"));
        }));
        _blows = new(() => Read(new Dictionary<string, BlowSettings>(StringComparer.OrdinalIgnoreCase), "FX/spine_ckiem_config", static (all, member) => all[member.Name] = BlowSettings.Read(member.Value)));

        T Read<T>(T all, string file, Action<T, JsonProperty> read)
        {
            if (machine.ReadResource($"Spine/{file}.json") is not { Length: > 0 } text)
                return all;
            try
            {
                using var document = JsonDocument.Parse(text);
                foreach (var member in document.RootElement.EnumerateObject())
                {
                    if (member.Value.ValueKind == JsonValueKind.Object)
                        read(all, member);
                }
            }
            catch (Exception e) when (e is JsonException or FormatException or InvalidOperationException)
            {
                log.Write($"[SpineDynamicLoader] Loi doc {Path.GetFileName(file)}.json: {e.Message}");
            }

            return all;
        }
    }

    /// <summary>How the skeleton of a head is shown.</summary>
    public FigureSettings Figure(int head) => _figures.Value.GetValueOrDefault(head, FigureSettings.Usual);

    /// <summary>The effects of a skill, by its template; null when it has none of its own.</summary>
    public SkillSettings? Skill(int templateId) => _skills.Value.GetValueOrDefault(templateId);

    /// <summary>The effect of a blow; null when it has none.</summary>
    public BlowSettings? Blow(string name) => _blows.Value.GetValueOrDefault(name);

    private static bool TryReadId(string text, out int id) => int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out id);
}

/// <summary>How large, how high and how fast the skeleton of a character is.</summary>
internal sealed class FigureSettings
{
    /// <summary>Smaller sizes and speeds in the file count as mistakes.</summary>
    private const float Least = 0.001f;

    public static readonly FigureSettings Usual = new();

    private readonly Dictionary<string, float> _speeds = new(StringComparer.OrdinalIgnoreCase);
    private float _scale = 1, _speed = 1;

    public float Scale => _scale > Least ? _scale : 1;

    /// <summary>How much lower it stands, in canvas units.</summary>
    public float OffsetY { get; private set; }

    public float SpeedOf(string animation) =>
        _speeds.TryGetValue(animation, out float speed) && speed > Least ? speed : _speed > Least ? _speed : 1;

    public void Read(JsonElement member)
    {
        _scale = member.Number("scale", otherwise: 1);
        OffsetY = member.Number("offsetY", otherwise: 0);
        _speed = member.Number("animSpeed", otherwise: 1);
        if (!member.TryGetProperty("animSpeeds", out var speeds) || speeds.ValueKind != JsonValueKind.Object)
            return;
        foreach (var speed in speeds.EnumerateObject())
        {
            if (speed.Value.ValueKind != JsonValueKind.Null)
                _speeds[speed.Name] = speed.Value.ToNumber();
        }
    }
}

/// <param name="Caster">Around the caster; null for none.</param>
/// <param name="Target">On each target; null for none.</param>
internal sealed record SkillSettings(EffectSettings? Caster, EffectSettings? Target);

/// <param name="Effect">Null for none.</param>
/// <param name="IsOfCaster">Its animation is one of those for casters.</param>
/// <param name="Seconds">How long it lasts when nobody says so.</param>
internal sealed record BlowSettings(EffectSettings? Effect, bool IsOfCaster, float Seconds)
{
    private const float UsualSeconds = 0.6f;

    public static BlowSettings Read(JsonElement member)
    {
        float seconds = member.Number("duration", otherwise: UsualSeconds);
        string? source = member.TryGetProperty("source", out var value) ? value.ToString() : null;
        return new BlowSettings(
            EffectSettings.Read(member, "target", hasPlainNames: true), "caster".Equals(source, StringComparison.OrdinalIgnoreCase), seconds > 0 ? seconds : UsualSeconds);
    }
}

/// <summary>One animation, and how it is shown.</summary>
/// <param name="Animation">Its name.</param>
/// <param name="Scale">Beside the size in which it was made.</param>
/// <param name="OffsetX">How far ahead of the figure it plays, in canvas units.</param>
/// <param name="OffsetY">How far below its feet.</param>
/// <param name="Start">The part that plays, in seconds.</param>
/// <param name="End">Not above <paramref name="Start"/>: to the animation's end.</param>
/// <param name="Speed">1 is as it was made.</param>
internal sealed record EffectSettings(string Animation, float Scale, float OffsetX, float OffsetY, float Start, float End, float Speed)
{
    /// <param name="member">Holds the values of both sides.</param>
    /// <param name="side">Begins the names of this one's values.</param>
    /// <param name="hasPlainNames">All values may also stand there without the side's name; otherwise only those that both sides share.</param>
    public static EffectSettings? Read(JsonElement member, string side, bool hasPlainNames = false)
    {
        string? animation = member.TryGetProperty(side, out var name) && name.ValueKind != JsonValueKind.Null ? name.ToString() : null;
        bool isCaster = side == "caster";
        float speed = member.Number(side + "Speed", hasPlainNames || isCaster ? "speed" : null, 1);
        var effect = new EffectSettings(
            animation ?? "",
            member.Number(side + "Scale", "scale", 1),
            member.Number(side + "OffsetX", "offsetX", 0),
            member.Number(side + "OffsetY", "offsetY", 0),
            member.Number(side + "AnimStart", hasPlainNames ? "animStart" : null, 0),
            member.Number(side + "AnimEnd", hasPlainNames ? "animEnd" : null, 0),
            speed > 0 ? speed : 1);
        return string.IsNullOrEmpty(animation) ? null : effect;
    }

    /// <summary>It repeats its part until it is ended.</summary>
    public SkeletonAction Play(SkeletonAnimation animation)
    {
        float start = Math.Clamp(Start, 0, animation.Seconds);
        return new SkeletonAction(animation, IsLooping: true, Speed, start, End > start ? Math.Min(End, animation.Seconds) : animation.Seconds);
    }
}

/// <summary>Numbers as people write them into such files, also between quotation marks.</summary>
file static class SettingNumbers
{
    public static float Number(this JsonElement member, string name, string? plainName = null, float otherwise = 0) =>
        member.TryGetProperty(name, out var value) || (plainName is not null && member.TryGetProperty(plainName, out value)) ? value.ToNumber() : otherwise;

    public static float ToNumber(this JsonElement value)
    {
        float number = value.ValueKind == JsonValueKind.String ? float.Parse(value.GetString()!, CultureInfo.InvariantCulture) : value.GetSingle();
        return float.IsFinite(number) ? number : throw new FormatException($"{value} is no number.");
    }
}
