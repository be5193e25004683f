using Vantora.Automation.Actions;
using Vantora.Automation.Helpers;
using Vantora.Automation.Routines;
using Vantora.Client;
using Vantora.Data;
using Vantora.Ui;

namespace Vantora.Automation;

/// <summary>What helps the player of one client: actions that he starts, and helpers that go on by themselves.</summary>
internal sealed class AutomationHub(GameClient client)
{
    /// <summary>In the order in which they act. Whoever builds another one adds a line.</summary>
    private static readonly Helper[] Helpers =
    [
        new("Eating beans", static client => client.Settings.AutoBean.IsOn, static client => new BeanEater(client).Work()),
    ];

    private readonly Routine?[] _helpers = new Routine?[Helpers.Length];
    private readonly List<Routine> _routines = [];

    /// <summary>Does what a number stands for, if that exists and can be done now.</summary>
    public void Perform(ActionId id) => ActionTable.Find(id, client)?.Perform(client);

    /// <summary>The item is on the list of those that are used by themselves.</summary>
    public bool Uses(Item item) => item.Definition is { } definition && client.Settings.AutoItems.Ids.Contains(definition.DefId);

    public void OpenMainMenu() => Perform(ActionId.MainMenu);

    /// <summary>Asks the server about the player and those with him.</summary>
    public void OpenInfoMenu() => Perform(ActionId.InfoMenu);

    public void OpenMenu(IEnumerable<ActionId> entries) => client.Canvas.Menu.Open(
        [.. entries.Select(id => ActionTable.Find(id, client)).OfType<GameAction>().Select(action => new Choice(action.Caption(client), () => action.Perform(client)))]);

    /// <summary>Begins work that goes on in later ticks, until it ends or somebody stops it.</summary>
    public Routine Start(string name, IEnumerable<Wait> steps)
    {
        var routine = new Routine(client, name, steps);
        _routines.Add(routine);
        return routine;
    }

    /// <summary>One tick in the world.</summary>
    public void Update()
    {
        for (int i = 0; i < Helpers.Length; i++)
            UpdateHelper(Helpers[i], ref _helpers[i]);
        for (int i = 0; i < _routines.Count; i++)
            _routines[i].Update();
        _routines.RemoveAll(static routine => !routine.IsRunning);
    }

    /// <summary>The player has left the game: whatever was going on is forgotten. Switches stay as they are.</summary>
    public void Stop()
    {
        foreach (var routine in _routines)
            routine.Stop();
        _routines.Clear();
        for (int i = 0; i < _helpers.Length; i++)
        {
            _helpers[i]?.Stop();
            _helpers[i] = null;
        }
    }

    private void UpdateHelper(Helper helper, ref Routine? routine)
    {
        if (!helper.IsOn(client))
        {
            routine?.Stop();
            routine = null;
            return;
        }

        if (routine is null or { IsRunning: false, HasFailed: false })
            routine = new Routine(client, helper.Name, helper.Work(client));
        routine.Update();
    }
}
