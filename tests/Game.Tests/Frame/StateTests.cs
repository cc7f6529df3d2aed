using Tarnel.Engine.Graphs;
using Tarnel.Engine.Injection;

namespace Tarnel.Tests.Frame;

public sealed class StateTests : IDisposable
{
    private readonly World _world = new();
    private readonly Container _container = new();
    private readonly List<string> _log = [];

    public StateTests() => _container.BindInstance(_log);

    public void Dispose() => _world.Dispose();

    private sealed class Screen(Action<Screen>? awake = null) : VkoStateBehaviour
    {
        [Inject] private readonly List<string> _log = null!;

        public Action? Loaded;

        protected override void OnStateAwake() => awake?.Invoke(this);

        protected override void OnLoadComplete()
        {
            _log.Add("screen loaded");
            Loaded?.Invoke();
        }
    }

    private sealed class Probe(string name) : StateModule
    {
        [Inject] private readonly List<string> _log = null!;

        public bool Busy;

        public override bool isBusy => Busy;
        public override void OnStateBegin() => _log.Add($"{name} begin");
        public override void OnLoadComplete() => _log.Add($"{name} loaded");
        public override void OnStateEnd() => _log.Add($"{name} end");
    }

    private void AssertFrame(params string[] expected)
    {
        _log.Clear();
        _world.Step();
        Assert.Equal(expected, _log);
    }

    [Fact]
    public void A_screen_begins_its_work_when_the_last_module_has_loaded()
    {
        var (quick, slow, late) = (new Probe("quick"), new Probe("slow") { Busy = true }, new Probe("late"));
        var screen = new Screen(s =>
        {
            s.AddModule(quick);
            s.AddModule(slow);
        });
        var graph = new GraphTemplate("G").State("A", () => screen).State("B").Create(_container);
        AssertFrame("quick begin", "slow begin");
        AssertFrame();

        screen.Loaded = () => screen.AddModule(late);
        slow.Busy = false;
        AssertFrame("quick loaded", "slow loaded", "screen loaded", "late begin");
        AssertFrame("late loaded");

        // A second end comes with the disposal, a third with the removal of what was added late.
        graph.Follow(new StateLink("B"));
        AssertFrame("quick end", "slow end", "late end", "quick end", "slow end", "late end", "late end");
        graph.Follow(new StateLink("A"));
        AssertFrame("quick begin", "slow begin");
        AssertFrame("quick loaded", "slow loaded", "screen loaded", "late begin");
    }

    [Fact]
    public void A_routine_holds_the_screen_back_and_starts_anew_with_each_visit()
    {
        IEnumerator<Yield> Prepare()
        {
            _log.Add("prepare");
            yield return Yield.Seconds(0.1);
            _log.Add("prepared");
        }
        var graph = new GraphTemplate("G")
            .State("A", () => new Screen(s => s.AddModule(new InitializeRoutineStateModule(Prepare))))
            .State("B").Create(_container);
        _world.Step();
        graph.Follow(new StateLink("B"));
        _world.Step();
        graph.Follow(new StateLink("A"));
        for (var i = 0; i < 20; i++) _world.Step();
        Assert.Equal(["prepare", "prepare", "prepared", "screen loaded"], _log);
    }

    [Fact]
    public void An_exit_of_a_dialog_runs_its_routine_then_its_callback_closes_it_and_goes_on()
    {
        var dialog = new GraphTemplate("Dialog")
            .State("Open", () => new Opening()).State("Left", () => new StateExit { methodName = "Yes" });
        var module = new SubStateModule { subStateTemplate = dialog };
        module.AddExitEntity("No", () => _log.Add("wrong exit"));
        module.AddExitEntity(new StateLink("Next"), "Yes", () => _log.Add("left"), Fade);
        module.RemoveModuleOnExit(true);
        var graph = new GraphTemplate("G")
            .State("A", () => new Screen(s => s.AddModule(module))).State("Next").Create(_container);

        IEnumerator<Yield> Fade()
        {
            _log.Add("fade");
            yield return Yield.NextFrame;
        }

        _world.Step();
        var opened = module.instance!;
        Assert.Same(graph.Object, opened.Object.Parent);
        for (var i = 0; i < 4; i++) _world.Step();
        Assert.Equal(["screen loaded", "opening begins", "opening ends", "fade", "left"], _log);
        Assert.Equal("Next", graph.Current?.Name);
        Assert.False(opened.Exists());
    }

    private sealed class Opening : StateBehaviour
    {
        [Inject] private readonly List<string> _log = null!;

        protected override void OnStateBegin()
        {
            _log.Add("opening begins");
            Follow(new StateLink("Left"));
        }

        protected override void OnStateEnd() => _log.Add("opening ends");
    }

    [Fact]
    public void A_module_that_fails_to_end_keeps_no_other_from_letting_go()
    {
        using var log = Log.Capture();
        var graph = new GraphTemplate("G").State("A", () => new Screen(s =>
        {
            s.AddModule(new Failing());
            s.AddModule(new Probe("other"));
        })).State("B").Create(_container);
        _world.Step();
        graph.Follow(new StateLink("B"));
        AssertFrame("other end", "other end");
        Assert.NotEmpty(log.Errors);
    }

    private sealed class Failing : StateModule
    {
        public override void OnStateEnd() => throw new FormatException("bad");
    }
}
