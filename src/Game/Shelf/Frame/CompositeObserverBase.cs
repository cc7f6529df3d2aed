/*
 * Joins child loads into a single observer. Children are added, each with its own callback in a
 * shared counter, then started; the counter ends in Complete, while a child's error ends in Fail.
 * Unload drops the subscriptions but keeps the children, so a Reset has to come before the next
 * start.
 */
using System.Collections;

namespace Tarnel;

/// <summary>Several loads as one: complete when all are, failed with the first that fails.</summary>
public abstract class CompositeObserverBase : ILoadObserver
{
    private readonly List<ILoadObserver> _list = [];
    /// <summary>
    /// Keeps the text of a failure, which the children may lose when Fail unloads them.
    /// </summary>
    private readonly List<string?> _localErrors = [];
    private readonly MultiActionCallBack _callback = new();
    /// <summary>
    /// Undoes all subscriptions at once; each part captures its own child and callback, so exactly
    /// the delegates that were added are removed.
    /// </summary>
    private Action? _unsubscribe;
    /// <summary>
    /// Lets only the first failure through until Reset.
    /// </summary>
    private bool _isRisedError;

    public event Action? complete;
    public event Action? onError;

    public bool isLoaded { get; private set; }

    public string? error
    {
        get
        {
            var errors =
                _localErrors.Concat(_list.Select(child => child.error).Where(error => error is not null)).ToList();
            return errors.Count == 0 ? null : string.Join('|', errors);
        }
    }

    protected IReadOnlyList<ILoadObserver> Observers => _list;

    /// <summary>Makes it ready to be started again, with the same children.</summary>
    public void Reset()
    {
        // The children come first, because Register passes over one that still counts as loaded.
        foreach (var child in _list) child.Reset();
        ClearCallbacks();
        _isRisedError = false;
        _localErrors.Clear();
        foreach (var child in _list) Register(child);
    }

    public virtual void Unload()
    {
        foreach (var child in _list) child.Unload();
        ClearCallbacks();
    }

    public void Dispose()
    {
        Unload();
        GC.SuppressFinalize(this);
    }

    protected void AddObserver(ILoadObserver? child)
    {
        if (child is null) return;
        _list.Add(child);
        Register(child);
    }

    protected void StartObserver() => _callback.Start(Complete);

    protected void ClearObserver()
    {
        _callback.Clear();
        foreach (var child in _list) child.onError -= Fail;
        _list.Clear();
    }

    private void Register(ILoadObserver child)
    {
        if (child.isLoaded)
        {
            // Such a child isn't waited for, but it stays in the list, so its error still counts
            // and it is unloaded with the others.
            Log.Warning($"すでにロード済みのObserverが入りました{child.GetType()}");
            return;
        }
        var done = _callback.Add();
        child.complete += done;
        child.onError += Fail;
        _unsubscribe += () =>
        {
            child.complete -= done;
            child.onError -= Fail;
        };
    }

    private void Complete()
    {
        if (isLoaded) return;
        isLoaded = true;
        complete?.Invoke();
    }

    private void Fail()
    {
        if (_isRisedError) return;
        _isRisedError = true;
        // Must come before Unload, while the children still have their errors.
        _localErrors.Add(error);
        Unload();
        // Decided before the handlers run, as they may unsubscribe. Without a listener the failure
        // is thrown, but only after complete has been raised.
        var failure = onError is null ? new InvalidOperationException("[CompositeLoadObserver]" + error) : null;
        onError?.Invoke();
        // Unload has cleared isLoaded, so complete is raised after a failure too; its listeners
        // have to look at error to tell the two apart.
        Complete();
        if (failure is not null) throw failure;
    }

    private void ClearCallbacks()
    {
        _unsubscribe?.Invoke();
        _unsubscribe = null;
        isLoaded = false;
        _callback.Clear();
    }
}

/// <summary>A group of loads that its owner puts together.</summary>
public sealed class CompositeLoadObserver : CompositeObserverBase, IEnumerable<ILoadObserver>
{
    public void Add(ILoadObserver? loader) => AddObserver(loader);
    public void Start() => StartObserver();

    public IEnumerator<ILoadObserver> GetEnumerator() => Observers.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
