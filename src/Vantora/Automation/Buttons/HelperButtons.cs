using Vantora.Automation.Actions;
using Vantora.Client;
using Vantora.Core;
using Vantora.World.Hud;

namespace Vantora.Automation.Buttons;

/// <summary>
/// Everything on the display that leads to the automation. The menu's button is there for everybody; the others are for fingers,
/// which have no keys. What has a title moves into the wheel while there is one.
/// </summary>
internal sealed class HelperButtons
{
    private static readonly HelperButtonKind[] Kinds =
    [
        new(ActionId.MainMenu, ("imgModFuc", "imgModFucF"), static client => client.WorldScreen.Hud is { HasPanels: true, Fighters.IsVersusLayout: false }, static layout => layout.HelperMenu)
        { IsOn = static client => client.Automation.HelperSchedule.HasTheCharacter },

        new(ActionId.ExitRight, ("nextMap", "nextMapF"), HasTravel, static layout => layout.Quick(1)) { Title = "Qua Map" },
        new(ActionId.ExitLeft, ("preMap", "preMapF"), HasTravel, static layout => layout.Quick(0)) { Title = "Về Map" },
        new(ActionId.Earring, ("btnEarring", "btnEarringF"), HasHelp, static layout => layout.Quick(2)) { Title = "Bông Tai", Shines = true },
        new(ActionId.Capsule, ("btnCapsule", "btnCapsuleF"), HasHelp, static layout => layout.Quick(3)) { Title = "Capsule", Shines = true },
        new(ActionId.ZoneList, ("btnZone", "btnZoneF"), HasHelp, static layout => layout.Quick(4))
        { Title = "Khu", Shines = true, Number = static client => client.World.Map.ZoneId },

        new(ActionId.ClearMobs, ("auto", "auto1"), static client => HasRoom(client) && client.Settings.ShowsClearingButton.IsOn, static layout => layout.Clearing)
        { IsOn = static client => client.Automation.Orders.ClearsMobs.IsOn },
        new(ActionId.BossList, ("cboss", "cboss1"), static client => HasRoom(client) && client.MyChar.Adornments is { HasBlueSign: true } or { HasRedSign: true },
            static layout => layout.Bosses),
        new(ActionId.AskMox, ("ui-btn-ad", "ui-btn-ad-1"), static client => HasRoom(client) && client.MyChar.Adornments.HasRedSign, static layout => layout.Mox),

        new(ActionId.PreviousTrack, ("btnMusicBack", "btnMusicBackF"), IsPlaying, static layout => layout.Music(0)),
        new(ActionId.PauseTrack, ("btnMusicPlay", "btnMusicPlayF"), IsPlaying, static layout => layout.Music(1)),
        new(ActionId.NextTrack, ("btnMusicNext", "btnMusicNextF"), IsPlaying, static layout => layout.Music(2)),
    ];

    private readonly GameClient _client;
    private readonly HelperButton[] _buttons;

    public HelperButtons(GameClient client)
    {
        _client = client;
        _buttons = [.. Kinds.Select(kind => new HelperButton(client, kind))];
        Own = new OwnButtons(client);
        Wheel = new ActionWheel(client, Fill);
        Controls =
        [
            .. Enumerable.Range(0, OwnButtons.Count).Select(slot => Control(() => Wheel.IsOn || !HasStick(client) ? null : Own.PlaceOf(slot), () => Own[slot])),
            .. _buttons.Select(button => Control(() => PlaceOf(button), () => button)),
            Wheel.Control,
        ];
    }

    /// <summary>In the order in which they are painted.</summary>
    public IReadOnlyList<HudControl> Controls { get; }

    public ActionWheel Wheel { get; }

    /// <summary>Those that the player has made.</summary>
    public OwnButtons Own { get; }

    public void Update() => Own.Update();

    private HudControl Control(Func<Box?> place, Func<RoundButton?> button) => new(
        () => _client.WorldScreen.Hud.IsCovered ? null : place(),
        () =>
        {
            _client.Sounds.Play(Cue.Click);
            button()?.Press();
        },
        (g, box, isHeld) => button()?.Paint(g, box.MiddleX, box.MiddleY, isHeld));

    private Box? PlaceOf(HelperButton button) =>
        (button.Kind.Title is null || !Wheel.IsOn) && button.Kind.IsShown(_client) ? button.Kind.Place(_client.WorldScreen.Hud.Layout) : null;

    /// <summary>What the wheel offers now, clockwise from above.</summary>
    private void Fill(List<RoundButton> entries)
    {
        foreach (var button in _buttons)
        {
            if (button.Kind.Title is not null && button.Kind.IsShown(_client))
                entries.Add(button);
        }

        for (int slot = 0; slot < OwnButtons.Count; slot++)
        {
            if (Own[slot] is { } shortcut)
                entries.Add(shortcut);
        }
    }

    private static bool HasStick(GameClient client) => client.WorldScreen.HasStick;

    /// <summary>On a low canvas both fighters of a duel are shown where these buttons are.</summary>
    private static bool HasRoom(GameClient client) => HasStick(client) && client.WorldScreen.Hud is not { Layout.IsLow: true, Fighters.IsVersusLayout: true };

    private static bool HasTravel(GameClient client) => HasStick(client) && client.Settings.ShowsTravelButton.IsOn;

    private static bool HasHelp(GameClient client) => HasStick(client) && client.Settings.ShowsHelperButton.IsOn;

    private static bool IsPlaying(GameClient client) => client.App.IsTouch && client.Profile.PlaysOwnMusic && client.App.Sounds.IsModTrackPlaying;
}
