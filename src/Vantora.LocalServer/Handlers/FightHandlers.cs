using Vantora.Core;
using Vantora.LocalServer.Accounts;
using Vantora.LocalServer.Data;
using Vantora.LocalServer.World;
using Vantora.Net;

namespace Vantora.LocalServer.Handlers;

/// <summary>Skills and blows, death and the way back.</summary>
internal sealed class FightHandlers(LocalGameServer server) : IRequestHandlers
{
    private const int WideId = 255;

    public void Register(RequestTable table)
    {
        table.On(Command.SelectSkill, OnSelectSkill);
        table.On(Command.SkillSlots, OnSkillSlots);
        table.On(Command.AttackMobs, OnAttackMobs);
        table.On(Command.AttackCharacters, OnAttackCharacters);
        table.On(Command.AttackBoth, OnAttackBoth);
        table.On(Command.AttackBothAimedAtCharacter, OnAttackBoth);
        table.On(Command.SkillState, OnSkillState);
        table.On(Command.ActivateEffectButton, OnForce);
        table.On(Command.Revive, (player, _) => OnRevive(player));
    }

    private Combat Combat => server.World.Combat;

    private static void OnSelectSkill(Player player, DataReader request)
    {
        if (player.Hero is { } hero)
            hero.Record.CurrentSkill = request.ReadShort();
    }

    private static void OnSkillSlots(Player player, DataReader request)
    {
        if (player.Hero is { } hero)
            hero.Record.KeySlots = [.. request.ReadBytes(CharacterRecord.SkillSlots).Select(b => (int)(sbyte)b)];
    }

    private void OnAttackMobs(Player player, DataReader request)
    {
        var mobs = new List<int>();
        while (request.Available > 1)   // the last byte is the way the hero faces
        {
            int index = request.ReadUnsignedByte();
            if (index == WideId)
                request.ReadInt();      // somebody's pet: left in peace
            else
                mobs.Add(index);
        }

        if (player.Hero is { } hero)
            Combat.Attack(hero, [.. mobs.Distinct()], []);
    }

    private void OnAttackCharacters(Player player, DataReader request)
    {
        if (player.Hero is { } hero)
            Combat.Attack(hero, [], ReadPeople(request));
    }

    private void OnAttackBoth(Player player, DataReader request)
    {
        int[] mobs = [.. request.ReadBytes(request.ReadUnsignedByte()).Select(b => (int)b).Distinct()];
        if (player.Hero is { } hero)
            Combat.Attack(hero, mobs, ReadPeople(request));
    }

    private static int[] ReadPeople(DataReader request)
    {
        var people = new List<int>();
        while (request.Available > 4)
            people.Add(request.ReadInt());
        return [.. people.Distinct()];
    }

    private void OnSkillState(Player player, DataReader request)
    {
        int state = request.ReadByte();
        if (player.Hero is not { IsDead: false, Zone: { } zone } hero)
            return;
        var skill = hero.CurrentSkill;
        switch (state)
        {
            case SkillState.Used when skill.Effect == SkillEffect.Blind && Combat.TryPay(hero, skill):
                Blind(zone, hero, skill);
                break;
            case SkillState.RecoveringOn when skill.Effect == SkillEffect.Recover && Combat.TryPay(hero, skill):
                hero.Recovery = skill;
                Tell(zone, hero, SkillState.RecoveringOn, 8);
                break;
            case SkillState.Recovering when hero.Recovery is { } recovery:
                int percent = recovery.ValueAt(hero.SkillLevel(recovery));
                hero.Hp = Math.Min(hero.MaxHp, hero.Hp + hero.MaxHp * percent / 100);
                hero.Ki = Math.Min(hero.MaxKi, hero.Ki + hero.MaxKi * percent / 100);
                HeroMessages.ShowLife(hero);
                break;
            case SkillState.RecoveringOff:
                hero.Recovery = null;
                Tell(zone, hero, SkillState.RecoveringOff, 0);
                break;
            case SkillState.ChargeStarted:
                Tell(zone, hero, SkillState.ChargeStarted, skill.LevelId(hero.SkillLevel(skill)), limit: 3_000);
                EndChargeAfter(4_000, hero);
                break;
            case SkillState.ShapeChanged or SkillState.GroundChargeStarted:
                Tell(zone, hero, SkillState.GroundChargeStarted, skill.LevelId(hero.SkillLevel(skill)), limit: 2_500);
                EndChargeAfter(3_500, hero);
                break;
            case SkillState.ChargeReleased when skill.Effect == SkillEffect.Explode && Combat.TryPay(hero, skill):
                Tell(zone, hero, SkillState.ChargeReleased, skill.LevelId(hero.SkillLevel(skill)));
                foreach (var mob in Near(zone, hero, skill))
                    Combat.Hit(zone, hero, mob, skill.ValueAt(hero.SkillLevel(skill)));
                break;
            case SkillState.SpecialStarted:
                OnSpecial(zone, hero, request);
                break;
        }
    }

