namespace Tarnel;

/// <summary>
/// Base of every screen and every step of a flow. Its modules load first; then, once a visit, <see cref="RunAsync"/>
/// does its own work. Where that fails, the player is told and led back to the title.
/// </summary>
public abstract class VkoStateBehaviour : StateBehaviour
{
    // Replaced as a whole: modules may come and go while it is walked.
    private IStateModule[] _modules = [];
    private readonly List<IStateModule> _loading = [];
    private readonly List<IStateModule> _removedAtEnd = [];
    private readonly List<IDisposable> _disposables = [];
    private CancellationTokenSource? _visit;
    private bool _hasBegun;
    private bool _isRunning;
    private bool _hasLoaded;

    [Inject] protected readonly Container container = null!;

    /// <summary>Cancelled between visits.</summary>
    protected internal CancellationToken token => _visit?.Token ?? new CancellationToken(canceled: true);

    /// <summary>Whether it does what the player has asked for.</summary>
    protected internal bool IsActing { get; private set; }

    /// <summary>Whether it has opened another graph, such as a dialog, that is still there.</summary>
    protected bool HasOpened => _removedAtEnd.Exists(static module => module is SubStateModule);

    /// <summary>What it is made of; asked for once.</summary>
    protected virtual IStateModule[] Modules => [];

    /// <summary>What must be loaded before its work begins.</summary>
    protected virtual IRepository[] Needs => [];

    /// <summary>Whether its work begins with it, however long its modules load.</summary>
    protected virtual bool BeginsAtOnce => false;

    protected UIFade uiFade => field ??= container.Resolve<UIFade>();

    public bool isBusy => Array.Exists(_modules, static module => module.isBusy);

    /// <summary>Adds a module, for good; one that is added after the loading goes when the state ends.</summary>
    public void AddModule(IStateModule module)
    {
        module.container = container?.CreateChild();
        module.container?.Inject(module);
        module.Init(this);
        _modules = [.. _modules, module];
        _loading.Add(module);
        _disposables.Add(module);
        if (_hasLoaded) _removedAtEnd.Add(module);
        if (_isRunning) module.OnStateBegin();
    }

    public void RemoveModule(IStateModule module)
    {
        module.OnStateEnd();
        _modules = [.. _modules.Where(m => m != module)];
        _loading.Remove(module);
        _removedAtEnd.Remove(module);
        _disposables.Remove(module);
    }

    /// <summary>Has something disposed at every end of the state.</summary>
    public void AddDisposableList(IDisposable disposable) => _disposables.Add(disposable);

    /// <summary>Opens another graph with a module and bindings of its own, which go when that graph exits.</summary>
    public SubStateModule Open(GraphTemplate graph, Action<Container>? bind = null)
    {
        var module = new SubStateModule { subStateTemplate = graph };
        module.AddExitEntity(StateExit.DefaultName);
        module.RemoveModuleOnExit(true);
        AddModule(module);
        bind?.Invoke(module.container!);
        return module;
    }

    /// <summary>The same for a graph whose states want one record.</summary>
    public SubStateModule OpenWith<T>(GraphTemplate graph, T record) where T : class =>
        Open(graph, own => own.BindInstance(record));

    /// <summary>
    /// Gives a record to the states that this one links to: those of its own graph have it from now on, and so have the
    /// graphs that are opened after this.
    /// </summary>
    public void HandOn<T>(T record) where T : class
    {
        container.RebindInstance(record);
        foreach (var state in Graph.Object.Components.OfType<VkoStateBehaviour>())
        {
            Container.Refill(state, record);
            foreach (var module in state._modules) Container.Refill(module, record);
        }
    }

    /// <summary>For a module that can't load, and stays busy. It has told the player.</summary>
    public void FailLoad(Exception error)
    {
        DefaultLogger.LogWarning($"{this} could not load: {error.Message}");
        OnLoadFailed(error);
    }

