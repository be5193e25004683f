using Vantora.Data;
using Vantora.World.Mobs;

namespace Vantora.World.Effects;

/// <summary>The animation over somebody whom a skill has hit.</summary>
internal sealed class SmallAnimCursor(SmallAnim anim, Mob? mob, Char? character)
{
    private int _frame;

    public Mob? Mob { get; } = mob;
    public Char? Char { get; } = character;

    /// <summary>The blow has landed.</summary>
    public bool IsApplied { get; set; }

    public int ImageId => anim.Frames[_frame].ImageId;

    /// <summary>One tick; false when it is over.</summary>
    public bool Advance()
    {
        if (_frame + 1 >= anim.Frames.Length)
            return false;
        _frame++;
        return true;
    }
}
