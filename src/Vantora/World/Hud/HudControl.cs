using Vantora.Core;
using Vantora.Draw;

namespace Vantora.World.Hud;

/// <summary>Something on the display to press.</summary>
/// <param name="Place">Where it is; null while it isn't there.</param>
/// <param name="Press">What it does when it is clicked.</param>
/// <param name="Paint">Draws it in its place, and shows when the pointer holds it. Null for what is painted with its surroundings.</param>
internal sealed record HudControl(Func<Box?> Place, Action Press, Action<DrawContext, Box, bool>? Paint = null)
{
    /// <summary>It acts all the time while the pointer is down on it, not only at a click.</summary>
    public bool FollowsPointer { get; init; }

    /// <summary>Only a drag is its own: a click there means whatever lies below it.</summary>
    public bool LeavesClicks { get; init; }

    /// <summary>Only the disc in its place takes the pointer, not the corners.</summary>
    public bool IsRound { get; init; }

    /// <summary>What is written over the world needn't stay clear of it.</summary>
    public bool GivesWay { get; init; }

    /// <summary>The player's character walks on meanwhile.</summary>
    public bool KeepsWalking { get; init; }

    public bool Contains(int x, int y) => Place() is { } place && place.Contains(x, y)
        && (!IsRound || GameMath.PointDistance(x, y, place.MiddleX, place.MiddleY) <= place.Width / 2);
}
