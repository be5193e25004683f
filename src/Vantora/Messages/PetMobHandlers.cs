using Vantora.Client;
using Vantora.Core;
using Vantora.Net;
using Vantora.World.Effects;
using Vantora.World.Mobs;

namespace Vantora.Messages;

/// <summary>Monsters that belong to characters: they follow them and fight for them. They are named by their owners.</summary>
internal sealed class PetMobHandlers(GameClient client) : IMessageHandlers
{
    private const int Arrival = 18;

    /// <summary>Where a monster waits whose owner isn't there yet.</summary>
    private const int Nowhere = -100;

    public void Register(MessageTable table)
    {
        table.On(PetMobMessage.Created, OnCreated);
        table.On(PetMobMessage.AttacksMob, OnAttacksMob);
        table.On(PetMobMessage.AttacksCharacter, OnAttacksCharacter);
        table.On(PetMobMessage.HitsMob, OnHitsMob);
        table.On(PetMobMessage.Arrives, message => ShowArrival(client.World.FindAnyone(message.ReadInt())));
        table.On(PetMobMessage.SkillHitsMob, OnSkillHitsMob);
        table.On(PetMobMessage.Dies, message => client.World.FindAnyone(message.ReadInt())?.PetMob.Mob?.Die());
        table.On(PetMobMessage.Removed, message => client.World.RemovePet(message.ReadInt()));
        table.On(Command.PetMobAttacks, OnSentOut);
    }

    private void OnCreated(DataReader message)
    {
        int ownerId = message.ReadInt(), template = message.ReadShort();
        double hp = message.ReadNumberAsLong();
        var owner = client.World.FindAnyone(ownerId);
        client.Sounds.Play(Cue.PetMob);
        client.World.RemovePet(ownerId);   // nobody has two
        int ahead = owner is { IsMe: true } ? 40 * owner.Direction : 0;
        var pet = new Mob(client, ownerId, template, owner?.X + ahead ?? Nowhere, owner?.Y ?? Nowhere) { IsPet = true, Hp = hp, MaxHp = hp, Status = MobStatus.Rest };
        client.World.Mobs.Add(pet);
        if (owner is null)
            return;
        owner.PetMob.Mob = pet;
        if (owner.IsMe)
            client.World.DataEffects.Add(Arrival, pet.X, pet.Y, EffectLayer.Middle, 10, -1);
    }

    private void OnAttacksMob(DataReader message)
    {
        var pet = client.World.FindAnyone(message.ReadInt())?.PetMob.Mob;
        if (FindMob(message.ReadByte()) is { } target)
            pet?.Strike(target);
    }

    private void OnAttacksCharacter(DataReader message)
    {
        int ownerId = message.ReadInt();
        var target = client.World.FindAnyone(message.ReadInt());
        double damage = message.ReadNumberAsLong();
        if (target is not null)
            client.World.Mobs.FirstOrDefault(mob => mob.IsPet && mob.MobId == ownerId)?.Strike(target, damage, kiLoss: 0);
    }

    private void OnHitsMob(DataReader message)
    {
        if (client.World.FindAnyone(message.ReadInt()) is not { } owner || FindMob(message.ReadInt()) is not { } target)
            return;
        owner.PetMob.Mob?.Strike(target);
        target.Hp = message.ReadNumber();
        ShowLoss(target, message.ReadNumber());
    }

    private void OnSkillHitsMob(DataReader message)
    {
        if (client.World.FindAnyone(message.ReadInt()) is not { } owner)
            return;
        int anim = message.ReadByte();
        var target = FindMob(message.ReadInt());
        if (target is not null)
        {
            owner.Focus.Target = target;
            owner.Direction = owner.X <= target.X ? 1 : -1;
        }

        owner.Cast.CastSkill(anim);
        if (target is null)
            return;
        int damage = message.ReadInt();
        target.Hp = message.ReadInt();
        ShowLoss(target, damage);
    }

    private void OnSentOut(DataReader message)
    {
        var pet = client.World.FindAnyone(message.ReadInt())?.PetMob.Mob;
        if (client.World.Mobs.At(message.ReadUnsignedByte()) is { } target)
            pet?.Strike(target);
    }

    private void ShowArrival(Char? owner)
    {
        if (owner is null)
            return;
        client.World.DataEffects.Add(Arrival, owner.X, owner.Y, EffectLayer.Middle, 10, -1);
        client.Sounds.Play(Cue.PetMob);
    }

    private static void ShowLoss(Mob target, double damage)
    {
        if (damage == 0)
            (target.X, target.Y) = (target.HomeX, target.HomeY);
        target.WriteDamage(damage);
    }

    private Mob? FindMob(int id)
    {
        foreach (var mob in client.World.Mobs)
        {
            if (mob.MobId == id)
                return mob;
        }

        return null;
    }
}
