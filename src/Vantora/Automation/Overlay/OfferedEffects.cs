using Vantora.Automation.Actions;
using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;
using Vantora.Player;
using Vantora.World.Hud;

namespace Vantora.Automation.Overlay;

/// <summary>Buttons of the effects that the server lets the player switch on now, each in its place of one row.</summary>
internal sealed class OfferedEffects
{
    private const int Size = 30, Distance = 32, Length = Distance * (PlayerState.EffectButtons - 1) + Size;

    /// <summary>Where the row usually begins, and where it does when skills are in the way. It stays there whether notices have one line or two.</summary>
    private const int Left = 223, FarLeft = 94, AboveEdge = 85;

    /// <summary>The target and the round buttons at the right edge keep their places.</summary>
    private const int Highest = 50, RoundButtons = 44, HalfHero = 12, BelowPlace = 64;

    private static readonly (ActionId Action, string Picture)[] Effects = [(ActionId.FirstEffect, "mahoa"), (ActionId.SecondEffect, "phathoa"), (ActionId.ThirdEffect, "ngungdong")];

    private readonly GameClient _client;

    public OfferedEffects(GameClient client)
    {
        _client = client;
        Controls = [.. Effects.Select((effect, index) => Control(index, effect.Action, client.Images.Load($"mainImage/{effect.Picture}"), client.Images.Load($"mainImage/{effect.Picture}1")))];
    }

    public IReadOnlyList<HudControl> Controls { get; }

    /// <summary>The long list of notices lies where the row would be, and so does the button of whoever has fallen.</summary>
    private bool IsThere => !_client.Canvas.NoticeTicker.IsExpanded && _client.WorldScreen is { Captcha.IsOpen: false, CenterButton: null } && Array.IndexOf(_client.Player.EffectOffers, true) >= 0;

    /// <summary>Finds room for the row: above the notices, beside the skills or else above them.</summary>
    /// <param name="notices">Upper edge of the notices.</param>
    public Box? Place(int notices)
    {
        var hud = _client.WorldScreen.Hud;
        int rightmost = _client.Canvas.Width - RoundButtons - Length, y = Math.Min(_client.Canvas.Height - AboveEdge, notices - Size - 2);
        if (!IsThere)
            return null;
        // On a low canvas they would hide whoever fights: there they stand below the buttons of the upper edge, if nothing else does.
        var upper = hud.Layout.HasStick
            ? new Box(Math.Max(hud.Layout.Stick.Right + 1, _client.Canvas.HalfWidth - HalfHero - Length), Math.Max(BelowPlace, _client.Canvas.TimedNotice.Bottom + 2), Length, Size)
            : new Box(hud.Layout.OtherClient.X - Length - 2, hud.Layout.OtherClient.Y, Length, Size);
        if (_client.Automation.InfoOverlay.ExitNameWithin(upper) is { } name)
            upper = upper with { X = name.MiddleX < _client.Canvas.HalfWidth ? name.Right + 2 : name.X - Length - 2, Y = Math.Max(upper.Y, hud.Layout.FreeTop) };
        if (hud.Layout.IsLow && FreeBelow(upper.X, upper.Y) >= upper.Bottom)
            return upper;
        ReadOnlySpan<int> places = [Left, Math.Min(hud.Layout.SlotReach(SkillSlots.Count - 1).Right + 2, rightmost), FarLeft];
        foreach (int x in places)
        {
            if (x <= rightmost && FreeBelow(x, y) >= y + Size)
                return new Box(x, y, Length, Size);
        }

        int above = FreeBelow(places[1], y) - Size - 2;
        return above >= Highest && FreeBelow(places[1], above) >= above + Size ? new Box(places[1], above, Length, Size) : null;

        int FreeBelow(int x, int y) => hud.FreeBelow(x, x + Length, y);
    }

    private HudControl Control(int index, ActionId action, TextureImage? picture, TextureImage? held) => new(
        () => _client.Automation.InfoOverlay is { IsFree: true, Layout.Offers: { } row } && _client.Player.EffectOffers[index] ? new Box(row.X + Distance * index, row.Y, Size, Size) : null,
        () => _client.Automation.Perform(action),
        (g, place, isHeld) => g.DrawImage(isHeld ? held : picture, place.MiddleX, place.MiddleY, Anchor.Center))
    { GivesWay = true };
}
