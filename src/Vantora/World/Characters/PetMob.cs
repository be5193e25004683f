using Vantora.World.Mobs;

namespace Vantora.World.Characters;

/// <summary>The monster that belongs to a character. It hovers behind its keeper's shoulder.</summary>
internal sealed class PetMob(Char keeper)
{
    /// <summary>Ticks until a new one begins to follow.</summary>
    private const int Delay = 30;

    private int _delay;

    public Mob? Mob { get; set => (field, _delay) = (value, Delay); }

    public void Update()
    {
        if (Mob is not { } mob || (_delay > 0 && --_delay > 0))
            return;
        mob.X += (keeper.X - 30 * keeper.Direction - mob.X) / 4;
        mob.Y += (keeper.Y - 60 - mob.Y) / 4;
        mob.Direction = keeper.Direction;
    }
}
