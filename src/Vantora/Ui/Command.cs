using Vantora.Core;
using Vantora.Draw;

namespace Vantora.Ui;

/// <summary>A soft key, a button or an entry of the menu: what it says and what it does.</summary>
internal class Command(string caption, Action? action)
{
    public const int ButtonWidth = 76;
    public const int ButtonHeight = 24;

    public string Caption { get; set; } = caption;
    public Action? Action { get; set; } = action;

    /// <summary>Second line, where a list has room for it.</summary>
    public string SubCaption { get; set; } = "";

    /// <summary>Upper left corner. A command without a place sits in the soft keys' row at the bottom.</summary>
    public int X { get; set; }
    public int Y { get; set; }
    public int Width { get; set; } = ButtonWidth;
    public int Height { get; set; } = ButtonHeight;

    /// <summary>A button with a picture of its own, and what is drawn over it while it is held.</summary>
    public TextureImage? Image { get; set; }
    public TextureImage? FocusImage { get; set; }

    /// <summary>Held, the button shines from its middle.</summary>
    public bool ShinesWhenHeld { get; set; }

    /// <summary>The menu writes this entry in red.</summary>
    public bool IsMarked { get; set; }

    /// <summary>The menu shows this entry as a flat button instead of a card.</summary>
    public bool IsTextButton { get; set; }
    public bool HasClickSound { get; set; } = true;

    /// <summary>The pointer is held on it.</summary>
    public bool IsFocus { get; set; }

    public bool HasPlace => X >= 0 && Y > 0;

    public Command At(int x, int y)
    {
        (X, Y) = (x, y);
        return this;
    }

    /// <summary>Does what the command is for. The click or key that led here is used up.</summary>
    public void Perform(GameClient client)
    {
        IsFocus = false;
        client.Input.ClearPointer();
        if (HasClickSound && (Image is not null || Caption is not ("" or Texts.Talk)))
            client.Sounds.Play(Cue.Click);
        Action?.Invoke();
    }

    /// <summary>Whether the pointer has just clicked it, at its own place.</summary>
    public bool IsClicked(GameInput input)
    {
        IsFocus = input.IsPointerDown && input.IsPointerIn(X, Y, Width, Height);
        return input.IsClickIn(X, Y, Width, Height);
    }

    /// <summary>Does what the command is for if the pointer has just clicked it.</summary>
    public bool PerformIfClicked(GameClient client)
    {
        if (!IsClicked(client.Input))
            return false;
        Perform(client);
        return true;
    }

    public void Paint(DrawContext g, GameClient client)
    {
        if (Image is null)
        {
            if (Caption.Length > 0)
                client.Canvas.Frames.PaintButton(g, X, Y, Width, Height, Caption, IsFocus);
            return;
        }

        g.DrawImage(Image, X, Y);
        int middleX = X + Image.Width / 2, middleY = Y + Image.Height / 2;
        if (IsFocus)
        {
            g.DrawImage(FocusImage, X, Y);
            if (FocusImage is null || ShinesWhenHeld)
                g.DrawImage(client.Images.Load("mainImage/flare"), middleX, middleY, Anchor.Center);
        }

        if (Caption.Length > 0)
            (IsFocus ? client.Fonts.SmallDarkGreen : client.Fonts.SmallBrown).DrawString(g, Caption, middleX, middleY - 5, TextAlign.Center);
    }
}
