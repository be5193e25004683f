using Vantora.Player;

namespace Vantora.Panels.Growth;

internal enum StepMark
{
    Done,
    Now,
    Later,
}

/// <summary>The steps of a task as the player may read them: what comes later stays a secret.</summary>
internal static class TaskSteps
{
    private const string Secret = "...";
    private const int Uncounted = -1;

    public static List<(string Text, StepMark Mark)> Of(GameTask task)
    {
        List<(string Text, StepMark Mark)> lines = [];
        string last = "";
        bool isNowKnown = false;
        for (int i = 0; i < task.Steps.Count; i++)
        {
            var step = task.Steps[i];
            bool isPast = i < task.CurrentStep;
            if (step.Name is null && isPast)
                continue;
            // A step without a name belongs to the one before it.
            last = step.Name ?? last;
            int reached = isPast ? step.Count : i == task.CurrentStep ? task.Progress : 0;
            string text = step.Name is null || step.Count is Uncounted or 1 ? last : $"{last} ({reached}/{step.Count})";
            if (isPast || i == task.CurrentStep && step.Count != Uncounted && reached == step.Count)
            {
                lines.Add((text, StepMark.Done));
                continue;
            }

            lines.Add(isNowKnown ? (Secret, StepMark.Later) : (text, StepMark.Now));
            isNowKnown = true;
        }

        return lines;
    }
}
