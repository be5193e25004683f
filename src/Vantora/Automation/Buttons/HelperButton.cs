using System.Globalization;
using Vantora.Automation.Actions;
using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;
using Vantora.World.Hud;

namespace Vantora.Automation.Buttons;

/// <summary>What there is to know of a button that is the same for every player.</summary>
/// <param name="Action">What it does.</param>
/// <param name="Picture">Among the packaged ones, and its twin for a held button.</param>
/// <param name="IsShown">Whether the player wants it, and it has a meaning now.</param>
/// <param name="Place">Where it lies on the display.</param>
internal sealed record HelperButtonKind(
    ActionId Action, (string Normal, string Held) Picture, Func<GameClient, bool> IsShown, Func<HudLayout, Box> Place)
{
    /// <summary>How the wheel calls it. Those without a title always lie on the display.</summary>
    public string? Title { get; init; }

    /// <summary>A number that stands on it, and after its title.</summary>
    public Func<GameClient, int>? Number { get; init; }

    /// <summary>It looks held while what it has started goes on.</summary>
    public Func<GameClient, bool>? IsOn { get; init; }

    public bool Shines { get; init; }
}

/// <inheritdoc cref="HelperButtonKind"/>
internal sealed class HelperButton(GameClient client, HelperButtonKind kind) : RoundButton(client)
{
    private readonly TextureImage? _normal = client.Images.Load("mainImage/" + kind.Picture.Normal);
    private readonly TextureImage? _held = client.Images.Load("mainImage/" + kind.Picture.Held);
    private (int Number, string Label, string Title) _written = (-1, "", kind.Title ?? "");

    public HelperButtonKind Kind => kind;

    public override string Title => Written.Title;
    public override string Label => Written.Label;
    public override TextureImage? Picture => kind.IsOn?.Invoke(Client) == true ? _held : _normal;
    public override TextureImage? PressedPicture => _held;
    public override bool Shines => kind.Shines;

    /// <summary>Written anew only when the number changes.</summary>
    private (int Number, string Label, string Title) Written
    {
        get
        {
            if (kind.Number?.Invoke(Client) is { } number && number != _written.Number)
                _written = (number, number.ToString(CultureInfo.InvariantCulture), $"{kind.Title} {number}");
            return _written;
        }
    }

    public override void Press() => Perform(kind.Action);
}
