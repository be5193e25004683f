namespace Vantora.World.Characters;

/// <summary>Small animations that characters use, by their numbers in the server's table.</summary>
internal static class Animations
{
    public const int Hit = 8;
    public const int Teleport = 60;
    public const int SkillTeleport = 173;
    public const int Damage = 80;
    public const int Burst = 81;
    public const int HeavyBlow = 102;
    public const int Smoke = 167;
    public const int Revival = 109;
    public const int FlightTrail = 111;
    public const int Dizziness = 113;
    public const int Sparks = 114;
    public const int RedGlow = 131;
    public const int GreenGlow = 132;

    /// <summary>Where the player wants to go, whom he wants to fight, and anything else that he has chosen.</summary>
    public const int GoalMark = 134, EnemyMark = 135, TargetMark = 136;
}
