using Vantora.Automation.Routines;
using Vantora.Client;
using Vantora.Data;
using Vantora.World;

namespace Vantora.Automation.Fighting;

/// <summary>Strikes whom the player has chosen, whenever the skill in hand is ready. It neither walks nor chooses.</summary>
internal sealed class AutoKill(GameClient client)
{
    private const double Pause = 0.501;

    private Vantora.World.Characters.Char Me => client.MyChar;

    /// <summary>Nobody strikes by himself here.</summary>
    private bool IsForbidden => client.World.Map.MapId is 154 or 49;

    public IEnumerable<Wait> Work()
    {
        while (!IsForbidden)
        {
            if (Me.Skills.Current is { } skill && IsReady(skill))
            {
                if (Opponent is { } target && Math.Abs(Me.X - target.X) < 2 * skill.RangeX)
                    Me.Cast.CastCurrent();
                yield return Wait.Seconds(Pause);
            }
            else
            {
                yield return Wait.Tick;
            }
        }

        client.Automation.Orders.AutoKill.IsOn = false;
        client.Canvas.NoticeTicker.AddNotice("không thể bật ak");
    }

    private IWorldObject? Opponent =>
        Me.Focus.Mob is { IsAlive: true } mob && Me.Enmity.CanAttack(mob) ? mob
        : Me.Focus.Char is { } character && Me.Enmity.CanAttack(character) ? character
        : null;

    private bool IsReady(Skill skill) =>
        !Me.IsDead && !client.WorldScreen.Fight.IsBusy && Me.Cast.Animation is null
        && skill.Template is { Kind: SkillKind.Attack, TemplateId: not (SkillTemplate.ChargeInAir or SkillTemplate.ChargeOnGround) }
        && Me.Skills.CooldownLeft(skill) <= 0 && Me.Vitals.Ki >= Me.Skills.Cost(skill);
}
