using Vantora.LocalServer.Data;
using Vantora.Net;

namespace Vantora.LocalServer.World;

/// <summary>Carries a hero's task on when he beats a monster or meets the right person.</summary>
internal static class TaskProgress
{
    public static void Killed(Hero hero, int mob)
    {
        if (CurrentStep(hero) is not { } step || step.Mob != mob)
            return;
        hero.Record.TaskCount++;
        hero.Player.Send(Command.TaskProgress, m =>
        {
            m.WriteShort(hero.Record.TaskCount);
            m.WriteShort(0);
            m.WriteShort(0);
        });
        hero.Player.Notify($"{step.Name} {hero.Record.TaskCount}/{step.Count}");
        if (hero.Record.TaskCount >= step.Count)
            Advance(hero);
    }

    /// <summary>Answers what the person says when the meeting itself was the step.</summary>
    public static string? Met(Hero hero, int npc, Combat combat)
    {
        if (CurrentStep(hero) is not { Deed: Deed.None } step || step.Npc != npc)
            return null;
        int gold = Reward(hero, combat);
        Advance(hero);
        return gold == 0 ? step.Says : $"{step.Says} Phần thưởng: {Texts.FormatGrouped(gold)} vàng.";
    }

    /// <summary>The hero has done something that his task may have asked for.</summary>
    public static void Did(Hero hero, Deed deed, Combat combat)
    {
        if (CurrentStep(hero) is not { } step || step.Deed != deed)
            return;
        int gold = Reward(hero, combat);
        if (gold > 0)
            hero.Player.Notify($"{step.Name}: xong! Phần thưởng: {Texts.FormatGrouped(gold)} vàng.");
        Advance(hero);
    }

    public static bool Asks(Hero hero, Deed deed) => CurrentStep(hero)?.Deed == deed;

    /// <summary>The gold that the step brings: only the last one of a task does.</summary>
    private static int Reward(Hero hero, Combat combat)
    {
        var task = Tasks.Find(hero.Record.Task)!;
        if (hero.Record.TaskStep < task.Steps.Length - 1)
            return 0;
        hero.Record.Gold += task.Gold;
        combat.Reward(hero, task.Power);
        HeroMessages.SendMoneyAndVitals(hero);
        return task.Gold;
    }

    /// <summary>Tells a hero who asks what he is to do.</summary>
    public static string Advice(Hero hero) => CurrentStep(hero) is { } step
        ? $"{step.Name} đi con. {step.Hint}"
        : "Hết việc rồi con ạ. Con cứ thong thả luyện tập, nhớ ghé thăm ta nhé.";

    public static TaskStep? CurrentStep(Hero hero) =>
        Tasks.Find(hero.Record.Task) is { } task && hero.Record.TaskStep < task.Steps.Length ? task.Steps[hero.Record.TaskStep] : null;

    private static void Advance(Hero hero)
    {
        hero.Record.TaskCount = 0;
        hero.Record.TaskStep++;
        var task = Tasks.Find(hero.Record.Task)!;
        if (hero.Record.TaskStep < task.Steps.Length)
        {
            hero.Player.Send(Command.NextTaskStep);
            return;
        }

        if (Tasks.After(task) is not { } next)
            return;   // the last one stays on the page, done
        hero.Record.Task = next.Id;
        hero.Record.TaskStep = 0;
        HeroMessages.SendTask(hero);
        hero.Player.Notify(next.Steps[0].Hint);
    }
}
