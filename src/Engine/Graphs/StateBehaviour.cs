namespace Tarnel.Engine.Graphs;

/// <summary>
/// What a state does. All behaviours of a graph are components of its object; they are enabled only while their state
/// is the current one.
/// </summary>
public abstract class StateBehaviour : Component
{
    public StateGraph Graph { get; internal set; } = null!;

    /// <summary>Moves the graph on, see <see cref="StateGraph.Follow"/>.</summary>
    public void Follow(StateLink? link) => Graph.Follow(link);

    /// <summary>Called before the first begin, once.</summary>
    protected internal virtual void OnStateAwake() { }
    protected internal virtual void OnStateBegin() { }

    /// <summary>Called once a frame while the state is the current one.</summary>
    protected internal virtual void OnStateUpdate() { }
    protected internal virtual void OnStateLateUpdate() { }
    protected internal virtual void OnStateEnd() { }
}
