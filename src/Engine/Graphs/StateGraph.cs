namespace Tarnel.Engine.Graphs;

/// <summary>
/// Runs one state after another, from its first one on. A followed link is taken after the late updates of the frame,
/// so that a state can be left from any of its own methods.
/// </summary>
public sealed class StateGraph : Component, IUpdate, ILateUpdate
{
    private const int MostMovesAtOnce = 32;

    private readonly Dictionary<string, GraphState> _states = [];
    private GraphState? _next;
    private bool _calling;
    private bool _hasEnded;

    /// <summary>The state that has begun and not ended yet.</summary>
    public GraphState? Current { get; private set; }

    /// <summary>Leaves the current state for another. Of several links followed before the move is made, the first
    /// counts.</summary>
    public void Follow(StateLink? link)
    {
        if (link is null) Log.Warning($"{this}: the state {Current?.Name} follows a link that is not set");
        else if (!_hasEnded) _next ??= Find(link);
    }

    /// <summary>Ends the current state, and with it the graph. Called from a hook of that state, it waits until all its
    /// behaviours have had that hook.</summary>
    public void End()
    {
        _hasEnded = true;
        if (!_calling) Leave();
    }

    void IUpdate.Update() => Call("Update", static behaviour => behaviour.OnStateUpdate());

    void ILateUpdate.LateUpdate()
    {
        Call("Late update", static behaviour => behaviour.OnStateLateUpdate());
        Move();
    }

    internal void Add(GraphState state)
    {
        _states.Add(state.Name, state);
        _next ??= state;
        foreach (var behaviour in state.Behaviours) behaviour.Graph = this;
    }

    protected override void OnStart() => Move();

    protected override void OnDestroy() => End();

    private GraphState Find(StateLink link) =>
        _states.TryGetValue(link.Target, out var state)
            ? state
            : throw new ArgumentException($"{this} has no state \"{link.Target}\"");

    private void Move()
    {
        for (var moves = 0; _next is { } state && !_hasEnded; moves++)
        {
            if (moves == MostMovesAtOnce)
            {
                Log.Warning($"{this} moved on {moves} times in one frame and stands at {Current?.Name}");
                return;
            }
            Leave();
            // Cleared only now: what the end of the old state followed comes too late.
            _next = null;
            if (!_hasEnded) Begin(state);
        }
    }

    private void Begin(GraphState state)
    {
        Current = state;
        state.Enable(true);
        if (!state.IsAwake) CallAll(state, "Awakening", static behaviour => behaviour.OnStateAwake());
        state.IsAwake = true;
        Call("Begin", static behaviour => behaviour.OnStateBegin());
    }

    private void Leave()
    {
        if (Current is not { } state) return;
        CallAll(state, "End", static behaviour => behaviour.OnStateEnd());
        Current = null;
        state.Enable(false);
    }

    private void Call(string what, Action<StateBehaviour> hook)
    {
        if (Current is null) return;
        CallAll(Current, what, hook);
        if (_hasEnded) Leave();
    }

    private void CallAll(GraphState state, string what, Action<StateBehaviour> hook)
    {
        _calling = true;
        state.Call(what, hook);
        _calling = false;
    }
}
