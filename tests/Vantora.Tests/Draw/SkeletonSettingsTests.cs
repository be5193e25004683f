using System.Text;
using Vantora.Core;
using Vantora.Draw.Skeletons;

namespace Vantora.Tests.Draw;

/// <summary>The three files that tune skeletons.</summary>
public sealed class SkeletonSettingsTests : IDisposable
{
    private readonly HeadlessMachine _machine = new();

    public void Dispose() => _machine.Dispose();

    [Fact]
    public void Figures_keep_usual_values_where_the_file_has_none_or_nonsense()
    {
        var settings = Write("Characters/spine_config", """
            { "7": { "scale": 0, "offsetY": -20, "animSpeed": 0.0005, "animSpeeds": { "Run": 1.5, "idle": null } }, "x": { "scale": 9 }, "8": 3,
              "9": { "scale": "1.25", "animSpeed": 2 }, "10": { "scale": "large" }, "11": { "scale": 5 } }
            """);
        var first = settings.Figure(7);
        Assert.Equal((1, -20, 1.5f, 1), (first.Scale, first.OffsetY, first.SpeedOf("RUN"), first.SpeedOf("idle")));
        Assert.Equal((1.25f, 2), (settings.Figure(9).Scale, settings.Figure(9).SpeedOf("run")));
        Assert.Equal((1, 0, 1), (settings.Figure(11).Scale, settings.Figure(11).OffsetY, settings.Figure(11).SpeedOf("run")));
        Assert.StartsWith("[SpineDynamicLoader] Loi doc spine_config.json: ", Assert.Single(_machine.Log), StringComparison.Ordinal);
    }

    [Fact]
    public void Both_sides_of_a_skill_share_some_values_but_not_the_speed()
    {
        var settings = Write("FX/spine_skill_config", """{ "24": { "caster": "a", "target": "b", "scale": 0.5, "targetScale": 2, "speed": 2, "offsetX": 3 }, "25": { "target": "c" } }""");
        var skill = settings.Skill(24)!;
        Assert.Equal(new EffectSettings("a", 0.5f, 3, 0, 0, 0, 2), skill.Caster);
        Assert.Equal(new EffectSettings("b", 2, 3, 0, 0, 0, 1), skill.Target);
        Assert.Null(settings.Skill(25)!.Caster);
        Assert.Null(settings.Skill(26));
    }

    [Fact]
    public void Blows_are_found_whatever_the_case_of_their_names()
    {
        var settings = Write("FX/spine_ckiem_config", """{ "mob_set": { "target": "bolt", "source": "Caster", "animStart": 0.1, "speed": 0 }, "mob_none": { "duration": 2 } }""");
        var blow = settings.Blow("MOB_SET")!;
        Assert.Equal((true, 0.6f), (blow.IsOfCaster, blow.Seconds));
        Assert.Equal(new EffectSettings("bolt", 1, 0, 0, 0.1f, 0, 1), blow.Effect);
        Assert.Null(settings.Blow("mob_none")!.Effect);
    }

    private SkeletonSettings Write(string file, string text)
    {
        _machine.Resources[$"Spine/{file}.json"] = Encoding.UTF8.GetBytes(text);
        return new SkeletonSettings(_machine, new Log(_machine));
    }
}
