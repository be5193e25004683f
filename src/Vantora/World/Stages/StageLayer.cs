using Vantora.Client;
using Vantora.Draw;
using Vantora.Ui;

namespace Vantora.World.Stages;

/// <summary>Shows the stages, one at a time. Whatever closes a stage does it here.</summary>
internal sealed class StageLayer(GameClient client) : ILayer
{
    private readonly Toast _notice = new(client, width: 200);
    private Stage? _current;

    public ShipTravel Ship { get; } = new(client);
    public LuckyDraw LuckyDraw { get; } = new(client);
    public CardCollection Cards { get; } = new(client);
    public CaveVisit Cave { get; } = new(client);
    public ForgeShow Forge { get; } = new(client);

    public bool IsOpen => _current is not null;
    public bool IsOfWorld => true;

    public bool IsShowing(Stage stage) => _current == stage;

    /// <summary>False when whoever lies on the ground has other things to choose.</summary>
    public bool Show(Stage stage)
    {
        if (client.MyChar.IsDead)
        {
            client.Canvas.Dialogs.ShowMessage(Texts.NotWhileExhausted);
            return false;
        }

        if (_current == stage)
            return true;
        Close();
        client.Panels.CloseNow();
        _current = stage;
        _notice.Clear();
        client.Input.ClearKeyPress();
        client.Input.ClearKeyHold();
        return true;
    }

    public void Close()
    {
        var ended = _current;
        _current = null;
        ended?.End();
    }

    public void Update()
    {
        if (client.MyChar.IsDead)
            Close();
        _current?.Update();
    }

    /// <summary>The game tells the player something; its usual place belongs to the stage.</summary>
    public void Tell(string text) => _notice.Show(text);

    public void HandleInput() => _current?.HandleInput();

    public void Paint(DrawContext g)
    {
        g.Reset();
        if (_current is not { } stage)
            return;
        if (stage.Size < 1)
            g.PushScale(stage.Size, client.Canvas.HalfWidth, client.Canvas.HalfHeight);
        stage.Paint(g);
        g.Reset();
        _notice.Paint(g, stage.NoticeTop);
    }
}
