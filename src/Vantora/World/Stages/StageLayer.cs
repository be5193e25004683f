using Vantora.Client;
using Vantora.Draw;
using Vantora.Ui;

namespace Vantora.World.Stages;

/// <summary>The stages beside the main road. One at a time is open, and whatever ends it, it ends here.</summary>
internal sealed class StageLayer(GameClient client) : ILayer
{
    private Stage? _current;

    public ShipTravel Ship { get; } = new(client);
    public LuckyDraw LuckyDraw { get; } = new(client);
    public CardCollection Cards { get; } = new(client);
    public CaveVisit Cave { get; } = new(client);

    public bool IsOpen => _current is not null;
    public bool IsOfWorld => true;
    public bool HidesDisplay => _current is { HidesDisplay: true };

    public void Show(Stage stage)
    {
        if (_current == stage)
            return;
        Close();
        client.Panels.CloseNow();
        _current = stage;
        client.Input.ClearKeyPress();
        client.Input.ClearKeyHold();
    }

    public void Close()
    {
        var ended = _current;
        _current = null;
        ended?.End();
    }

    /// <summary>Whoever falls has other things to choose.</summary>
    public void Update()
    {
        if (client.MyChar.IsDead)
            Close();
        _current?.Update();
    }

    public void UpdateKey() => _current?.UpdateKey();

    public void Paint(DrawContext g)
    {
        g.Reset();
        _current?.Paint(g);
    }
}
