/*
 * Passes the life of a state on to a list of modules, in the order they were added. Beginning,
 * updates, the single report of loading and the end each go through the whole list. A second list
 * holds what is disposed at the end: the modules themselves and whatever AddDisposableList was
 * given.
 */
namespace Tarnel;

/// <summary>Several modules as one.</summary>
public class CompositeStateModule : StateModule
{
    private readonly List<IStateModule> _modules = [];
    private readonly List<IDisposable> _disposables = [];
    private bool _isRunning;
    private bool _hasLoaded;

    public override bool isBusy => _modules.Exists(module => module.isBusy);

    public void AddModule(IStateModule module)
    {
        module.container = container?.CreateChild();
        // Injection comes before Init, so a module can use its dependencies there.
        module.container?.Inject(module);
        module.Init(parent);
        _modules.Add(module);
        _disposables.Add(module);
        // A module that arrives after the state began would otherwise miss its beginning.
        if (_isRunning) module.OnStateBegin();
    }

    public void RemoveModule(IStateModule module)
    {
        module.OnStateEnd();
        _modules.Remove(module);
        // Off both lists, the module is neither ended again nor disposed when the state ends.
        _disposables.Remove(module);
    }

    /// <summary>Has something disposed whenever the module ends.</summary>
    public void AddDisposableList(IDisposable disposable) => _disposables.Add(disposable);

    public override void OnStateBegin()
    {
        foreach (var module in _modules) module.OnStateBegin();
        _isRunning = true;
        _hasLoaded = false;
    }

    public override void Update()
    {
        // Without modules nothing is busy, so loading counts as complete at the first update. The
        // modules hear of it before their own update in that frame.
        if (!isBusy) OnLoadComplete();
        foreach (var module in _modules) module.Update();
    }

    /// <summary>Comes from its own update or from the state's, whichever is first.</summary>
    public override void OnLoadComplete()
    {
        if (_hasLoaded) return;
        _hasLoaded = true;
        foreach (var module in _modules) module.OnLoadComplete();
    }

    public override void OnStateLateUpdate()
    {
        foreach (var module in _modules) module.OnStateLateUpdate();
    }

    public override void OnStateEnd()
    {
        _isRunning = false;
        foreach (var module in _modules) parent.World.Guard(module, "End", module.OnStateEnd);
        // Disposal waits until all modules have had their end, since one may still use there what
        // another holds.
        foreach (var disposable in _disposables) parent.World.Guard(disposable, "Disposal", disposable.Dispose);
    }
}
