namespace Vantora.Player;

/// <summary>How somebody looks in a list.</summary>
/// <param name="Head">Part of the figure, as are body and leg.</param>
/// <param name="Icon">Small image that is shown instead of the head; -1 for none.</param>
internal readonly record struct Figure(int Head, int Icon, int Body, int Leg);
