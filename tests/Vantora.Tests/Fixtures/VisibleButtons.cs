using System.Reflection;
using Vantora.Ui;

namespace Vantora.Tests.Fixtures;

/// <summary>Finds all buttons of a screen, to see whether they have room.</summary>
internal static class VisibleButtons
{
    public static IEnumerable<Button> Of(ScreenBase screen) =>
        from field in screen.GetType().GetFields(BindingFlags.Instance | BindingFlags.NonPublic)
        from part in field.GetValue(screen) switch { object[] many => many, { } one => [one], _ => [] }
        where part is Button
        select (Button)part;
}
