namespace Vantora.World.Characters;

/// <summary>A place that a character heads for, and how it gets there.</summary>
internal readonly record struct MovePoint(int X, int Y, MoveKind Kind = MoveKind.Stay);

internal enum MoveKind
{
    Stay = 1,
    Run = 2,
    Jump = 3,
    Fall = 4,
}
