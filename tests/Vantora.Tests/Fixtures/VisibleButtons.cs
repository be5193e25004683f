using System.Reflection;
using Vantora.Client;
using Vantora.Ui;

namespace Vantora.Tests.Fixtures;

/// <summary>Finds buttons by what they say, so that a test presses them where a player would.</summary>
internal static class VisibleButtons
{
    /// <summary>Presses a button of the open dialog, or else of the screen; false when there is none with this caption.</summary>
    public static bool TryPress(HeadlessMachine machine, GameClient client, string caption)
    {
        object top = client.Canvas.Dialogs.Current is { } dialog ? dialog : client.Canvas.CurrentScreen!;
        if (Of(top, depth: 2).FirstOrDefault(button => button.Caption == caption) is not { HasPlace: true } found)
            return false;
        int zoom = client.App.Scale.Zoom;
        machine.Click(found.Place.MiddleX * zoom, found.Place.MiddleY * zoom);
        return true;
    }

    public static IEnumerable<Button> Of(object owner, int depth)
    {
        for (var type = owner.GetType(); type is not null && type != typeof(object); type = type.BaseType)
        {
            foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                foreach (object part in field.GetValue(owner) is { } value ? value is object[] many ? many : [value] : [])
                {
                    if (part is Button button)
                        yield return button;
                    else if (depth > 0 && part.GetType().Namespace is "Vantora.Ui" or "Vantora.Front")
                        foreach (var inner in Of(part, depth - 1))
                            yield return inner;
                }
            }
        }
    }
}
