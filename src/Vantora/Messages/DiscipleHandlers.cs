using Vantora.Client;
using Vantora.Core;
using Vantora.Data;
using Vantora.Net;

namespace Vantora.Messages;

/// <summary>The player's disciple: whether he has one, what it can do and what it wears.</summary>
internal sealed class DiscipleHandlers(GameClient client) : IMessageHandlers
{
    /// <summary>A skill that the disciple hasn't learned; a text says how it will.</summary>
    private const int LockedSkill = -1;

    public void Register(MessageTable table)
    {
        table.On(Command.PetInfo, 0, _ => client.MyChar.Flags.HasPet = false);
        table.On(Command.PetInfo, 1, _ => client.MyChar.Flags.HasPet = true);
        table.On(Command.PetInfo, 2, OnRecord);
        table.On(Command.PetBaseValues, OnBaseValues);
    }

    private void OnRecord(DataReader message)
    {
        var disciple = client.PetChar;
        var vitals = disciple.Vitals;
        client.Canvas.Notice.Hide();
        disciple.Look.HeadId = message.ReadShort();
        disciple.Wear(message.ReadItems(client));
        vitals.Hp = message.ReadNumber();
        vitals.HpMax = message.ReadNumber();
        vitals.Mp = message.ReadNumber();
        vitals.MpMax = message.ReadNumber();
        vitals.Damage = message.ReadNumber();
        disciple.Name = message.ReadUTF();
        disciple.LevelText = message.ReadUTF();
        disciple.Power = message.ReadLong();
        disciple.Potential = message.ReadLong();
        disciple.PetMode = message.ReadByte();
        vitals.Stamina = message.ReadShort();
        vitals.StaminaMax = message.ReadShort();
        vitals.Critical = message.ReadByte();
        vitals.Defense = message.ReadShort();
        disciple.Skills.Rows = message.ReadArray(message.ReadByte(), ReadSkill);
    }

    private Skill ReadSkill(DataReader message)
    {
        int id = message.ReadShort();
        return id == LockedSkill ? new Skill { Info = message.ReadUTF() } : client.Data.Skills.Find(id) ?? new Skill();
    }

    private void OnBaseValues(DataReader message)
    {
        var stats = client.PetChar.Stats;
        stats.HpBase = message.ReadNumber();
        stats.MpBase = message.ReadNumber();
        stats.DamageBase = message.ReadNumber();
        stats.DefenseBase = message.ReadInt();
        stats.CriticalBase = message.ReadInt();
    }
}
