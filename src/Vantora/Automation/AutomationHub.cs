using Vantora.Automation.Actions;
using Vantora.Automation.Buttons;
using Vantora.Automation.Bosses;
using Vantora.Automation.Fighting;
using Vantora.Automation.Helpers;
using Vantora.Automation.Overlay;
using Vantora.Automation.Routines;
using Vantora.Automation.Transfer;
using Vantora.Automation.Travel;
using Vantora.Automation.Villagers;
using Vantora.Client;
using Vantora.Data;
using Vantora.Ui;
using Vantora.World.Hud;

namespace Vantora.Automation;

/// <summary>What helps the player of one client: actions that he starts, and helpers that go on by themselves.</summary>
internal sealed class AutomationHub(GameClient client)
{
    private const int LongestCode = 2500;

    /// <summary>In the order in which they act. Whoever builds another one adds a line.</summary>
    private static readonly Helper[] Helpers =
    [
        new("Eating beans", static client => client.Settings.AutoBean.IsOn, static client => new BeanEater(client).Work()),
        new("Feeding the pet", static client => client.Settings.AutoBeanForPet.IsOn, static client => new PetFeeder(client).Work()),
        new("Using things", static client => client.Automation.Items.IsOn, static client => client.Automation.Items.Work()),
        new("Watching the zones", static client => client.Settings.WatchesZones.IsOn, ZoneWatcher.Work),
        new("Raising a value", static client => client.Automation.Stats.IsOn, static client => client.Automation.Stats.Work()),
        new("Talking to those around", static client => client.Settings.RepeatsChat.IsOn, ChatRepeater.SayNearby),
        new("Talking to the world", static client => client.Settings.RepeatsWorldChat.IsOn, ChatRepeater.SayToWorld),
        new("Reviving", static client => client.Settings.AutoRevive.IsOn, static client => new Reviver(client).Work()),
        new("Looking for a boss", static client => client.Settings.BossFocus.IsOn, BossFocus.Work),
        new("Eating while it fights", static client => client.Settings.ClearsMobs.IsOn || client.Settings.ClearsBosses.IsOn, Refresher.Work),
        new("Awakening a power", static client => client.Automation.InnerPower.IsOn, static client => client.Automation.InnerPower.Work()),
        new("Striking", static client => client.Settings.AutoKill.IsOn, static client => new AutoKill(client).Work()),
    ];

    /// <summary>
    /// Those who take the character somewhere. At any moment only the first of them that has something to do works; the others
    /// begin anew after it.
    /// </summary>
    private static readonly Helper[] Movers =
    [
        new("Coming back", static client => client.Automation.Return.IsOn, static client => client.Automation.Return.Work()),
        new("Travelling", static client => client.Automation.Travel.IsOn, static client => client.Automation.Travel.Work()),
        new("Drawing lots", static client => client.Automation.Wheel.IsAtWork, static client => client.Automation.Wheel.Work()),
        new("Setting crystals", static client => client.Automation.Crystals.IsAtWork, static client => client.Automation.Crystals.Work()),
        new("Picking up", static client => client.Automation.Gatherer.IsOn, static client => client.Automation.Gatherer.Work()),
        new("Clearing monsters", static client => client.Settings.ClearsMobs.IsOn, static client => client.Automation.Mobs.Work()),
        new("Clearing bosses", static client => client.Settings.ClearsBosses.IsOn, static client => client.Automation.Bosses.Work()),
    ];

    private static readonly Prompt ImportPrompt = new("Nhập mã cài đặt", "Nhập mã cài đặt", static (client, code) => client.Automation.Import(code))
    {
        MaxLength = LongestCode,
        Present = static client => client.App.Machine.ClipboardText is { } text && text.TrimStart().StartsWith(SettingsCode.Prefix, StringComparison.Ordinal)
            ? text.ReplaceLineEndings("").Trim()
            : "",
    };

    private readonly Routine?[] _helpers = new Routine?[Helpers.Length];
    private readonly List<Routine> _routines = [];
    private Routine? _move;
    private int _mover = -1;

    public BagShortcuts Bag { get; } = new(client);
    public SavedSkills Skills { get; } = new(client);
    public ItemUser Items { get; } = new(client);
    public StatRaiser Stats { get; } = new(client);
    public BulkBuyer Purchases { get; } = new(client);
    public ChatCommands Chat { get; } = new(client);
    public MusicBox Music { get; } = new(client);
    public Traveller Travel { get; } = new(client);
    public ComingBack Return { get; } = new(client);
    public MobClearing Mobs { get; } = new(client);
    public BossClearing Bosses { get; } = new(client);
    public BossListWindow BossList { get; } = new(client);
    public BossNews News { get; } = new(client);
    public LuckyWheel Wheel { get; } = new(client);
    public Crystals Crystals { get; } = new(client);
    public InnerPower InnerPower { get; } = new(client);
    public Gatherer Gatherer { get; } = new(client);

    /// <summary>What the automation has on the display to press, in the order in which it is painted.</summary>
    public IReadOnlyList<HudControl> Controls { get => field ??= [.. Overlay.Controls, .. Buttons.Controls]; }

