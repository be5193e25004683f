using Vantora.Automation.Actions;
using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;
using Vantora.World.Hud;

namespace Vantora.Automation.Buttons;

/// <summary>The buttons on the display that lead to the automation.</summary>
internal sealed class HelperButtons
{
    private const int MenuSize = 28;

    public HelperButtons(GameClient client)
    {
        var picture = client.Images.Load("mainImage/imgModFuc");
        var pressed = client.Images.Load("mainImage/imgModFucF");
        Controls =
        [
            new(
                () => client.WorldScreen.Hud is { IsCovered: false, Fighters.IsVersusLayout: false } ? Box.Around(145, 30, MenuSize, MenuSize) : null,
                client.Automation.OpenMainMenu,
                (g, place, isHeld) => g.DrawImage(isHeld ? pressed : picture, place.MiddleX, place.MiddleY, Anchor.Center)),
        ];
    }

    /// <summary>In the order in which they are painted.</summary>
    public IReadOnlyList<HudControl> Controls { get; }
}
