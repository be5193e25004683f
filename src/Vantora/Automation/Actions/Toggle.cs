using Vantora.Client;
using Vantora.Core.Settings;

namespace Vantora.Automation.Actions;

/// <summary>An action that turns something on or off and tells so.</summary>
/// <param name="Id">Its number.</param>
/// <param name="Hint">What happens while it is on.</param>
/// <param name="Switch">What it turns; its caption names the action.</param>
internal sealed record Toggle(ActionId Id, string Hint, Func<GameClient, Switch> Switch) : GameAction(Id, Hint)
{
    /// <summary>How menus call it, if not as notices do.</summary>
    public string? Name { get; init; }

    /// <summary>Why it can't be turned on now; null when it can. Off it can always be.</summary>
    public Func<GameClient, string?>? Refusal { get; init; }

    /// <summary>What else happens when it has changed.</summary>
    public Action<GameClient, bool>? Changed { get; init; }

    /// <summary>What the player is told, if not the caption and the new state.</summary>
    public Func<bool, string>? Notice { get; init; }

    public override string Caption(GameClient client) => Name ?? Switch(client).Caption;

    public override bool? State(GameClient client) => Switch(client).IsOn;

    public override void Perform(GameClient client) => Turn(client, !Switch(client).IsOn);

    public void Turn(GameClient client, bool isOn)
    {
        if (isOn && Refusal?.Invoke(client) is { } refusal)
        {
            client.Canvas.NoticeTicker.AddNotice(refusal);
            return;
        }

        var setting = Switch(client);
        setting.IsOn = isOn;
        Changed?.Invoke(client, isOn);
        client.Canvas.NoticeTicker.AddNotice(Notice?.Invoke(isOn) ?? $"{setting.Caption} {(isOn ? "[Bật]" : "[Tắt]")}");
    }
}