    /// <summary>What is written over the world.</summary>
    public InfoOverlay Overlay { get => field ??= new(client); }

    /// <summary>The buttons among them, for those who play with a finger.</summary>
    public HelperButtons Buttons { get => field ??= new(client); }

    /// <summary>Does what a number stands for, if that exists and can be done now.</summary>
    public void Perform(ActionId id) => ActionTable.Find(id, client)?.Perform(client);

    public void OpenMainMenu() => Perform(ActionId.MainMenu);

    /// <summary>Offers the maps to which the character can go by itself.</summary>
    public void OpenTravelMenu() => Perform(ActionId.TravelMenu);

    /// <summary>Asks for words to the whole world.</summary>
    public void AskWorldChat() => Perform(ActionId.WorldChat);

    /// <summary>Asks the server about the player and those with him.</summary>
    public void OpenInfoMenu() => Perform(ActionId.InfoMenu);

    /// <param name="entries">Actions; those that can't be done now are left out.</param>
    /// <param name="before">What else is offered, before them.</param>
    public void OpenMenu(IEnumerable<ActionId> entries, params IReadOnlyList<Choice> before) =>
        client.Canvas.Menu.Open([.. before, .. entries.Select(id => ActionTable.Find(id, client)).OfType<GameAction>().Select(action => action.ToChoice(client))]);

    /// <summary>What the panel lists as the functions of the automation, and as the options of the game.</summary>
    public IReadOnlyList<Choice> Functions => Options.List(client, Options.Functions);
    public IReadOnlyList<Choice> GameOptions => Options.List(client, Options.Game);

    /// <summary>What servers allow beside that.</summary>
    public IReadOnlyList<Choice> ServerFunctions => Options.List(client, Options.OfServer);

    /// <summary>How the player learns of chat commands and keys.</summary>
    public IReadOnlyList<NoticeEntry> Help { get => field ??= client.App.IsTouch ? [HelpTexts.Commands(client)] : [HelpTexts.Commands(client), HelpTexts.Keys(client)]; }

    /// <summary>Acts on a letter; false when it means nothing here.</summary>
    public bool Press(char key, bool isControl)
    {
        if (HotKeys.Find(key, isControl) is not { } id)
            return false;
        Perform(id);
        return true;
    }

    /// <summary>Puts all settings of this client into the clipboard, as a code.</summary>
    public void Export()
    {
        client.App.Machine.ClipboardText = SettingsProfile.Write(client);
        Tell("Đã sao chép mã cài đặt vào bộ nhớ tạm!");
    }

    /// <summary>Asks for a settings code; one in the clipboard stands there already.</summary>
    public void AskImport()
    {
        client.Panels.CloseNow();
        ImportPrompt.Ask(client);
    }

    public void Import(string code) =>
        Tell(SettingsProfile.Read(client, code) ? "Áp dụng cấu hình thành công!" : "Mã cài đặt không hợp lệ hoặc bị lỗi!");

    /// <summary>Every notice, for the helpers who react to some of them. One of them may word it anew.</summary>
    public string Hear(string text)
    {
        Travel.Hear(text);
        Crystals.Hear(text);
        return Wheel.Hear(text);
    }

    /// <summary>Ends what the player has started and now wants to stop; false when there is nothing of that kind.</summary>
    public bool StopWork()
    {
        if (!(Travel.IsOn || InnerPower.IsOn || client.Settings.LuckyWheel.IsOn || client.Settings.Crystals.IsOn))
            return false;
        Travel.Stop();
        InnerPower.Stop();
        client.Settings.LuckyWheel.IsOn = client.Settings.Crystals.IsOn = false;
        Tell("Đã dừng");
        return true;
    }

    /// <summary>Tells the player what has happened. The panel covers the notices of the world: then it shows the words itself.</summary>
    public void Tell(string text)
    {
        client.Canvas.NoticeTicker.AddNotice(text);
        if (client.Panels.IsOpen && text.Length > 0)
            client.Panels.Toast.Show(text);
    }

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
        UpdateMover();
        News.Update();
        Buttons.Update();
        for (int i = 0; i < _routines.Count; i++)
            _routines[i].Update();
        _routines.RemoveAll(static routine => !routine.IsRunning);
        Overlay.Update();
    }

    /// <summary>The player has left the game: whatever was going on is forgotten. Switches stay as they are.</summary>
    public void Stop()
    {
        foreach (var routine in _routines)
            routine.Stop();
        _routines.Clear();
        Travel.Stop();
        StopMoving();
        for (int i = 0; i < _helpers.Length; i++)
        {
            _helpers[i]?.Stop();
            _helpers[i] = null;
        }
    }

    private void UpdateMover()
    {
        int first = 0;
        while (first < Movers.Length && !Movers[first].IsOn(client))
            first++;
        if (first != _mover)
            StopMoving();
        _mover = first;
        if (first < Movers.Length)
            UpdateHelper(Movers[first], ref _move);
    }

    private void StopMoving()
    {
        _move?.Stop();
        _move = null;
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
