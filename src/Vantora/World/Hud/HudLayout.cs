using Vantora.Core;

namespace Vantora.World.Hud;

/// <summary>Where the controls lie on a canvas of some size. What is drawn and what is clicked read the same places.</summary>
/// <param name="Width">Of the canvas.</param>
/// <param name="Height">Of the canvas.</param>
/// <param name="HasStick">The player has a stick at the left, and his skills stand on an arc round the right thumb.</param>
/// <param name="Skills">The last slot that holds one of his skills, from 1.</param>
internal readonly record struct HudLayout(int Width, int Height, bool HasStick = false, int Skills = HudLayout.SlotsPerRow)
{
    /// <summary>Slots stand in rows of so many, the second row over the first; on the arc there is one such row at a time.</summary>
    public const int SlotsPerRow = 6;

    private const int SlotSize = 28, RowDistance = 32;
    private const int BeanSize = 36, FireSize = 40, TargetSize = 24, RoundSize = 32;

    /// <summary>On narrow canvases the stick stands above other buttons, not in the corner, and skills close together.</summary>
    private const int NarrowWidth = 380;

    /// <summary>Middles of the slots on the arc, seen from the lower right corner.</summary>
    private static readonly (int X, int Y)[] Arc = [(107, 27), (104, 61), (84, 89), (53, 103), (19, 100), (137, 83)];

    /// <summary>The same below the buttons that a low canvas has along its upper edge.</summary>
    private static readonly (int X, int Y)[] LowArc = [(87, 59), (117, 59), (56, 74), (26, 74), (87, 88), (117, 88)];

    /// <summary>There is no room at the left between the portrait and the skills.</summary>
    public bool IsLow => Height < 221;

    /// <summary>The buttons along the upper edge need a second row.</summary>
    private bool IsNarrowest => IsLow && Width < 342;

    /// <summary>Below the buttons along the upper edge of a low canvas.</summary>
    public int UpperEnd => IsNarrowest && HasStick ? 71 : Menu.Bottom + 2;

    /// <summary>Below all buttons along the upper edge.</summary>
    public int FreeTop => Math.Max(HelperMenu.Bottom + 1, IsLow ? UpperEnd : 0);

    /// <summary>The stick has the left side for itself, between the name of the place and the wheel's button.</summary>
    private bool IsTight => IsLow && Width <= NarrowWidth;

    private int SlotDistance => Width <= NarrowWidth ? 30 : 40;

    public Box Portrait => new(0, 0, 60, 50);

    public Box Chat => Width <= 240 ? new(Width - 35, 5, 34, 34) : new(Width - 40, 2, 34, 34);

    /// <summary>Opens the large panel. It stands at the left, if there is room for it above two rows of skills.</summary>
    public Box Menu => IsLow ? Chat with { X = Chat.X - 38 } : new(0, 93, 34, 34);

    /// <summary>Upper edge and right end of what comes in at the upper right: before the buttons of that corner, or below all that a finger has there.</summary>
    public (int Top, int Right) Incoming => IsCrowded ? (FreeTop, Slot(1).X - 2) : (5, (IsLow ? Menu : Chat).X - 2);

    /// <summary>Buttons take the whole upper edge.</summary>
    public bool IsCrowded => IsLow && HasStick;

    public Box OtherClient => Chat with { Y = Chat.Bottom + (IsLow ? 1 : 6) };

    public Box Bean => HasStick ? Box.Around(Width - (IsLow ? 91 : 155), Height - 26, BeanSize, BeanSize) : new(Width - 45, Width < 300 ? Height - 45 : Height - 51, 38, 38);

    /// <summary>Strikes, as the Enter key does.</summary>
    public Box Fire => Box.Around(Width - 45, Height - (IsLow ? 40 : 41), FireSize, FireSize);

    /// <summary>Chooses whoever comes next.</summary>
    public Box NextTarget => new(Width - TargetSize, Height - TargetSize, TargetSize, TargetSize);

    /// <summary>Turns to the other half of the skills on the arc.</summary>
    public Box SkillPage => IsLow ? Box.Around(Width - 127, Height - 27, SlotSize, SlotSize) : Box.Around(Width - 71, Height - 142, SlotSize, SlotSize);

    /// <summary>Opens the wheel of quick actions.</summary>
    public Box Wheel => Box.Around(Math.Max(20, (Width - 180) / 2 - 35), Height - (IsTight ? 20 : 33), 36, 36);

    /// <summary>Where the stick stands while nobody holds it.</summary>
    public Box Stick => Box.Around(45, Height - (IsTight ? 68 : Width > NarrowWidth ? 45 : 90), 2 * Hands.Stick.Radius, 2 * Hands.Stick.Radius);

    /// <summary>Where a finger that is put down takes the stick.</summary>
    /// <param name="hasWheel">The wheel's button is there, and the stick keeps clear of it.</param>
    public Box StickReach(bool hasWheel)
    {
        int right = Width <= NarrowWidth ? Width / 2 : hasWheel ? Wheel.X - Hands.Stick.Radius - 4 : Width * 3 / 8 - 20;
        return new(0, Height / 4, right, Stick.Bottom + 8 - Height / 4);
    }

    /// <summary>Room for notices at the lower edge, from its left to its right end. On a narrow canvas they need that of the free slots, too.</summary>
    public (int Left, int Right) Notices => HasStick ? (Wheel.Right + 5, (IsLow ? SkillPage : Bean).X - 4) : (SkillsEnd, Width - 52);

    /// <summary>Opens the menu of the automation, beside the portrait.</summary>
    public Box HelperMenu => Box.Around(145, 30, 28, 28);

    /// <summary>Has the character clear the map by itself. It keeps as far from the map's middle as the skills allow.</summary>
    public Box Clearing => Raised(0) ?? (Skills >= SlotsPerRow ? Round(Width - 115, Height - 124) : Round(Width - 71, Height - 142));

    public Box Bosses => Raised(1) ?? Round(Width - 24, Height - 148);

    public Box Mox => Raised(2) ?? Round(Width - 24, Height - 185);

    /// <summary>Right of this, the lower edge is free.</summary>
    private int SkillsEnd => Slot((Width <= NarrowWidth ? Math.Min(Skills, SlotsPerRow) : SlotsPerRow) - 1).MiddleX + SlotDistance / 2;

    /// <summary>The picture of a skill slot.</summary>
    public Box Slot(int index)
    {
        int place = index % SlotsPerRow;
        var arc = IsLow ? LowArc : Arc;
        return HasStick
            ? Box.Around(Width - arc[place].X, Height - arc[place].Y, SlotSize, SlotSize)
            : new(16 + SlotDistance * place, Height - 51 - RowDistance * (index / SlotsPerRow), SlotSize, SlotSize);
    }

    /// <summary>Where a click means a slot: all the room up to its neighbours.</summary>
    public Box SlotReach(int index)
    {
        var slot = Slot(index);
        return HasStick
            ? slot with { Width = SlotSize - 1, Height = SlotSize - 1 }
            : new(slot.MiddleX - SlotDistance / 2, slot.MiddleY - RowDistance / 2, SlotDistance - 1, RowDistance - 1);
    }

    /// <summary>The key that uses a slot is written below the lower row and over the upper one.</summary>
    public (int X, int Y) SlotKey(int index)
    {
        var slot = Slot(index);
        return (slot.MiddleX + 1, index < SlotsPerRow ? slot.Y + 29 : slot.Y - 11);
    }

    /// <summary>One of the five quick actions, where there is no wheel for them: over the notices, or beside them below the stick.</summary>
    public Box Quick(int index) => Width <= NarrowWidth && index < 2 ? Round(20 + 37 * index, Height - 20) :
        Round(93 + 34 * (Width > NarrowWidth ? index : index - 2), Height - 69);

    /// <summary>One of the three buttons for the player's own music, beside the panel's button or below that of the automation.</summary>
    public Box Music(int index) => IsLow ? Round(94 + 34 * index, 80) : Round(54 + 38 * index, Height - 190);

    /// <summary>One key of the row that a captcha is answered with.</summary>
    public Box CaptchaKey(int index, int count)
    {
        int size = Width < 201 ? 30 : 40;
        return new((Width - count * size) / 2 + index * size, Height - 40, size, size);
    }

    /// <summary>On a low canvas there is no room over the skills, but beside the portrait, or else below the panel's button.</summary>
    private Box? Raised(int index) => !IsLow ? null : IsNarrowest ? Round(Width - 57 - 34 * index, 53) : Round(Math.Min(180, Menu.X - 87) + 34 * index, 20);

    private static Box Round(int x, int y) => Box.Around(x, y, RoundSize, RoundSize);
}
