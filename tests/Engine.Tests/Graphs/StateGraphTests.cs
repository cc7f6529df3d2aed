using Tarnel.Engine.Graphs;
using Tarnel.Engine.Injection;

namespace Tarnel.Engine.Tests.Graphs;

public sealed class StateGraphTests : IDisposable
{
    private readonly World _world = new();
    private readonly List<string> _log = [];
    private readonly Container _container = new();

    public StateGraphTests() => _container.BindInstance(_log);

    public void Dispose() => _world.Dispose();

    /// <summary>Notes its hooks and does there what the test wants.</summary>
    private class Probe(string name) : StateBehaviour
    {
        [Inject] private readonly List<string> _log = null!;

        public Action<Probe>? AtBegin, AtUpdate, AtEnd;

        protected override void OnEnable() => _log.Add(name + " enabled");
        protected override void OnDisable() => _log.Add(name + " disabled");
        protected internal override void OnStateAwake() => _log.Add(name + " awake");
        protected internal override void OnStateBegin() => Note("begin", AtBegin);
        protected internal override void OnStateUpdate() => Note("update", AtUpdate);
        protected internal override void OnStateLateUpdate() => _log.Add(name + " late");
        protected internal override void OnStateEnd() => Note("end", AtEnd);

        private void Note(string hook, Action<Probe>? then)
        {
            _log.Add($"{name} {hook}");
            then?.Invoke(this);
            if (then is not null) _log.Add($"{name} {hook} over");
        }
    }

    private StateGraph Create(GraphTemplate template) => template.Create(_container);

    private void AssertFrame(params string[] expected)
    {
        _log.Clear();
        _world.Step();
        Assert.Equal(expected, _log);
    }

    [Fact]
    public void A_state_is_left_after_the_late_updates_and_wakes_once()
    {
        var (a, b) = (new Probe("a"), new Probe("b"));
        var graph = Create(new GraphTemplate("G").State("A", () => a, () => new Probe("a2")).State("B", () => b));
        Assert.Empty(_log);
        AssertFrame("a enabled", "a2 enabled", "a awake", "a2 awake", "a begin", "a2 begin", "a update", "a2 update",
            "a late", "a2 late");

        a.AtUpdate = _ =>
        {
            graph.Follow(new StateLink("B"));
            graph.Follow(new StateLink("A"));
        };
        AssertFrame("a update", "a update over", "a2 update", "a late", "a2 late",
            "a end", "a2 end", "a disabled", "a2 disabled", "b enabled", "b awake", "b begin");
        b.AtUpdate = _ => b.Follow(new StateLink("A"));
        AssertFrame("b update", "b update over", "b late", "b end", "b disabled", "a enabled", "a2 enabled", "a begin",
            "a2 begin");
        Assert.Equal("A", graph.Current?.Name);
        Assert.Throws<ArgumentException>(() => graph.Follow(new StateLink("C")));
    }

    [Fact]
    public void Links_followed_inside_begin_pass_through_states_in_one_frame_and_never_hang_it()
    {
        var b =
            new Probe("b") { AtBegin = p => p.Follow(new StateLink("C")), AtEnd = p => p.Follow(new StateLink("B")) };
        var graph = Create(new GraphTemplate("G")
            .State("A", () => new Probe("a") { AtBegin = p => p.Follow(new StateLink("B")) })
            .State("B", () => b)
            .State("C", () => new Probe("c")));
        _world.Step();
        Assert.Equal(
            ["a begin", "a begin over", "a end", "b begin", "b begin over", "b end", "b end over", "c begin",
                "c update"],
            _log.Where(line => line.Contains("begin") || line.Contains("end") || line.Contains("update")));
        Assert.Equal("C", graph.Current?.Name);

        using var log = Log.Capture();
        Create(
            new GraphTemplate("Loop").State("A", () => new Probe("x") { AtBegin = p => p.Follow(new StateLink("A")) }));
        _world.Step();
        Assert.Contains("moved on", log.Lines[0].Text);
    }

    [Fact]
    public void A_screen_may_be_ended_and_opened_anew_by_its_own_state()
    {
        StateGraph? second = null;
        var template = new GraphTemplate("G").State("A", () => new Probe("a"));
        var first = Create(template);
        _world.Step();
        ((Probe)first.Current!.Behaviours[0]).AtUpdate = _ =>
        {
            first.End();
            first.End();
            first.Object.Destroy();
            second = Create(template);
        };
        AssertFrame("a update", "a update over", "a end", "a disabled");
        Assert.True(first.Object.IsDestroyed);
        AssertFrame("a enabled", "a awake", "a begin", "a update", "a late");

        second!.Object.Destroy();
        AssertFrame("a update", "a late", "a disabled", "a end");
    }

    [Fact]
    public void A_child_graph_has_its_own_container_and_may_end_its_parents_state()
    {
        var parentContainer = _container.CreateChild();
        var parent = new GraphTemplate("P").State("A", () => new Host()).State("B", () => new Probe("b"))
            .Create(parentContainer);
        _world.Step();
        Assert.Equal("B", parent.Current?.Name);
        Assert.Equal(
            ["child begin", "child begin over", "child end", "child disabled", "b enabled", "b awake", "b begin"],
            _log.SkipWhile(line => line != "child begin"));
        Assert.Throws<InjectionException>(parentContainer.Resolve<Host>);
    }

    /// <summary>Opens a graph of one state that asks for its end as it begins.</summary>
    private class Host : StateBehaviour
    {
        [Inject] private readonly Container _container = null!;
        private StateGraph? _child;

        protected internal override void OnStateBegin()
        {
            var own = _container.CreateChild();
            own.BindInstance(this);
            _child = new GraphTemplate("C").State("Exit", () => new Exit()).Create(own, Object);
        }

        protected internal override void OnStateEnd() => _child?.End();

        public void Leave()
        {
            Follow(new StateLink("B"));
            _child!.End();
        }
    }

    private class Exit() : Probe("child")
    {
        [Inject] private void Connect(Host host) => AtBegin = _ => host.Leave();
    }

    [Fact]
    public void A_failing_hook_is_reported_and_keeps_no_other_behaviour_from_its_call()
    {
        using var log = Log.Capture();
        Create(new GraphTemplate("G").State("A",
            () => new Probe("a") { AtBegin = _ => throw new FormatException("bad") }, () => new Probe("b")));
        _world.Step();
        Assert.Contains("b begin", _log);
        Assert.Contains("G(Clone)", Assert.Single(log.Errors));
    }
}
