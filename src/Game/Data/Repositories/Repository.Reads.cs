namespace Tarnel.Repositories;

// The awaited reads load first and answer none when that is refused; the others fail until the load has ended.
public abstract partial class Repository<TKey, TPayload, TData, TModel>
{
    private Dictionary<TKey, TModel> Loaded =>
        Initialized ? _models : throw new InvalidOperationException($"[{GetType().Name}] Not initialized");

    public TModel? GetSync(TKey key) => Loaded.GetValueOrDefault(key);
    public TModel? GetSync(Func<TModel, bool> predicate) => Loaded.Values.FirstOrDefault(predicate);
    public IReadOnlyCollection<TModel> GetsSync() => Loaded.Values;
    public IEnumerable<TModel> GetsSync(Func<TModel, bool> predicate) => Loaded.Values.Where(predicate);

    /// <summary>For the join of another repository's row, which is left out when there is no such model.</summary>
    public TModel Require(TKey key) =>
        Loaded.TryGetValue(key, out var model) ? model : throw new MissingRowException(typeof(TModel).Name, key);

    /// <summary>A key without a model is reported to the player as an error.</summary>
    public async Task<TModel?> Get(TKey key)
    {
        if (await GetOrLoadAsync() is not { } models) return default;
        if (models.TryGetValue(key, out var model)) return model;
        var handle = new ErrorHandle { DebugMessage = $"{typeof(TModel).FullName} の Key: {key} がみつかりませんでした" };
        ErrorManager.Instance.HandleClientError(ClientError.NotFoundModel, handle);
        return default;
    }

    public async Task<TModel?> Get(Func<TModel, bool> predicate) =>
        await Gets() is { } models ? models.FirstOrDefault(predicate) : default;

    public async Task<IEnumerable<TModel>?> Gets() => (await GetOrLoadAsync())?.Values;
    public async Task<IEnumerable<TModel>?> Gets(Func<TModel, bool> predicate) => (await Gets())?.Where(predicate);
}
