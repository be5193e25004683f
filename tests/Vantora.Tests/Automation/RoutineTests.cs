using Vantora.Automation.Routines;

namespace Vantora.Tests.Automation;

public sealed class RoutineTests : IDisposable
{
    private readonly SmallWorld _world = new("   ", "###");
    private readonly List<string> _done = [];
    private bool _isThere;

    public void Dispose() => _world.Dispose();

    [Fact]
    public void A_routine_goes_on_where_it_was_once_its_wait_is_over()
    {
        var routine = new Routine(_world.Client, "walking", Walk());
        Run(routine, 50);
        Assert.Equal(["leaves"], _done);
        Run(routine, 1);
        Assert.Equal(["leaves", "looks"], _done);
        Run(routine, 20);
        _isThere = true;
        Run(routine, 2);
        Assert.Equal(["leaves", "looks", "arrives", "rests"], _done);
        Assert.False(routine.IsRunning);
    }

    [Fact]
    public void Who_waits_for_something_that_never_comes_goes_on_after_a_time()
    {
        var routine = new Routine(_world.Client, "walking", Walk());
        Run(routine, 51 + 101);
        Assert.Equal("gives up", _done[2]);
    }

    [Fact]
    public void A_stopped_routine_cleans_up_even_when_it_stopped_itself()
    {
        var routine = new Routine(_world.Client, "walking", Walk());
        Run(routine, 1);
        routine.Stop();
        Assert.Equal(["leaves", "rests"], _done);

        Routine? own = null;
        own = new Routine(_world.Client, "stopping", StopMyself());
        Run(own, 3);
        Assert.Equal(["leaves", "rests", "stops", "rests"], _done);

        IEnumerable<Wait> StopMyself()
        {
            try
            {
                own!.Stop();
                _done.Add("stops");
                yield return Wait.Tick;
                _done.Add("goes on");
            }
            finally
            {
                _done.Add("rests");
            }
        }
    }

    [Fact]
    public void Helpers_that_wait_cost_no_memory()
    {
        var client = _world.Client;
        _world.PlaceMe(column: 1, row: 1);
        _world.AddMob(SmallWorld.MiddleOf(1), SmallWorld.TopOf(1));
        foreach (var setting in new[] { client.Automation.Orders.ClearsMobs, client.Settings.AutoPick, client.Automation.Orders.ComesBack, client.Settings.AutoBean, client.Settings.AutoRevive })
            setting.IsOn = true;
        Update(100);
        Assert.Equal(0, Litter.Of(() => Update(1000)));

        void Update(int ticks)
        {
            for (int i = 0; i < ticks; i++)
                client.Automation.Update();
        }
    }

    private IEnumerable<Wait> Walk()
    {
        try
        {
            _done.Add("leaves");
            yield return Wait.Seconds(1);
            _done.Add("looks");
            yield return Wait.For(() => _isThere, seconds: 2);
            _done.Add(_isThere ? "arrives" : "gives up");
        }
        finally
        {
            _done.Add("rests");
        }
    }

    /// <summary>Lets ticks of 20 ms pass.</summary>
    private void Run(Routine routine, int ticks)
    {
        for (int i = 0; i < ticks; i++)
        {
            routine.Update();
            _world.Tick();
        }
    }
}
