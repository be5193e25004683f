using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;

namespace Vantora.Panels.Growth;

/// <summary>What somebody is made of and can do, in rows that are written anew only when they have changed.</summary>
internal abstract class GrowthPage(GameClient client) : PanelPage(client)
{
    private GrowthRow[] _rows = [];
    private int? _state;

    public sealed override int Count => _rows.Length;

    protected GrowthRows Rows { get; } = new(client);

    /// <summary>Changes whenever a row has to be written anew.</summary>
    protected abstract int State { get; }

    public override void Open() => Update();

    public override void Update()
    {
        if (State is var state && state == _state)
            return;
        _state = state;
        int room = Panel.Rows.Width;
        _rows = [.. Write(room).Select(row => Rows.Fit(row, room))];
    }

    public override void PaintRow(DrawContext g, int index, in Box place, bool isChosen) => Rows.Paint(g, _rows[index], place, isChosen);

    /// <param name="room">Width of a row.</param>
    protected abstract IEnumerable<GrowthRow> Write(int room);
}
