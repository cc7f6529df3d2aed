namespace Tarnel.Engine;

/// <summary>
/// A piece of behaviour on a scene object. Created once, when its object first becomes active; then enabled and
/// disabled with it; started before its first update.
/// </summary>
public abstract class Component
{
    private bool _enabled = true;
    private bool _created;
    private bool _running;
    private List<Routine>? _routines;

    public SceneObject Object { get; private set; } = null!;
    public World World => Object.World;
    public Transform Transform => Object.Transform;
    public bool IsDestroyed { get; private set; }

    /// <summary>Its own switch. It runs only where its object is active too.</summary>
    [Field]
    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value) return;
            _enabled = value;
            if (Object is null) return;
            Object.Transform.ComponentChanged(this);
            Refresh();
        }
    }

    /// <summary>Whether it is enabled on an active object.</summary>
    public bool IsRunning => _running;

    internal bool HasStarted { get; private set; }
    internal long Id { get; private set; }

    public T? Get<T>() where T : class => Object.Get<T>();

    /// <summary>Starts a routine, which runs at once up to its first wait.</summary>
    public Routine StartRoutine(IEnumerator<Yield> steps)
    {
        var routine = new Routine(this, steps);
        if (!_running)
        {
            Log.Warning($"{this} is not active and can't run a routine");
            routine.End();
            return routine;
        }
        (_routines ??= []).RemoveAll(static r => r.HasEnded);
        _routines.Add(routine);
        routine.Advance();
        if (!routine.IsIdle) World.Objects.Add(routine);
        return routine;
    }

    public void StopRoutines()
    {
        if (_routines is null) return;
        foreach (var routine in _routines.ToArray()) routine.End();
        _routines.Clear();
    }

    /// <summary>Removes it at the end of the frame.</summary>
    public void Destroy() => World.Objects.DestroyLater(this);

    public override string ToString() => $"{Object?.Path}:{GetType().Name}";

    protected virtual void OnCreate() { }
    protected virtual void OnEnable() { }
    protected virtual void OnStart() { }
    protected virtual void OnDisable() { }
    protected virtual void OnDestroy() { }

    internal void Attach(SceneObject to, long id)
    {
        Object = to;
        Id = id;
    }

    /// <summary>Brings its state in line with its switch and its object's.</summary>
    internal void Refresh()
    {
        if (IsDestroyed) return;
        if (Object.IsActive && !_created)
        {
            _created = true;
            World.Objects.Add(this);
            Call("Creation", static self => self.OnCreate());
        }
        var running = _enabled && Object.IsActive && !IsDestroyed;
        if (running == _running) return;
        _running = running;
        if (running)
        {
            Call("Enabling", static self => self.OnEnable());
        }
        else
        {
            StopRoutines();
            Call("Disabling", static self => self.OnDisable());
        }
    }

    internal void Start()
    {
        HasStarted = true;
        Call("Start", static self => self.OnStart());
    }

    internal void DestroyNow()
    {
        if (IsDestroyed) return;
        _enabled = false;
        Refresh();
        // Being disabled, it may have destroyed itself.
        if (IsDestroyed) return;
        IsDestroyed = true;
        if (_created) Call("Destruction", static self => self.OnDestroy());
        World.ForgetReports(this);
    }

    private void Call(string what, Action<Component> hook)
    {
        try
        {
            hook(this);
        }
        catch (Exception e)
        {
            World.Report(this, what, e);
        }
    }
}
