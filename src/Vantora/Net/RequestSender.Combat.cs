using Vantora.Core;

namespace Vantora.Net;

/// <summary>Attacks and skills.</summary>
internal sealed partial class RequestSender
{
    /// <param name="mobs">Monsters that the attack meets.</param>
    /// <param name="characterIds">Characters that it meets; -1 for one that is gone.</param>
    /// <param name="aim">What the player aimed at. It matters only when both are hit.</param>
    /// <param name="facing">-1 to the left, 1 to the right.</param>
    public void SendAttack(IReadOnlyList<MobTarget> mobs, IReadOnlyList<int> characterIds, AttackAim aim, int facing)
    {
        Command? command = (mobs.Count > 0, characterIds.Count > 0) switch
        {
            (true, true) => aim == AttackAim.Mob ? Command.AttackBoth : Command.AttackBothAimedAtCharacter,
            (true, false) => Command.AttackMobs,
            (false, true) => Command.AttackCharacters,
            _ => null,
        };
        if (command is not { } attack)
            return;
        Send(attack, w =>
        {
            bool isMixed = mobs.Count > 0 && characterIds.Count > 0;
            if (isMixed)
                w.WriteByte(mobs.Count);
            foreach (var mob in mobs)
            {
                if (mob.IsOwned && !isMixed)
                {
                    w.WriteByte(255);
                    w.WriteInt(mob.Id);
                }
                else
                {
                    w.WriteByte(mob.Id);
                }
            }

            foreach (int id in characterIds)
                w.WriteInt(id);
            w.WriteByte(facing);
        });
    }

    public void SendSelectSkill(int templateId) => Send(Command.SelectSkill, w => w.WriteShort(templateId));

    /// <summary>Tells how a skill of several steps goes on.</summary>
    public void SendSkillState(int state) => Send(Command.SkillState, w => w.WriteByte(state));

    public void SendAimedSkill(int templateId, int x, int y, int facing, int targetX, int targetY) => Send(Command.SkillState, w =>
    {
        w.WriteByte(SkillState.SpecialStarted);
        w.WriteByte(templateId);
        w.WriteShort(x);
        w.WriteShort(y);
        w.WriteByte(facing);
        w.WriteShort(targetX);
        w.WriteShort(targetY);
    });

    /// <summary>The skill of each slot of the skill bar; -1 for an empty one.</summary>
    public void SendSkillSlots(params IReadOnlyList<int> templateIds) => Send(Command.SkillSlots, w => WriteBytes(w, templateIds));

    /// <summary>Opens the menu behind the last row of the skill list.</summary>
    public void SendSkillMenuRequest() => Send(InfoTabMessage.InnerPower);

    public void SendFusionEnd(int kind) => Send(Command.Fusion, w => w.WriteByte(kind));

    /// <summary>Uses one of the effects that the server offers as a button.</summary>
    public void SendActiveBtnEff(int button) => Send(Command.ActivateEffectButton, w => w.WriteInt(button));

    private static void WriteBytes(DataWriter writer, IReadOnlyList<int> values)
    {
        foreach (int value in values)
            writer.WriteByte(value);
    }
}

/// <summary>A monster under attack. Those that belong to a character carry its id, which is too long for a byte.</summary>
internal readonly record struct MobTarget(int Id, bool IsOwned = false);

internal enum AttackAim
{
    Mob = 1,
    Character = 2,
}
