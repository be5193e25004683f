using Vantora.Client;
using Vantora.Data;
using Vantora.World.Hud;
using Vantora.World.Mobs;

namespace Vantora.Automation.Fighting;

/// <summary>
/// On servers that allow it, a fight that the player has begun goes on from monster to monster with his strongest skills, until he
/// moves.
/// </summary>
internal sealed class AutoFight(GameClient client)
{
    private const int TicksPerStep = 20, TicksPerBeanRequest = 150;

    /// <summary>Below this share of life or KI a bean is eaten.</summary>
    private const double Weak = 0.2;

    /// <summary>Stands for any zone but the present one.</summary>
    private const int OtherZone = -1;

    private (int MapId, int ZoneId)? _leftZone;

    private Char Me => client.MyChar;

    /// <summary>The server allows it.</summary>
    public bool IsAllowed { get; set; }

    /// <summary>The player has engaged a monster on this map and hasn't moved since.</summary>
    public bool IsOn
    {
        get => client.Automation.Orders.HuntingGround == client.World.Map.MapId;
        set => client.Automation.Orders.HuntingGround = value ? client.World.Map.MapId : null;
    }

    public void Update()
    {
        if (!IsOn || !IsAllowed || client.Automation.Orders.ClearsMobs.IsOn || client.Canvas.TickCount % TicksPerStep != 0)
            return;
        if (Me.IsDead || Me.Recovery.IsOn || Me.Charge.IsRunning || Me.Skills.NeedsCharge || NextMob(isAnyLife: true) is null)
            return;
        if (client.Player.Bag.Bean is null && client.Canvas.TickCount % TicksPerBeanRequest == 0)
            client.Requests.RequestBeans();
        if (Me.Vitals.Hp <= Me.Vitals.MaxHp * Weak || Me.Vitals.Ki <= Me.Vitals.MaxKi * Weak)
            client.WorldScreen.Beans.Use(isByItself: true);
        ChooseMob();
        if (Me.Focus.Mob is not { } mob || Me.Cast.IsInFlight || Strongest() is not { } skill)
            return;
        client.WorldScreen.Fight.Use(skill);
        client.WorldScreen.Interaction.ActOn(mob);
    }

    /// <summary>Another player attacks: whoever fights by himself asks, once in each zone, for a quieter one.</summary>
    public void Flee()
    {
        var zone = (client.World.Map.MapId, client.World.Map.ZoneId);
        if (!IsOn || !IsAllowed || _leftZone == zone)
            return;
        _leftZone = zone;
        client.Requests.SendChangeZone(OtherZone);
    }

    private void ChooseMob()
    {
        if (Me.Focus.Mob is { IsPet: false } mob)
        {
            if (mob.Hp <= 0 || !mob.IsAlive)
                Me.Focus.Target = null;
            return;
        }

        if (Me.Focus is { IsPinned: true, Target: not null } || NextMob(isAnyLife: false) is not { } next)
            return;
        (Me.X, Me.Y) = (next.X, next.Y);
        Me.Focus.Target = next;
        Me.Motion.SendMove();
    }

    private Mob? NextMob(bool isAnyLife)
    {
        foreach (var mob in client.World.Mobs)
        {
            if (mob.IsAlive && (isAnyLife || (mob is { IsPet: false, Hp: > 0 })))
                return mob;
        }

        return null;
    }

    /// <summary>Of the skills that the player sees, the one that takes longest to cool down and can be used now.</summary>
    private Skill? Strongest()
    {
        Skill? best = null;
        for (int i = 0; i < SkillSlots.Count; i++)
        {
            if (client.WorldScreen.KeySlots[i] is { Template: { IsSpecial: false } template } skill && !NeedsThePlayer(template.TemplateId)
                && Me.Skills.CooldownLeft(skill) <= 0 && Me.Vitals.Ki >= Me.Skills.Cost(skill) && skill.CooldownMs > (best?.CooldownMs ?? -1))
                best = skill;
        }

        return best;
    }

    private static bool NeedsThePlayer(int skill) =>
        skill is SkillTemplate.Healing or SkillTemplate.ChargeInAir or SkillTemplate.ChargeOnGround or SkillTemplate.Explosion or SkillTemplate.Binding;
}
