namespace Vantora.Net;

/// <summary>How a skill goes on, as client and server tell each other: the members of <see cref="Command.SkillState"/>.</summary>
internal static class SkillState
{
    public const int Used = 0;
    public const int RecoveringOn = 1;
    public const int Recovering = 2;
    public const int RecoveringOff = 3;
    public const int ChargeStarted = 4;
    public const int ChargeStopped = 5;
    public const int ShapeChanged = 6;
    public const int GroundChargeStarted = 7;
    public const int ChargeReleased = 8;
    public const int SpecialStarted = 20;
    public const int SpecialFired = 21;
}
