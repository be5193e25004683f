using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;
using Vantora.World.Characters;
using Vantora.World.Characters.Looks;

namespace Vantora.World.Hud;

/// <summary>
/// The panels at the upper edge: the player's own, both fighters of a duel, or a small one on a narrow canvas that shows a
/// battle.
/// </summary>
internal sealed class Fighters(GameClient client)
{
    private const int DuelInset = 109, DuelWidth = 292, DuelSeconds = 180;

    /// <summary>Both panels close together. The menu's button stands to the right of them.</summary>
    private const int ClosestDuelWidth = 284;

    /// <summary>Where the neck stands in the portrait.</summary>
    private const int HeadX = 26, HeadY = 38;

    /// <summary>Others fight here, and everybody watches.</summary>
    private const int SpectatorMap = 130;

    private readonly FighterPanel _left = new(client, isRight: false), _right = new(client, isRight: true);
    private readonly ShownNumber _seconds = new(client.Profile);
    private readonly SecondHand _second = new(client.Clock);
    private int _portraitTicks;

    /// <summary>Seconds until the duel is over; 0 when none runs.</summary>
    public int DuelSecondsLeft { get; private set; }

    /// <summary>Two fighters are shown: whatever else stands at the upper edge makes room.</summary>
    public bool IsVersusLayout
    {
        get
        {
            var me = client.MyChar;
            var map = client.World.Map;
            bool isDuel = map.IsArena || me.PkType == PkType.Red;
            return isDuel && (me.PkType != PkType.None || (map.MapId == SpectatorMap && Watched() is not null));
        }
    }

    /// <summary>Somebody begins or ends a fight. If there is a duel to watch or to fight, its time runs from now on.</summary>
    public void OnPkTypeChanged(Char character)
    {
        if (client.World.Map.MapId != SpectatorMap && !(character is { IsMe: true, PkType: not PkType.None } && IsVersusLayout))
            return;
        _second.Restart();
        DuelSecondsLeft = DuelSeconds;
    }

    /// <summary>The portrait was clicked: it shines for a moment.</summary>
    public void FlashPortrait() => _portraitTicks = 6;

    public void Update()
    {
        if (_portraitTicks > 0)
            _portraitTicks--;
        if (DuelSecondsLeft > 0 && IsVersusLayout && _second.Advance())
            DuelSecondsLeft--;
    }

    public void Paint(DrawContext g)
    {
        var me = client.MyChar;
        if (client.World.Map.MapId == SpectatorMap && Watched() is { } watched)
            PaintDuel(g, watched.First, watched.Second);
        else if (IsVersusLayout && OpponentOf(me) is { } opponent)
            PaintDuel(g, me, opponent);
        else if (client.WorldScreen.Hud.Battlefield.IsShown && g.Width < 321)
            PaintCompact(g, me);
        else
            PaintOwn(g, me);

        if (DuelSecondsLeft > 0 && IsVersusLayout)
        {
            var (left, right) = DuelInsets(g.Width);
            int middle = (left + g.Width - right) / 2;
            g.DrawImage(client.World.Pictures.DuelTime, middle - 1, 31, Anchor.Center);
            client.Fonts.SmallBrown.DrawString(g, _seconds.Text(DuelSecondsLeft), middle, 25, TextAlign.Center);
        }

        if (_portraitTicks > 0)
            g.DrawImage(client.World.Pictures.Flare, 25, 40, Anchor.BottomCenter);
    }

    /// <summary>The player may choose a villager or a friend in the middle of a duel.</summary>
    private Char? OpponentOf(Char me)
    {
        if (me.Focus.Char is { PkType: not PkType.None } chosen)
            return chosen;
        foreach (var character in client.World.Characters)
        {
            if (character.PkType == me.PkType)
                return character;
        }

        return null;
    }

    /// <summary>Two others who fight here.</summary>
    private (Char First, Char Second)? Watched()
    {
        Char? first = null;
        foreach (var character in client.World.Characters)
        {
            if (character.PkType == PkType.None)
                continue;
            if (first is not null)
                return (first, character);
            first = character;
        }

        return null;
    }

    private void PaintOwn(DrawContext g, Char me)
    {
        PaintLabel(g, 0);
        _left.Paint(g, me, 0);
        me.Look.PaintHeadIcon(g, HeadX, HeadY);
    }

    /// <summary>The bar that the server lets run out hangs below the left panel, whoever's that is.</summary>
    private void PaintLabel(DrawContext g, int inset)
    {
        if (client.MyChar.Flags.TimedLabel is not { SecondsLeft: > 0 } label)
            return;
        const int Top = 49;
        int left = inset + 32;
        g.DrawImage(client.World.Pictures.LabelPanel, left, Top);
        g.DrawRegion(client.World.Pictures.LabelBar, 0, 0, FighterPanel.Fill(label.Value, label.Max, TimedLabel.Width), 10, Transform.None, left + 25, Top + 2, Anchor.TopLeft);
        label.Font.DrawStringOutline(g, label.Caption, left + 26 + TimedLabel.Width / 2, Top + 1, TextAlign.Center, client.Fonts.PlainBlack);
    }

    private void PaintDuel(DrawContext g, Char left, Char right)
    {
        var (leftInset, rightInset) = DuelInsets(g.Width);
        PaintLabel(g, leftInset);
        _left.Paint(g, left, leftInset);
        _right.Paint(g, right, rightInset);
        left.Look.PaintHeadIcon(g, leftInset + HeadX, HeadY);
        right.Look.PaintHeadIcon(g, g.Width - rightInset - HeadX, HeadY, facing: -1);
    }

    /// <summary>How far the fighters' panels are from both edges: in the middle, or at the left of a canvas that is narrow.</summary>
    private static (int Left, int Right) DuelInsets(int width) => width < 2 * DuelInset + DuelWidth ? (0, width - ClosestDuelWidth) : (DuelInset, DuelInset);

    private void PaintCompact(DrawContext g, Char character)
    {
        const int X = 1, Y = 1;
        if (client.World.Pictures.SmallPanel is not { } frame || client.World.Pictures.SmallBars is not { } bars)
            return;
        int half = bars.Height / 2;
        var vitals = character.Vitals;
        g.DrawImage(frame, X, Y);
        g.DrawRegion(bars, 0, half, Math.Max(1, FighterPanel.Fill(vitals.Hp, vitals.MaxHp, bars.Width)), half, Transform.None, X + 3, Y + 19, Anchor.TopLeft);
        g.DrawRegion(bars, 0, 0, Math.Max(1, FighterPanel.Fill(vitals.Ki, vitals.MaxKi, bars.Width)), half, Transform.None, X + 3, Y + 25, Anchor.TopLeft);
        int middle = X + frame.Width / 2 + 1;
        client.Fonts.PlainDarkGreen.DrawString(g, character.Name, middle, Y + 4, TextAlign.Center);
        string? target = character.Focus.Mob is { } mob ? mob.Template?.Name
            : character.Focus.Npc?.Name ?? character.Focus.Char?.Name;
        client.Fonts.PlainDarkGreen.DrawString(g, target, middle, Y + 32, TextAlign.Center);
    }
}
