namespace Vantora.World.Effects.Skills;

/// <summary>Somebody whom a vortex can carry round, swallow and let go.</summary>
internal interface IVortexVictim
{
    /// <summary>Carried: it does nothing by itself and is seen at this place.</summary>
    void HoldAt(int x, int y);

    /// <summary>Gone from sight until it is let go.</summary>
    void Swallow();

    void LetGo();
}
