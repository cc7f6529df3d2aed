namespace Tarnel.Engine.Graphs;

/// <summary>A state of a running graph with its behaviours, in order.</summary>
public sealed class GraphState
{
    private readonly StateBehaviour[] _behaviours;

    internal GraphState(string name, StateBehaviour[] behaviours)
    {
        Name = name;
        _behaviours = behaviours;
    }

    public string Name { get; }
    public IReadOnlyList<StateBehaviour> Behaviours => _behaviours;
    internal bool IsAwake { get; set; }

    internal void Enable(bool enabled)
    {
        foreach (var behaviour in _behaviours) behaviour.Enabled = enabled;
    }

    /// <summary>Calls a hook of every behaviour; one that fails is reported and keeps no other from its call.</summary>
    internal void Call(string what, Action<StateBehaviour> hook)
    {
        foreach (var behaviour in _behaviours)
        {
            try
            {
                hook(behaviour);
            }
            catch (Exception e)
            {
                behaviour.World.Report(behaviour, $"{what} of the state {Name}", e);
            }
        }
    }
}
