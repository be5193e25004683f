using Vantora.Automation.Fighting;
using Vantora.Automation.Helpers;
using Vantora.Automation.Routines;
using Vantora.Client;

namespace Vantora.Automation;

/// <summary>Lets the helpers work that are switched on, tick by tick.</summary>
internal sealed class HelperSchedule(GameClient client)
{
    /// <summary>In the order in which they act. Whoever builds another one adds a line.</summary>
    private static readonly Helper[] Helpers =
    [
        new("Eating beans", static client => client.Settings.AutoBean.IsOn, static client => new BeanEater(client).Work()),
        new("Feeding the pet", static client => client.Settings.AutoBeanForPet.IsOn, static client => new PetFeeder(client).Work()),
        new("Using things", static client => client.Automation.ItemUser.IsOn, static client => client.Automation.ItemUser.Work()),
        new("Watching the zones", static client => client.Automation.Orders.WatchesZones.IsOn, ZoneWatcher.Work),
        new("Raising a value", static client => client.Automation.StatRaiser.IsOn, static client => client.Automation.StatRaiser.Work()),
        new("Talking to those around", static client => client.Automation.Orders.RepeatsChat.IsOn, ChatRepeater.SayNearby),
        new("Talking to the world", static client => client.Automation.Orders.RepeatsWorldChat.IsOn, ChatRepeater.SayToWorld),
        new("Reviving", static client => client.Settings.AutoRevive.IsOn, static client => client.Automation.Reviver.Work()),
        new("Looking for a boss", static client => client.Settings.BossFocus.IsOn, BossFocus.Work),
        new("Eating while it fights", static client => client.Automation.Orders.ClearsMobs.IsOn || client.Automation.Orders.ClearsBosses.IsOn, Refresher.Work),
        new("Buying", static client => client.Automation.BulkBuyer.IsOn, static client => client.Automation.BulkBuyer.Work()),
        new("Awakening a power", static client => client.Automation.InnerPower.IsOn, static client => client.Automation.InnerPower.Work()),
        new("Striking", static client => client.Automation.Orders.AutoKill.IsOn, static client => new AutoKill(client).Work()),
    ];

    /// <summary>
    /// Those who take the character somewhere. At any moment only the first of them that has something to do works; the others
    /// begin anew after it.
    /// </summary>
    private static readonly Helper[] Movers =
    [
        new("Coming back", static client => client.Automation.ComingBack.IsOn, static client => client.Automation.ComingBack.Work()),
        new("Travelling", static client => client.Automation.Traveller.IsOn, static client => client.Automation.Traveller.Work()),
        new("Drawing lots", static client => client.Automation.LuckyWheel.IsAtWork, static client => client.Automation.LuckyWheel.Work()),
        new("Setting crystals", static client => client.Automation.Crystals.IsAtWork, static client => client.Automation.Crystals.Work()),
        new("Picking up", static client => client.Automation.Gatherer.IsOn, static client => client.Automation.Gatherer.Work()),
        new("Clearing monsters", static client => client.Automation.Orders.ClearsMobs.IsOn, static client => client.Automation.MobClearing.Work()),
        new("Clearing bosses", static client => client.Automation.Orders.ClearsBosses.IsOn, static client => client.Automation.BossClearing.Work()),
    ];

    private readonly Routine?[] _helpers = new Routine?[Helpers.Length];
    private Routine? _move;
    private int _mover = -1;

    /// <summary>Whether the character walks or strikes by itself now. The player always sees that, and where he can end it.</summary>
    public bool HasTheCharacter => client.Automation.Orders.AutoKill.IsOn || (_mover >= 0 && _mover < Movers.Length);

    public void Update()
    {
        for (int i = 0; i < Helpers.Length; i++)
            UpdateHelper(Helpers[i], ref _helpers[i]);
        UpdateMover();
    }

    /// <summary>The player leaves: what is under way ends, and begins anew if he comes back.</summary>
    public void Stop()
    {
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
