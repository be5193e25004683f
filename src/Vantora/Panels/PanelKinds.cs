using System.Collections.Frozen;
using Vantora.Client;
using Vantora.Panels.Bag;
using Vantora.Panels.Pages;
using Vantora.Panels.People;
using Vantora.Panels.Travel;

namespace Vantora.Panels;

/// <summary>One kind of panel.</summary>
/// <param name="Pages">Its pages, in the order of their tabs.</param>
internal sealed record PanelKindEntry(params Func<GameClient, PanelPage>[] Pages)
{
    /// <summary>What stands at the right edge at the same time. Where there is no room for two panels, it is the last tab.</summary>
    public Func<GameClient, PanelPage>? Beside { get; init; }

    /// <summary>Names its only page over the content instead of showing tabs. The grid of shortcuts leads from page to page.</summary>
    public bool HasTitle { get; init; }

    /// <summary>The player has closed it, or something else took its place.</summary>
    public Action<GameClient>? Closed { get; init; }
}

/// <summary>The kinds that the panel knows. Whoever adds one adds its pages and a line here.</summary>
internal static class PanelKinds
{
    private const int MostServerLists = 5;

    private static readonly FrozenDictionary<PanelKind, PanelKindEntry> Entries = new Dictionary<PanelKind, PanelKindEntry>
    {
        [PanelKind.MainMenu] = new(c => new BagPage(c), c => new FunctionsPage(c)) { HasTitle = true },
        [PanelKind.Settings] = new(c => new OptionsPage(c, "Cài Đặt", static c => c.Automation.GameOptions)) { HasTitle = true },
        [PanelKind.AutoFunctions] = new(c => new OptionsPage(c, "Chức Năng Thường", static c => c.Automation.Functions)) { HasTitle = true },
        [PanelKind.ChatCommands] = new(c => new NoticesPage(c)) { HasTitle = true },
        [PanelKind.ChatCommandText] = new(c => new NoticeTextPage(c)) { HasTitle = true },
        [PanelKind.Zones] = new(c => new ZonesPage(c)),
        [PanelKind.CharActions] = new(c => new CharActionsPage(c)),
        [PanelKind.Destinations] = new(c => new DestinationsPage(c)),
        [PanelKind.Flags] = new(c => new FlagsPage(c)),
        [PanelKind.ServerLists] = new([.. Enumerable.Range(0, MostServerLists).Select(i => (Func<GameClient, PanelPage>)(c => new ServerListPage(c, i)))]),
    }.ToFrozenDictionary();

    /// <summary>Nothing offers a kind that has no pages.</summary>
    public static bool Has(PanelKind kind) => Entries.ContainsKey(kind);

    public static PanelKindEntry Of(PanelKind kind) => Entries[kind];
}
