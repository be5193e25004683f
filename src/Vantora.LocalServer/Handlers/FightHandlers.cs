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

    private WideSkills WideSkills => server.World.WideSkills;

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
                WideSkills.Blind(zone, hero, skill);
                break;
            case SkillState.RecoveringOn when skill.Effect == SkillEffect.Recover && Combat.TryPay(hero, skill):
                hero.Recovery = skill;
                Tell(zone, hero, SkillState.RecoveringOn, Animations.Gathering);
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
                WideSkills.Strike(zone, hero, skill);
                break;
            case SkillState.SpecialStarted:
                OnSpecial(hero, request);
                break;
        }
    }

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

    private void OnSpecial(Hero hero, DataReader request)
    {
        int template = request.ReadByte();
        request.ReadShort();
        int y = request.ReadShort(), direction = request.ReadByte(), targetX = request.ReadShort(), targetY = request.ReadShort();
        if (Skills.Find(template) is { Effect: SkillEffect.Special } skill && hero.Record.Skills.ContainsKey(template) && Combat.TryPay(hero, skill))
            WideSkills.Begin(hero, skill, y, direction, targetX, targetY);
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
