namespace Tarnel.Repositories;

/// <summary>
/// Models by key, loaded once between resets: a request yields a payload, the payload rows, each row a model.
/// Most derive from one of the kinds in RepositoryKinds.cs.
/// </summary>
public abstract partial class Repository<TKey, TPayload, TData, TModel> : IRepository<TKey, TModel>, IDisposable
    where TKey : notnull
    where TPayload : class
{
    [Inject] private readonly Masters _masters = null!;
    [Inject] private readonly ReleaseRepository _releases = null!;
    [Inject] private readonly RepositoryJournal? _journal = null;

    private Dictionary<TKey, TModel> _models = [];
    private Task<TPayload?>? _request;
    private Task<bool>? _load;

    /// <summary>Counts the resets: what was begun before one must leave nothing behind after it.</summary>
    private int _resets;

    public event Action<IReadOnlyDictionary<TKey, TModel>, IReadOnlyDictionary<TKey, TModel>>? OnModelsUpdate;
    public event Action<TModel?, TModel?>? OnModelUpdate;

    public bool Initialized { get; private set; }
    public IReadOnlyDictionary<TKey, TModel> Models => _models;

    /// <summary>Every master table; open by the time rows are asked for.</summary>
    protected Masters Masters => _masters;

    /// <summary>Loaded by the time rows are asked for.</summary>
    protected ReleaseRepository Releases => _releases;

    /// <summary>Other repositories that rows and models are made from: they are loaded first.</summary>
    protected virtual IEnumerable<IRepository> Needs => [];

    public Task<bool> LoadAsync()
    {
        if (Initialized) return Task.FromResult(true);
        if (_load is { IsCompleted: false }) return _load;

        // Known before the work begins: a subscriber that asks for the load joins it.
        var end = new TaskCompletionSource<bool>();
        _load = end.Task;
        RunLoadAsync(end).Forget();
        return end.Task;
    }

    public async Task<IReadOnlyDictionary<TKey, TModel>?> GetOrLoadAsync() => await LoadAsync() ? _models : null;

    /// <summary>A step that loads when it is started, and is done whether the load answers true or false.</summary>
    [Spare] public SynchronizingObject LoadAsSynchronizingObject() => new(async step =>
    {
        try
        {
            await LoadAsync();
            step.Complete();
        }
        catch (Exception e)
        {
            step.Fail(e);
        }
    });

    /// <summary>Forgets models and payload. Subscribers stay and hear nothing of it.</summary>
    public virtual void Reset()
    {
        if (Initialized) _journal?.Note(this, RepositoryEvent.Reset);
        _resets++;
        _request = null;
        _load = null;
        _models = [];
        _lastChange = new();
        Initialized = false;
    }

    public void DisposeEvents()
    {
        OnModelUpdate = null;
        OnModelsUpdate = null;
    }

    public virtual void Dispose()
    {
        Reset();
        DisposeEvents();
    }

    /// <summary>Called once between resets; its answer, or its failure, serves every load until then.</summary>
    protected abstract Task<TPayload?> RequestAsync();

    /// <summary>Null refuses the load.</summary>
    protected abstract IEnumerable<TData>? Rows(TPayload payload);

    /// <summary>
    /// Joins a row. None, or a <see cref="MissingRowException"/> (which is logged), leaves the row out.
    /// </summary>
    protected abstract TModel? Build(TData row);

    protected abstract TKey KeyOf(TModel model);

    /// <summary>Opens what rows and models are made from. False refuses the load.</summary>
    protected virtual async Task<bool> PrepareAsync()
    {
        await _masters.Load();
        var loaded = await Task.WhenAll(Needs.Prepend(_releases).Select(other => other.LoadAsync()));
        return !loaded.Contains(false);
    }

    /// <summary>The preparation of those few that serve before the other tables are there.</summary>
    protected static async Task<bool> OpenAsync(params IMasterAssetLoader[] tables)
    {
        await Task.WhenAll(tables.Select(table => table.LoadAnyAsync()));
        return true;
    }

    /// <summary>The models of the rows that can be joined, in their order. Nothing is stored.</summary>
    protected List<TModel> BuildAll<TRow>(IEnumerable<TRow> rows, Func<TRow, TModel?> build)
    {
        var models = new List<TModel>(rows.TryGetNonEnumeratedCount(out var count) ? count : 0);
        foreach (var row in rows)
        {
            try
            {
                if (row is not null && build(row) is { } model) models.Add(model);
            }
            catch (MissingRowException missing)
            {
                DefaultLogger.LogError($"[{GetType().Name}] {missing.Message}");
            }
        }
        return models;
    }

    private async Task RunLoadAsync(TaskCompletionSource<bool> end)
    {
        var load = LoadOnceAsync();
        await load.Settled();
        end.SetFromTask(load);
    }

    private async Task<bool> LoadOnceAsync()
    {
        var resets = _resets;
        var payload = await (_request ??= RequestAsync());
        if (resets != _resets) return false;
        if (payload is null) return Refuse("Payload is null");

        var isPrepared = await PrepareAsync();
        if (resets != _resets) return false;
        if (!isPrepared || Rows(payload) is not { } rows) return Refuse("data is null");

        _models = BuildAll(rows, Build).ToDictionary(KeyOf);
        _journal?.Note(this, RepositoryEvent.Loaded, _models.Count);
        OnModelsUpdate?.Invoke(new Dictionary<TKey, TModel>(), _models);
        return resets == _resets && (Initialized = true);
    }

    private bool Refuse(string reason)
    {
        Reset();
        DefaultLogger.LogError($"[{GetType().Name}] {reason}");
        return false;
    }
}
