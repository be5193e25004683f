using Vantora.Core;

namespace Vantora.World.Characters;

/// <summary>How a character moves: toward what, how fast, over which ground.</summary>
internal sealed partial class Motion
{
    /// <summary>From the middle of the body to where it meets a wall.</summary>
    public const int HalfWidth = 11;
    public const int HalfHeight = 16;

    private const int MostPoints = 6;

    /// <summary>Units a tick.</summary>
    public int Speed { get; set; } = 4;

    /// <summary>Added while the player keeps running.</summary>
    public int SpeedBoost { get; set; }

    /// <summary>Where the player's character walks, or where another one is on its way to.</summary>
    public MovePoint? MoveTarget { get; set; }

    /// <summary>Places that the server named and that are still to come.</summary>
    public Queue<MovePoint> MovePath { get; } = new(MostPoints);

    /// <summary>Where a fall in death or a glide ends.</summary>
    public int GoalX { get; set; }
    public int GoalY { get; set; }

    /// <summary>The ground under the character, where its shadow lies.</summary>
    public int ShadowX { get; set; }
    public int ShadowY { get; set; }

    /// <summary>The ground is looked for, and the shadow drawn.</summary>
    public bool HasShadow { get; set; } = true;

    /// <summary>The last move that the server was told.</summary>
    public int LastSentX { get; set; }
    public int LastSentY { get; set; }

    /// <summary>Ticks without motion, or ticks of level flight.</summary>
    public int MoveTicks { get; set; }

    /// <summary>Ticks that the character still hangs in the air before it falls.</summary>
    public int FlyTicks { get; set; }

    /// <summary>How far the figure bobs from its place while it flies.</summary>
    public int FlyBob { get; set; }

    /// <summary>It stands at the map's foot and has to climb out.</summary>
    public bool IsBelowMap { get; set; }

    /// <summary>A place on the map that an arrow points to; 0 for none.</summary>
    public int MarkX { get; set; }
    public int MarkY { get; set; }
}
