using Vantora.Client;
using Vantora.Core;
using Vantora.World.Mobs;

namespace Vantora.Messages;

/// <summary>The fields in which the server describes monsters and their blows.</summary>
internal static class MobFields
{
    private const int BigBoss = 70, BossOnFoot = 71, BossInAir = 72;

    /// <summary>One monster of a map.</summary>
    /// <param name="message">The map's message.</param>
    /// <param name="client">Who reads it.</param>
    /// <param name="index">Its place in the list, which is its name from now on.</param>
    public static Mob ReadMob(this DataReader message, GameClient client, int index)
    {
        message.ReadBoolean();   // two of the five marks mean nothing to the client
        bool isRooted = message.ReadBoolean();
        message.ReadBoolean();
        bool isInIce = message.ReadBoolean(), isInWind = message.ReadBoolean();
        int templateId = message.ReadByte(), form = message.ReadByte();
        double hp = message.ReadNumberAsLong();
        message.ReadByte();
        double maxHp = message.ReadNumberAsLong();
        int x = message.ReadShort(), y = message.ReadShort();
        var status = (MobStatus)message.ReadByte();
        int bossLevel = message.ReadByte();
        bool isBig = message.ReadBoolean();

        // Those that stroll about don't all stand where the map has them.
        bool isStill = (uint)templateId < (uint)client.Data.MobTemplates.Length && client.Data.MobTemplates[templateId].Movement == Data.MobMovement.Still;
        int shift = isStill ? 0 : 10 - index % 20;
        var mob = Create(client, index, templateId, x, y, shift, form, isBig);
        (mob.Hp, mob.MaxHp) = (hp, maxHp);
        (mob.IsRooted, mob.IsInIce, mob.IsInWind) = (isRooted, isInIce, isInWind);
        mob.Direction = isStill || index % 3 != 0 ? 1 : -1;
        mob.SetBossLevel(bossLevel);
        if (mob is not CommandedMob)
            mob.Status = status;
        else if (status <= MobStatus.Dying)
            mob.Status = MobStatus.Dying;   // a beaten boss smokes until it comes back
        return mob;
    }

    /// <summary>Characters whom a boss hits, with the damage of each. Whoever has left the map isn't among them.</summary>
    public static List<BossBlow> ReadBlows(this DataReader message, GameClient client)
    {
        var blows = new List<BossBlow>();
        for (int count = message.ReadByte(); count > 0; count--)
        {
            var target = client.World.FindAnyone(message.ReadInt());
            int damage = message.ReadInt();
            if (target is null)
                continue;
            target.Blows.Announce(damage);
            blows.Add(new BossBlow(target, damage));
        }

        return blows;
    }

    private static Mob Create(GameClient client, int index, int templateId, int x, int y, int shift, int form, bool isBig) => templateId switch
    {
        _ when isBig => new BigMob(client, index, templateId, x + shift, y),
        BigBoss => new BigBossMob(client, index, templateId, x + shift, y, form),
        BossOnFoot => new RammingBoss(client, index, templateId, x + shift, y),
        BossInAir => new DivingBoss(client, index, templateId, x + shift, y),
        _ => new Mob(client, index, templateId, x, y) { X = x + shift },
    };
}
