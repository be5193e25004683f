using Vantora.Client;
using Vantora.Core;
using Vantora.Data;
using Vantora.Draw;
using Vantora.Panels.Items;
using Vantora.Ui;

namespace Vantora.Panels.People;

/// <summary>Flags under which the player can fight.</summary>
internal sealed class FlagsPage(GameClient client) : PanelPage(client)
{
    private readonly ItemPainter _painter = new(client);
    private ItemText?[] _texts = [];

    private Item?[] Flags => Client.Player.Flags;

    public override string Title => Texts.ChangeFlag;
    public override int Count => Flags.Length;

    public override void Update()
    {
        if (_texts.Length != Flags.Length)
            _texts = new ItemText?[Flags.Length];
        for (int i = 0; i < Flags.Length; i++)
            ItemText.For(Flags[i], static _ => 0, ref _texts[i]);
    }

    public override void Choose(int index) => Client.Panels.Offer(Panel,
    [
        new Choice(Texts.ChangeFlag, () =>
        {
            Client.Requests.ChooseFlag(index);
            Client.Panels.Close();
        }),
        new Choice(Texts.Close, null),
    ]);

    public override void PaintRow(DrawContext g, int index, in Box place, bool isChosen) => _painter.PaintRow(g, _texts[index], place, isChosen ? CellMark.Chosen : CellMark.None);
}
