using Vantora.Data;
using Vantora.World.Mobs;

namespace Vantora.Tests.Messages;

/// <summary>What other characters do and suffer, as the server tells it. The player is 1, another one 7.</summary>
public sealed class CharacterTests : MessageTest
{
    private readonly Char _other;

    public CharacterTests()
    {
        Me.CharId = 1;
        _other = new Char(Client) { CharId = 7, Name = "Tí", X = 100, Y = 50 };
        _other.Vitals.MaxHp = 500;
        Client.World.Characters.Add(_other);
    }

    private Char Me => Client.MyChar;

    [Theory]
    [InlineData("0029", false)]
    [InlineData("002A", true)]
    [InlineData("0030", true)]
    [InlineData("0031", false)]
    public void Only_the_levels_of_one_skill_blind(string skill, bool blinds)
    {
        var mob = new Mob(Client, 0, 0, 0, 0);
        Client.World.Mobs.Add(mob);
        Receive("D3 00 00000007" + skill + "01 00 05  02 00000001 03 00000063 03");
        Assert.Equal((blinds, blinds ? 5 : 0), (mob.Holds.IsStunned, mob.Holds.StunSecondsLeft));
        Assert.Equal((blinds, blinds), (Me.States.IsBlind, Me.IsBusy));
    }

    [Fact]
    public void Hats_lights_and_what_floats_over_a_head_come_to_whom_the_server_names()
    {
        Receive("18 00 0005");
        Receive("18 02 00000007 02 0003 0004");
        Receive("7F 04 00000007 0002 07");
        Assert.Equal(5, Me.Adornments.HatId);
        Assert.Equal([3, 4], _other.Adornments.StackedEffects.Select(effect => effect.EffectId));
        Assert.Equal((2, 7), (_other.Adornments.AuraId, _other.Adornments.SetEffectId));
    }

    [Fact]
    public void What_others_put_on_and_say_is_seen()
    {
        const string Vitals = "00000032 00000064 0001 0002";
        Receive($"E2 0A 00000007 {Vitals} 0005");
        Receive($"E2 0B 00000007 {Vitals} 0006");
        Receive($"E2 0C 00000007 {Vitals} 0007");
        Assert.Equal((5, 6, 7, 50, 100), (_other.Look.HairId, _other.Look.BodyId, _other.Look.LegId, _other.Vitals.Hp, _other.Vitals.MaxHp));

        Client.WorldScreen.Show();
        Receive("2C 00000007" + Text("Chào cả nhà"));
        Pass(40);
        Assert.NotNull(Machine.Find("[Tí]: Chào cả nhà"));
    }

    [Fact]
    public void A_shield_tells_what_it_has_taken_for_the_player()
    {
        (Me.X, Me.Y) = (100, 100);
        Client.WorldScreen.Show();
        foreach (int left in (int[])[100, 63])
            Receive($"B9 01 00000001 {BitConverter.DoubleToInt64Bits(left):X16}");
        Pass(40);
        Assert.NotNull(Machine.Find("-37"));
    }

    [Fact]
    public void A_cooldown_goes_on_where_the_server_has_it()
    {
        var skill = new Skill { SkillId = 5, CooldownMs = 10000, Template = new SkillTemplate { TemplateId = 2 } };
        Me.Skills.Learned.Add(skill);
        Receive("A2 0005 00000BB8 0063 00000001");
        Assert.Equal(3000, Me.Skills.CooldownLeft(skill));
        Receive("A2 0005 00002710");
        Assert.Equal(3000, Me.Skills.CooldownLeft(skill));
    }

    /// <summary>It would hold the eye of whoever walks on to a villager.</summary>
    [Fact]
    public void Whoever_sees_others_fight_has_not_chosen_one_of_them()
    {
        Receive("E2 23 00000007 03");
        Assert.Equal((_other, false), (Me.Focus.Char, Me.Focus.IsPinned));
    }

    [Fact]
    public void Feuds_begin_and_end_on_both_sides()
    {
        Receive("3E 00000007");
        Assert.Equal((1, _other), (_other.Enmity.KillTargetId, Me.Focus.Char));
        Receive("3F 00000007");
        Receive("40 00000007");
        Assert.Equal((Char.Nobody, 7), (_other.Enmity.KillTargetId, Me.Enmity.KillTargetId));
        Receive("40");
        Assert.Equal(Char.Nobody, Me.Enmity.KillTargetId);
    }

    /// <summary>The player has chosen a monster. Two others duel here, or he himself with one of them; either side may be told first.</summary>
    [Theory]
    [InlineData("8 7", "mob")]
    [InlineData("1 7", "7")]
    [InlineData("7 1", "7")]
    [InlineData("8 1 7", "7")]
    [InlineData("1 7 8", "7")]
    public void A_fight_of_others_leaves_the_player_his_choice(string fighters, string chosen)
    {
        Client.World.Characters.Add(new Char(Client) { CharId = 8, X = 400 });
        var mob = new Mob(Client, 0, 0, 0, 0);
        Client.World.Mobs.Add(mob);
        Me.Focus.Set(mob);
        foreach (string id in fighters.Split(' '))
            Receive($"E2 23 0000000{id} 03");
        Assert.Same(chosen == "mob" ? mob : _other, Me.Focus.Target);
    }

    [Theory]
    [InlineData("A6 FF 00000001")]
    [InlineData("A6 01 00000001 FFFF FFFF FFFF 01")]
    public void Any_look_of_his_own_ends_a_fusion(string look)
    {
        Receive("7D 01 00000001");
        Assert.True(Me.States.IsFusing && Client.World.Locks.InputLocked);
        Receive(look);
        Assert.False(Me.States.IsFusing || Client.World.Locks.InputLocked);
    }

    [Fact]
    public void Holds_last_until_they_are_taken_away()
    {
        Receive("84 01 00 20 00000007 00000001");
        Receive("84 01 00 28 00000007");
        Assert.Equal((true, true), (_other.Holds.IsBound, _other.Holds.Has(40)));
        Receive("84 00 00 28 00000007");
        Assert.Equal((true, false), (_other.Holds.IsBound, _other.Holds.Has(40)));
        Receive("84 02 00 00000007");
        Assert.False(_other.Holds.IsBound);
    }

    [Fact]
    public void Another_shape_keeps_the_parts_that_it_has_none_for()
    {
        (_other.Look.HeadId, _other.Look.LegId) = (3, 4);
        Receive("A6 01 00000007 FFFF 000C FFFF 01");
        Assert.Equal((3, 12, 4, 1), (_other.Look.HeadId, _other.Look.BodyId, _other.Look.LegId, _other.Flags.TransformKind));
        Receive("A6 FF 00000007");
        Assert.Equal(0, _other.Flags.TransformKind);
    }

    [Fact]
    public void An_icon_needs_no_frames_of_its_own()
    {
        Receive("1F 00000007 01 0005");
        Assert.Equal(5, _other.Icon?.ImageId);
        Receive("1F 00000007 00");
        Assert.Null(_other.Icon);
    }
}
