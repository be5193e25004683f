using Vantora.Core;
using Vantora.Draw;
using Vantora.Ui;
using Vantora.World.Hud;

namespace Vantora.World;

/// <summary>The game itself: the map under the camera, and what lies over it.</summary>
internal sealed class WorldScreen(GameClient client) : ScreenBase(client)
{
    /// <summary>Skills behind the number keys.</summary>
    public SkillSlots KeySlots { get; } = new(client);

    /// <summary>Skills on the bar that can be clicked.</summary>
    public SkillSlots ScreenSlots { get; } = new(client);

    /// <summary>The player attacks again and again: 10 at the start, then down to 1, where it stays. 0 for not at all.</summary>
    public int RepeatAttack { get; set; }

    /// <summary>A map has been entered: the server may send who is there.</summary>
    public override void Show()
    {
        if (Client.World.Weather.IsRaining)
            Client.Sounds.PlayWorldMusic();
        Client.Canvas.Waiting.Hide();
        Client.Requests.SendMapReady();
        ResetHudState();
        base.Show();
    }

    /// <summary>A map whose tiles got lost is asked for again.</summary>
    public override void WaitedTooLong()
    {
        if (Client.Canvas.IsLoadingMap)
            Client.Requests.RequestMapInfo(Client.World.Map.MapId);
        else
            Show();
    }

    public override void Update() => Client.World.Update();

    public override void Paint(DrawContext g)
    {
        Client.World.Paint(g);
        base.Paint(g);
    }

    /// <summary>Closes what was open, and offers what the player's character can do now: whoever lies on the ground can be revived.</summary>
    public void ResetHudState()
    {
        Client.Canvas.Menu.Cancel();
        if (Client.MyChar is { IsDead: true, Flags.ReviveOffered: true })
            CenterCommand = new Command(Texts.Exhausted[0], OpenDeadMenu);
    }

    private void OpenDeadMenu() => Client.Canvas.Menu.Open(
    [
        new Command(Texts.Exhausted[1], null),
        new Command(Texts.Exhausted[2], Client.Requests.SendGoHome),
        new Command(Texts.Exhausted[3], Client.Requests.SendRevive),
    ]);
}
