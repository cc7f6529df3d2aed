namespace Tarnel;

/// <summary>A node of a tree of work: its own work begins when all its children have completed.</summary>
/// <param name="onChildrenCompleted">
/// Its own work, run once; it ends with <see cref="Complete"/> or <see cref="Fail"/>.
/// </param>
public sealed class SynchronizingObject(Action<SynchronizingObject> onChildrenCompleted)
{
    private readonly List<SynchronizingObject> _children = [];
    private readonly List<SynchronizingObject> _parents = [];
    private readonly TaskCompletionSource _end = new();
    private Action<SynchronizingObject>? _work = onChildrenCompleted;

    public bool running { get; private set; }

    /// <summary>Ends when the node completes, or with the first failure at or below it.</summary>
    public Task Completion => _end.Task;

    public void Add(params ReadOnlySpan<SynchronizingObject> children)
    {
        foreach (var child in children)
        {
            if (child.Completion.Exception is { } failure) Fail(failure.GetBaseException());
            if (child.Completion.IsCompleted || _children.Contains(child)) continue;
            _children.Add(child);
            child._parents.Add(this);
        }
    }

    public void Start()
    {
        running = !Completion.IsCompleted;
        if (_children.Count == 0) Work();
        foreach (var child in _children.ToArray()) child.Start();
    }

    public void Complete()
    {
        running = false;
        foreach (var parent in _parents)
        {
            if (parent._children.Remove(this) && parent._children.Count == 0) parent.Work();
        }
        _end.TrySetResult();
    }

    /// <summary>Ends it and all above it without their work.</summary>
    public void Fail(Exception error)
    {
        (running, _work) = (false, null);
        foreach (var parent in _parents) parent.Fail(error);
        _end.TrySetException(error);
    }

    private void Work()
    {
        var work = _work;
        _work = null;
        work?.Invoke(this);
    }
}
