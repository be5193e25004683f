using Vantora.Core;

namespace Vantora.World.Hud;

/// <summary>Where the controls lie on a canvas of some size. What is drawn and what is clicked read the same places.</summary>
internal readonly record struct HudLayout(int Width, int Height)
{
    /// <summary>Slots stand in rows of so many, the second row over the first.</summary>
    public const int SlotsPerRow = 6;

    private const int SlotSize = 28, RowDistance = 32;

    private int SlotDistance => Width <= 320 ? 30 : 40;

    public Box Portrait => new(0, 0, 60, 50);

    public Box Chat => Width <= 240 ? new(Width - 35, 5, 34, 34) : new(Width - 40, 2, 34, 34);

    /// <summary>Opens the large panel.</summary>
    public Box Menu => Chat with { X = Chat.X - 38 };

    public Box OtherClient => Chat with { Y = Chat.Y + 40 };

    public Box Bean => new(Width - 45, Width < 300 ? Height - 45 : Height - 51, 38, 38);

    /// <summary>The slider that magnifies the world.</summary>
    public Box Zoom
    {
        get
        {
            int width = Width - 80 is >= 221 and var room ? Math.Min(380, room) : 220;
            return new(Width / 2 - width / 2, 59, width, 14);
        }
    }

    /// <summary>Right of this, the lower edge is free for notices.</summary>
    public int SkillsEnd => Slot(SlotsPerRow - 1).MiddleX + SlotDistance / 2;

    /// <summary>The picture of a skill slot.</summary>
    public Box Slot(int index) =>
        new(16 + SlotDistance * (index % SlotsPerRow), Height - 51 - RowDistance * (index / SlotsPerRow), SlotSize, SlotSize);

    /// <summary>Where a click means a slot: all the room up to its neighbours.</summary>
    public Box SlotReach(int index)
    {
        var slot = Slot(index);
        return new(slot.MiddleX - SlotDistance / 2, slot.MiddleY - RowDistance / 2, SlotDistance - 1, RowDistance - 1);
    }

    /// <summary>The key that uses a slot is written below the lower row and over the upper one.</summary>
    public (int X, int Y) SlotKey(int index)
    {
        var slot = Slot(index);
        return (slot.MiddleX + 1, index < SlotsPerRow ? slot.Y + 29 : slot.Y - 11);
    }

    /// <summary>One key of the row that a captcha is answered with.</summary>
    public Box CaptchaKey(int index, int count)
    {
        int size = Width < 201 ? 30 : 40;
        return new((Width - count * size) / 2 + index * size, Height - 40, size, size);
    }
}
