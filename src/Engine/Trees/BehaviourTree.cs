namespace Tarnel.Engine.Trees;

/// <summary>
/// Runs a behaviour tree for its object, one step for each call: it never steps by itself. When its root has finished,
/// the next step begins anew.
/// </summary>
public sealed class BehaviourTree : Component
{
    private TreeReader? _made;
    private bool _isStepping;

    /// <summary>The tree as it was loaded, shared by all who run it.</summary>
    [Field]
    public TreeTemplate? Source
    {
        get;
        set
        {
            if (_isStepping)
            {
                throw new InvalidOperationException($"{this} can't take another tree in the middle of a step");
            }
            Stop();
            (field, _made) = (value, null);
        }
    }

    /// <summary>A paused tree keeps its place and lets steps pass.</summary>
    public bool IsPaused { get; set; }

    public TreeNode? Root => Made?.Root;

    /// <summary>Whether it was stopped from inside the present step: nothing more starts in it.</summary>
    internal bool IsStopping { get; private set; }

    /// <summary>Its own parts, made and woken when they are first needed.</summary>
    private TreeReader? Made
    {
        get
        {
            if (_made is not null || Source is null) return _made;
            _made = Source.Read(static fault => throw fault);
            foreach (var part in _made.Parts) part.Tree = this;
            foreach (var part in _made.Parts) World.Guard(this, $"Waking of {part}", part.OnAwake);
            return _made;
        }
    }

    /// <summary>Nothing where its document has no parameter of that name and type.</summary>
    public TreeParameter<T>? FindParameter<T>(string name) =>
        Made?.Parameters.GetValueOrDefault(name) as TreeParameter<T>;

    /// <summary>
    /// Goes on until an action runs on or the root finishes. A tree that is switched off or empty fails.
    /// </summary>
    public NodeStatus Step()
    {
        if (!IsRunning || _isStepping || Root is not { } root) return NodeStatus.Failed;
        if (IsPaused) return NodeStatus.Running;
        var result = NodeStatus.Failed;
        _isStepping = true;
        try
        {
            result = root.Tick();
        }
        catch (Exception e)
        {
            World.Report(this, "Step", e);
            IsStopping = true;
        }
        _isStepping = false;
        if (!IsStopping) return result;
        Stop();
        return result == NodeStatus.Running ? NodeStatus.Failed : result;
    }

    /// <summary>
    /// Aborts what runs; called from inside a step, at the end of that step. Parameters keep their values.
    /// </summary>
    public void Stop()
    {
        IsStopping = _isStepping;
        if (!_isStepping) _made?.Root?.Abort();
    }

    protected override void OnCreate() => _ = Made;
    protected override void OnDisable() => Stop();
}
