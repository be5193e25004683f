namespace Vantora.World.Characters.Movement;

/// <summary>A place that the player's character heads for.</summary>
internal readonly record struct MovePoint(int X, int Y);
