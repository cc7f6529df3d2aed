using Tarnel.Engine.Injection;

namespace Tarnel.Engine.Graphs;

/// <summary>What a graph is made from, any number of times: its states, the first one first.</summary>
/// <param name="define">Adds the states when the first graph is made.</param>
public sealed class GraphTemplate(string name, Action<GraphTemplate>? define = null)
{
    private readonly List<(string Name, Func<StateBehaviour>[] Behaviours)> _states = [];

    public string Name => name;

    /// <summary>Adds a state with what makes its behaviours.</summary>
    public GraphTemplate State(string state, params Func<StateBehaviour>[] behaviours)
    {
        _states.Add((state, behaviours));
        return this;
    }

    /// <summary>Makes a graph on an object of its own. It begins with the next update, so that its maker can still
    /// reach its behaviours before.</summary>
    /// <param name="container">Fills all behaviours, those of later states too.</param>
    public StateGraph Create(Container? container = null, SceneObject? parent = null)
    {
        Define();
        var sceneObject = new SceneObject($"{name}(Clone)", parent) { ActiveSelf = false };
        var graph = sceneObject.Add<StateGraph>();
        foreach (var (state, makers) in _states)
        {
            StateBehaviour[] behaviours = [.. makers.Select(make => make())];
            foreach (var behaviour in behaviours)
            {
                behaviour.Enabled = false;
                sceneObject.Add(behaviour);
            }
            graph.Add(new GraphState(state, behaviours));
        }
        container?.InjectTree(sceneObject);
        sceneObject.ActiveSelf = true;
        return graph;
    }

    public override string ToString() => name;

    private void Define()
    {
        if (_states.Count > 0) return;
        try
        {
            define?.Invoke(this);
        }
        catch
        {
            // Half a graph would pass for a whole one at the next attempt.
            _states.Clear();
            throw;
        }
        if (_states.Count == 0) throw new InvalidOperationException($"The graph {name} has no states");
    }
}
