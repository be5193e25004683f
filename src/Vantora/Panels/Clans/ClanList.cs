using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;
using Vantora.Player;

namespace Vantora.Panels.Clans;

/// <summary>One of the lists that the clan's page shows, with the buttons above it.</summary>
internal abstract class ClanList(GameClient client, ClanPage page)
{
    protected GameClient Client { get; } = client;
    protected ClanPage Page { get; } = page;
    protected Clan Clan => Client.Player.Clan;

    public abstract string Title { get; }
    public abstract IReadOnlyList<ClanButton> Buttons { get; }
    public abstract int Count { get; }

    /// <summary>Lines that stand in the middle of an empty list.</summary>
    public virtual IReadOnlyList<string> Remark => [];

    /// <summary>The list has come to the front.</summary>
    public virtual void Open()
    {
    }

    /// <summary>The server's number of an entry, by which it is found again when others come and go.</summary>
    public abstract int IdOf(int index);

    public virtual void Update()
    {
    }

    /// <summary>The player has pressed the title above the entries.</summary>
    public virtual void PressTitle()
    {
    }

    /// <summary>Captions of the buttons that stand in an entry itself.</summary>
    public virtual IReadOnlyList<string> Answers(int index) => [];

    /// <summary>The player has pressed one of them.</summary>
    public virtual void Answer(int index, int button)
    {
    }

    public abstract void Choose(int index);

    public abstract void PaintRow(DrawContext g, int index, in Box place, bool isChosen);
}