    /// <summary>Begins when all modules have loaded.</summary>
    protected virtual Task RunAsync(CancellationToken visit) => Task.CompletedTask;

    /// <summary>Runs further work of this visit.</summary>
    protected internal void Guard(Func<CancellationToken, Task> work) => GuardAsync(work, token).Forget(GetType().Name);

    /// <summary>
    /// Runs what the player asked for; meanwhile further requests are dropped. One that fails has told him why, and just
    /// ends the work.
    /// </summary>
    protected internal void Act(Func<CancellationToken, Task> work)
    {
        if (!IsActing && !token.IsCancellationRequested) ActAsync(work, token).Forget(GetType().Name);
    }

    protected void GoToTitle() => World.Messages.Publish(new OutGameTransition(UIIndex.Title));

    protected virtual void OnLoadComplete() => Guard(RunAsync);

    /// <summary>
    /// Comes in place of <see cref="OnLoadComplete"/>. The error's dialog leads on from here; that of a call which was
    /// refused leads nowhere.
    /// </summary>
    protected virtual void OnLoadFailed(Exception error)
    {
        if (error is OperationCanceledException) GiveUpAsync(token).Forget(GetType().Name);
        else _visit?.Cancel();
    }

    protected override void OnStateBegin()
    {
        _visit = new CancellationTokenSource();
        if (!_hasBegun) AddOwnModules();
        _loading.Clear();
        _loading.AddRange(_modules);
        foreach (var module in _modules) module.OnStateBegin();
        _isRunning = true;
        _hasLoaded = BeginsAtOnce;
        if (BeginsAtOnce) OnLoadComplete();
    }

    protected override void OnStateUpdate()
    {
        if (_loading.Count > 0 && !isBusy)
        {
            var loaded = _loading.ToArray();
            _loading.Clear();
            foreach (var module in loaded) module.OnLoadComplete();
        }
        if (!_hasLoaded && !isBusy)
        {
            _hasLoaded = true;
            OnLoadComplete();
        }
        foreach (var module in _modules) module.Update();
    }

    protected override void OnStateLateUpdate()
    {
        foreach (var module in _modules) module.OnStateLateUpdate();
    }

    protected override void OnStateEnd()
    {
        _visit?.Cancel();
        _visit?.Dispose();
        _visit = null;
        _isRunning = IsActing = false;
        // One that fails keeps no other from letting go of what it holds.
        foreach (var module in _modules) World.Guard(module, "End", module.OnStateEnd);
        foreach (var disposable in _disposables.ToArray()) World.Guard(disposable, "Disposal", disposable.Dispose);
        foreach (var module in _removedAtEnd.ToArray()) World.Guard(module, "Removal", () => RemoveModule(module));
    }

    private void AddOwnModules()
    {
        _hasBegun = true;
        foreach (var module in Modules) AddModule(module);
        if (Needs is [_, ..] needs) AddModule(new LoadRepositoryModule(needs));
    }

    private async Task ActAsync(Func<CancellationToken, Task> work, CancellationToken visit)
    {
        IsActing = true;
        try
        {
            await work(visit);
        }
        finally
        {
            if (!visit.IsCancellationRequested) IsActing = false;
        }
    }

    /// <summary>After a call that was given up. The player may still be reading why, and leaves when done.</summary>
    protected async Task GiveUpAsync(CancellationToken visit)
    {
        await Wait.Until(() => !ErrorManager.Instance.IsBusy, visit);
        GoToTitle();
    }

    private async Task GuardAsync(Func<CancellationToken, Task> work, CancellationToken visit)
    {
        try
        {
            await work(visit);
        }
        catch (OperationCanceledException) when (!visit.IsCancellationRequested && !World.IsClosing)
        {
            await GiveUpAsync(visit);
        }
        catch (Exception e) when (!visit.IsCancellationRequested && !World.IsClosing)
        {
            // Under this code a failed load, which has reported itself, gets no second dialog.
            ErrorManager.Instance.HandleClientError(ClientError.AssetLoader, e);
        }
    }
}