    private static Mob[] Near(Zone zone, Hero hero, SkillTemplate skill) =>
        [.. zone.Mobs.Where(m => !m.IsDead && Math.Abs(m.X - hero.X) <= skill.Range.X && Math.Abs(m.Y - hero.Y) <= skill.Range.Y)];

    private static void Tell(Zone zone, Hero hero, int state, int skill, int? limit = null, Hero? except = null) => zone.Send(Command.SkillState, m =>
    {
        m.WriteByte(state);
        m.WriteInt(hero.Id);
        m.WriteShort(skill);
        if (limit is { } milliseconds)
            m.WriteShort(milliseconds);
    }, except);

    /// <summary>Whatever becomes of a charge: nobody sees it go on for ever.</summary>
    private void EndChargeAfter(int milliseconds, Hero hero) => server.World.Later(milliseconds, () =>
    {
        if (hero.Zone is { } zone)
            Tell(zone, hero, SkillState.ChargeStopped, 0, except: hero);
    });

    private void Blind(Zone zone, Hero hero, SkillTemplate skill)
    {
        int seconds = skill.ValueAt(hero.SkillLevel(skill));
        var blinded = Near(zone, hero, skill);
        foreach (var mob in blinded)
            mob.AwakeAt = server.World.Now + seconds * 1_000;
        zone.Send(Command.SkillState, m =>
        {
            m.WriteByte(SkillState.Used);
            m.WriteInt(hero.Id);
            m.WriteShort(skill.LevelId(hero.SkillLevel(skill)));
            m.WriteByte(blinded.Length);
            foreach (var mob in blinded)
            {
                m.WriteByte(mob.Index);
                m.WriteByte(seconds);
            }

            m.WriteByte(hero.Rival is null ? 0 : 1);
            if (hero.Rival is { } rival)
            {
                m.WriteInt(rival.Id);
                m.WriteByte(seconds);
            }
        });
    }

    /// <summary>Everybody first sees the hero gather his strength, then the blow itself; the harm is done at its end.</summary>
    private void OnSpecial(Zone zone, Hero hero, DataReader request)
    {
        const int Gathers = 1_500, Strikes = 2_000, Spread = 40;
        int template = request.ReadByte();
        request.ReadShort();
        int y = request.ReadShort(), direction = request.ReadByte(), targetX = request.ReadShort(), targetY = request.ReadShort();
        if (Skills.Find(template) is not { Effect: SkillEffect.Special } skill || !hero.Record.Skills.ContainsKey(template) || !Combat.TryPay(hero, skill))
            return;
        bool isInAir = y < zone.Terrain.GroundAt(hero.X) - 4;
        int percent = skill.ValueAt(hero.SkillLevel(skill));
        zone.Send(Command.SkillState, m =>
        {
            m.WriteByte(SkillState.SpecialStarted);
            m.WriteInt(hero.Id);
            m.WriteShort(template);
            m.WriteByte(1 + template % 3);   // 1 to 3: the way the body moves
            m.WriteByte(direction);
            m.WriteShort(Gathers);
            m.WriteBoolean(isInAir);
            m.WriteByte(hero.SkillLevel(skill) / 3);
            m.WriteByte(0);
            m.WriteByte(0);
        });
        server.World.Later(Gathers, () =>
        {
            if (hero.Zone != zone || hero.IsDead)
                return;
            var struck = Near(zone, hero, skill);
            foreach (var mob in struck)
                mob.AwakeAt = Math.Max(mob.AwakeAt, server.World.Now + Strikes);   // it has them in its grip
            int x = targetX < 0 ? hero.X + direction * skill.Range.X / 2 : targetX;
            zone.Send(Command.SkillState, m =>
            {
                m.WriteByte(SkillState.SpecialFired);
                m.WriteInt(hero.Id);
                m.WriteShort(template);
                m.WriteShort(x);
                m.WriteShort(targetY < 0 ? hero.Y : targetY);
                m.WriteShort(Strikes);
                m.WriteShort(Spread);
                m.WriteByte(hero.SkillLevel(skill) / 3);
                m.WriteByte(struck.Length);
                foreach (var mob in struck)
                {
                    m.WriteByte(0);
                    m.WriteByte(mob.Index);
                }

                m.WriteByte(0);
                m.WriteByte(0);
            });
            server.World.Later(Strikes, () =>
            {
                foreach (var mob in struck)
                    Combat.Hit(zone, hero, mob, percent);
            });
        });
    }

    private void OnForce(Player player, DataReader request)
    {
        if (player.Hero is { } hero)
            HiddenForces.LetOut(hero, (HiddenForce)request.ReadInt(), server.World);
    }

    private void OnRevive(Player player)
    {
        if (player.Hero is not { IsDead: true } hero)
            return;
        if (hero.TryPayGems(1))
            Combat.Revive(hero, hero.MaxHp, hero.MaxKi);
        else
            player.Notify("Bạn không đủ ngọc để hồi sinh");
    }
}
