namespace Vantora.Automation.Lessons;

/// <summary>What a new player has to touch next.</summary>
/// <param name="X">The place, on the map or on the canvas.</param>
/// <param name="Y">The place.</param>
/// <param name="IsOnMap">It moves with the map, and may lie outside of the view.</param>
/// <param name="IsTwice">One press only chooses it; the second one acts.</param>
/// <param name="HasRing">The place is on the ground, and rings show it.</param>
/// <param name="Height">So far above the place it can be pressed as well.</param>
/// <param name="IsFromRight">At its left the hand would lie over something else that can be pressed.</param>
/// <param name="IsCovered">Something of the display lies over it: the view has to move first.</param>
internal readonly record struct GuideTarget(int X, int Y, bool IsOnMap, bool IsTwice = false, bool HasRing = false, int Height = 0, bool IsFromRight = false, bool IsCovered = false);
