using Vantora.Client;
using Vantora.Core;
using Vantora.Data;
using Vantora.Net;
using Vantora.Panels;
using Vantora.World.Characters;

namespace Vantora.Messages;

/// <summary>The player's pet and companion: whether he has them, what they can do and what they wear.</summary>
internal sealed class FollowerHandlers(GameClient client) : IMessageHandlers
{
    /// <summary>A skill that hasn't been learned; a text says how it will.</summary>
    private const int LockedSkill = -1;

    public void Register(MessageTable table)
    {
        table.On(PetMessage.None, _ => client.Pet.IsThere = false);
        table.On(PetMessage.IsThere, _ => client.Pet.IsThere = true);
        table.On(PetMessage.Record, OnPet);
        table.On(Command.PetBaseValues, message => ReadBaseValues(message, client.Pet));
        table.On(CompanionMessage.None, _ => client.Companion.IsThere = false);
        table.On(CompanionMessage.IsThere, _ => client.Companion.IsThere = true);
        table.On(CompanionMessage.Record, OnCompanion);
    }

    private void OnPet(DataReader message)
    {
        ReadRecord(message, client.Pet);
        OpenIfAwaited(client.Pet, PanelKind.Pet);
    }

    private void OnCompanion(DataReader message)
    {
        ReadBaseValues(message, client.Companion);
        ReadRecord(message, client.Companion);
        OpenIfAwaited(client.Companion, PanelKind.Companion);
    }

    private void OpenIfAwaited(Follower follower, PanelKind kind)
    {
        if (!follower.IsAwaited)
            return;
        follower.IsAwaited = false;
        client.Panels.Open(kind);
    }

    private void ReadRecord(DataReader message, Follower follower)
    {
        var vitals = follower.Vitals;
        client.Canvas.Notice.Hide();
        follower.Look.HeadId = message.ReadShort();
        follower.Wear(message.ReadItems(client));
        vitals.Hp = message.ReadNumber();
        vitals.MaxHp = message.ReadNumber();
        vitals.Ki = message.ReadNumber();
        vitals.MaxKi = message.ReadNumber();
        vitals.Damage = message.ReadNumber();
        follower.Name = message.ReadUTF();
        follower.LevelText = message.ReadUTF();
        follower.Power = message.ReadLong();
        follower.Potential = message.ReadLong();
        follower.Behaviour = message.ReadByte();
        vitals.Stamina = message.ReadShort();
        vitals.MaxStamina = message.ReadShort();
        vitals.Critical = message.ReadByte();
        vitals.Defence = message.ReadShort();
        follower.Skills.Rows = message.ReadArray(message.ReadByte(), ReadSkill);
    }

    private Skill ReadSkill(DataReader message)
    {
        int id = message.ReadShort();
        return id == LockedSkill ? new Skill { Info = message.ReadUTF() } : client.Data.Skills.Find(id) ?? new Skill();
    }

    private static void ReadBaseValues(DataReader message, Char follower)
    {
        double hp = message.ReadNumber(), ki = message.ReadNumber(), damage = message.ReadNumber();
        int defence = message.ReadInt(), critical = message.ReadInt();
        var stats = follower.Stats;
        (stats.BaseHp, stats.BaseKi, stats.BaseDamage, stats.BaseDefence, stats.BaseCritical) = (hp, ki, damage, defence, critical);
    }
}
