namespace Vantora.Automation.Lessons;

/// <summary>What a new player has to touch next.</summary>
/// <param name="X">The place, on the map or on the canvas.</param>
/// <param name="Y">The place.</param>
/// <param name="IsOnMap">It moves with the map, and may lie outside of the view.</param>
/// <param name="IsTwice">One press only chooses it; the second one acts.</param>
/// <param name="HasRing">The place is on the ground, and rings show it.</param>
internal readonly record struct GuideTarget(int X, int Y, bool IsOnMap, bool IsTwice = false, bool HasRing = false);
