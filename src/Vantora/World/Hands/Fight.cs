using Vantora.Client;
using Vantora.Data;
using Vantora.World.Characters;
using Vantora.World.Characters.Casting;

namespace Vantora.World.Hands;

/// <summary>How the player uses his skills: which one is in hand, whether he can pay for it, and blows that go on by themselves.</summary>
internal sealed class Fight(GameClient client)
{
    private const int FirstRepeat = 10, TicksPerRepeat = 5;

    /// <summary>Two strokes within this time begin a fight that goes on by itself.</summary>
    private const int DoubleStrokeMs = 800;

    private long _lastStroke = long.MinValue / 2;

    /// <summary>Counts down to 1 while blows go on by themselves, and stays there; 0 when they don't.</summary>
    private int _repeatTicks;

    /// <summary>Another skill is first only taken in hand, and used by the next press.</summary>
    private Skill? _inHand;

    /// <summary>Comes back when the skill for a friend has been cast.</summary>
    private Skill? _afterAlly;

    private Char Me => client.MyChar;
    private SkillBook Skills => client.MyChar.Skills;
    private Interaction Interaction => client.WorldScreen.Interaction;

    /// <summary>The player attacks again and again.</summary>
    public bool IsRepeating => _repeatTicks > 0;

    /// <summary>The player's character is in the middle of something, or something has hold of it.</summary>
    public bool IsBusy => Me.IsBusy || Me.Holds.IsLocked || client.World.Screen.IsBlasting;

    /// <summary>Uses a skill that the player has chosen.</summary>
    public void Use(Skill? skill)
    {
        if (skill?.Template is not { } template || IsBusy || client.Player.Tasks.Id <= 1)
            return;
        var before = Skills.Current;
        Skills.Current = skill;
        if (template.IsSpecial)
        {
            // Fights don't go on with a special skill: one that has to wait leaves the other in hand.
            if (!UseSpecial(skill, template))
                Skills.Current = before;
            return;
        }

        Skills.RestoreFightSkill();
        bool isOther = _inHand != skill, onlyTakes = isOther && _inHand is not null;
        _inHand = skill;
        if (isOther)
            client.Requests.SendSelectSkill(template.TemplateId);
        if (onlyTakes)
            EndRepeat();
        else if (template.IsSelfCast)
            CastOnMe(skill);
        else if (Me.Focus.HasAttackTarget || Skills.HealsAround)
            Interaction.Start(isByPlayer: true, ignoresDoors: true);
    }

    /// <summary>Casts a skill on the chosen friend and goes back to the one before.</summary>
    public void CastOnAlly(Skill skill)
    {
        _afterAlly = Skills.Current;
        TakeInHand(skill);
        Interaction.Start(isByPlayer: true, ignoresDoors: true);
    }

    /// <summary>A special skill is used at once, if it has cooled down and the player can pay for it.</summary>
    public bool UseSpecial(Skill skill, SkillTemplate template)
    {
        if (Skills.CooldownLeft(skill) > 0 || !CanPay())
            return false;
        Skills.RequestSpecialSkill(template.TemplateId);
        Skills.StartCooldown(template.TemplateId, client.Clock.Now);
        _inHand = skill;
        EndRepeat();
        return true;
    }

    /// <summary>Whether the player has enough KI for the current skill, and knows it; otherwise he is told.</summary>
    public bool CanPay()
    {
        if (Skills.Current is { } skill && Me.Vitals.Mp < Skills.Cost(skill))
        {
            client.Canvas.NoticeTicker.AddNotice(Texts.TooLittleKi);
            EndRepeat();
            return false;
        }

        if (IsLearned(Skills.Current))
            return true;
        client.Canvas.Dialogs.ShowMessage(Texts.SkillNotUpgraded);
        return false;
    }

    /// <summary>One tick of a fight that goes on by itself.</summary>
    /// <param name="isStroke">The key that strikes was pressed.</param>
    /// <returns>Whether the press still means something else.</returns>
    public bool Update(bool isStroke)
    {
        if (_afterAlly is { } skill && !Me.Cast.IsInFlight)
        {
            _afterAlly = null;
            TakeInHand(skill);
        }

        if (isStroke)
            isStroke = !BeginOrEndRepeat();
        if (IsRepeating && client.Canvas.TickCount % TicksPerRepeat == 0 && Me.Motion.MoveTarget is null)
            StrikeAgain();
        if (_repeatTicks > 1)
            _repeatTicks--;
        return isStroke;
    }

    /// <summary>The next blow is struck with this skill.</summary>
    public void TakeInHand(Skill skill)
    {
        Skills.Current = _inHand = skill;
        client.Requests.SendSelectSkill(skill.Template!.TemplateId);
    }

    /// <summary>From now on blows follow each other by themselves.</summary>
    public void Repeat() => _repeatTicks = FirstRepeat;

    public void EndRepeat() => _repeatTicks = 0;

    /// <summary>The player turns to something else: neither his own blows nor the automatic fight go on.</summary>
    public void StopFighting()
    {
        EndRepeat();
        client.WorldScreen.AutoFight.IsOn = false;
    }

    private static bool IsLearned(Skill? skill) => skill is not null && (skill.Template is not { MaxLevel: > 0 } || skill.Level != 0);

    private void CastOnMe(Skill skill)
    {
        if ((client.World.Map.MapId is 112 or 113 && Me.PkType == PkType.None) || Skills.CooldownLeft(skill) > 0 || !CanPay())
            return;
        Me.Cast.CastFromKeys();
    }

    private bool BeginOrEndRepeat()
    {
        long now = client.Clock.Now;
        bool isDouble = now - _lastStroke < DoubleStrokeMs;
        _lastStroke = now;
        if (IsRepeating)
        {
            EndRepeat();
            return false;
        }

        if (!isDouble || !Me.Focus.HasAttackTarget || Skills.Current is not { } skill || !IsLearned(skill) || Me.Vitals.Mp < Skills.Cost(skill))
            return false;
        Repeat();
        return true;
    }

    private void StrikeAgain()
    {
        if (Skills.Current is not { Template: { IsSelfCast: false, IsSpecial: false } } skill || Skills.CooldownLeft(skill) > 0)
            return;
        if (Me.Focus.Mob is { IsAlive: true, IsOutOfReach: false } || (Me.Focus.Char is { } enemy && Me.Focus.CanAttack(enemy)))
            Interaction.Start(isByPlayer: false, ignoresDoors: true);
    }
}
