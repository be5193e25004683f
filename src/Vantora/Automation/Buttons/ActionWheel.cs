using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;
using Vantora.Ui;
using Vantora.World.Hud;

namespace Vantora.Automation.Buttons;

/// <summary>
/// Quick actions under one thumb. While a finger holds the wheel's button they stand in a ring, and the one towards which the
/// finger has moved is done when it lets go.
/// </summary>
internal sealed class ActionWheel : ILayer
{
    /// <summary>A finger that has moved no farther means nothing yet.</summary>
    private const int DeadZone = 6;

    /// <summary>The button takes fingers that just miss it.</summary>
    private const int Margin = 5;

    private readonly GameClient _client;
    private readonly Action<List<RoundButton>> _fill;
    private readonly List<RoundButton> _entries = [];
    private readonly WheelPainter _painter;

    /// <param name="fill">Adds what it offers now, clockwise from above.</param>
    public ActionWheel(GameClient client, Action<List<RoundButton>> fill)
    {
        _client = client;
        _fill = fill;
        _painter = new WheelPainter(client, this);
        Control = new(() => IsThere ? Place.Inset(-Margin) : null, Follow, (g, _, _) => _painter.PaintButton(g)) { FollowsPointer = true, IsRound = true };
    }

    /// <summary>Its button on the display.</summary>
    public HudControl Control { get; }

    /// <summary>A finger holds it. The stick and everything else leave that finger alone.</summary>
    public bool IsHeld => _client.Input.PointerOwner == (object)Control && _client.Input.IsPointerDown && IsThere;

    /// <summary>The wheel takes the place of single buttons.</summary>
    public bool IsOn => _client.WorldScreen.HasStick && _client.Settings.RadialMenu.IsOn;

    public IReadOnlyList<RoundButton> Entries => _entries;

    /// <summary>Number of the entry that would be done now; −1 for none.</summary>
    public int Selected { get; private set; } = -1;

    /// <summary>Ticks since it opened.</summary>
    public int Age { get; private set; }

    public Box Place => _client.WorldScreen.Hud.Layout.Wheel;

    bool ILayer.IsOfWorld => true;

    private bool IsThere => IsOn && _client.WorldScreen is { Hud.IsCovered: false, Captcha.IsOpen: false } && !_client.Canvas.NoticeTicker.IsExpanded;

    public void Update() => Age = IsHeld ? Age + 1 : 0;

    public void Paint(DrawContext g)
    {
        if (IsHeld && _entries.Count > 0)
            _painter.PaintWheel(g);
    }

    /// <summary>Which of several entries lies in a direction. The first stands above the middle, the others follow clockwise.</summary>
    /// <param name="angle">In degrees, clockwise from the right.</param>
    internal static int EntryAt(int angle, int count)
    {
        float width = 360f / count;
        for (int i = 0; i < count; i++)
        {
            float difference = Math.Abs(angle - MiddleOf(i, count)) % 360;
            if (Math.Min(difference, 360 - difference) <= width / 2)
                return i;
        }

        return -1;
    }

    /// <summary>Direction of an entry in degrees, clockwise from the right.</summary>
    internal static float MiddleOf(int entry, int count) => (270 + entry * 360f / count) % 360;

    private void Follow()
    {
        _entries.Clear();
        _fill(_entries);
        var input = _client.Input;
        Selected = EntryUnder(input);
        bool isLetGo = input.IsPointerReleased;
        input.ClearKeyHold();
        input.ClearKeyPress();
        if (!isLetGo)
            return;
        input.ClearPointer();
        if (Selected < 0)
            return;
        _entries[Selected].Press();
        _client.Sounds.Play(Cue.Click);
    }

    /// <summary>The direction counts from the button's middle; a finger that only tapped the button's edge has chosen nothing.</summary>
    private int EntryUnder(GameInput input)
    {
        int dx = input.PointerX - Place.MiddleX, dy = input.PointerY - Place.MiddleY;
        bool hasMoved = GameMath.PointDistance(input.PointerX, input.PointerY, input.PointerDownX, input.PointerDownY) > DeadZone;
        return hasMoved && GameMath.VectorLength(dx, dy) > DeadZone && _entries.Count > 0 ? EntryAt(GameMath.AngleOf(dx, dy), _entries.Count) : -1;
    }
}
