namespace Tarnel.Repositories;

// Every change loads first and is then made in one go. It answers the live models, or null when the load is refused.
// Null in place of rows, which is how answers leave an array out, changes nothing and raises no event.
public abstract partial class Repository<TKey, TPayload, TData, TModel>
{
    private ModelsBefore<TKey, TModel>.Change _lastChange = new();

    public virtual Task<IReadOnlyDictionary<TKey, TModel>?> UpdateDataAsync(TData? updatedData) =>
        UpdateDataAsync(updatedData is null ? null : [updatedData]);

    /// <summary>Inserts or replaces the models of the rows.</summary>
    public virtual Task<IReadOnlyDictionary<TKey, TModel>?> UpdateDataAsync(IEnumerable<TData>? updatedData) =>
        UpdateFromAsync(updatedData, Build);

    /// <summary>Afterwards the models of these rows are all there is.</summary>
    public Task<IReadOnlyDictionary<TKey, TModel>?> UpdateDataWithWipeAsync(IEnumerable<TData>? updatedData) =>
        WithModelsOfAsync(updatedData, Build, UpdateModelWithWipeAsync);

    public Task<IReadOnlyDictionary<TKey, TModel>?> RemoveDataAsync(TData removedData) =>
        RemoveDataAsync([removedData]);

    public Task<IReadOnlyDictionary<TKey, TModel>?> RemoveDataAsync(IEnumerable<TData>? removedData) =>
        WithModelsOfAsync(removedData, Build, RemoveModelAsync);

    public Task<IReadOnlyDictionary<TKey, TModel>?> UpdateModelAsync(TModel updatedModel) =>
        UpdateModelAsync([updatedModel]);

    public virtual Task<IReadOnlyDictionary<TKey, TModel>?> UpdateModelAsync(IEnumerable<TModel> updatedModels) =>
        ChangeAsync(removed: [], stored: updatedModels);

    /// <summary>Removes every model that is equal to none of the given ones, then stores those.</summary>
    public async Task<IReadOnlyDictionary<TKey, TModel>?> UpdateModelWithWipeAsync(IEnumerable<TModel> updatedModels)
    {
        if (!await LoadAsync()) return null;
        var stored = updatedModels.ToList();
        return await ChangeAsync(removed: _models.Values.Except(stored), stored);
    }

    public Task<IReadOnlyDictionary<TKey, TModel>?> RemoveModelAsync(TModel removedModel) =>
        RemoveModelAsync([removedModel]);

    /// <summary>Removes what is held under the keys of these models.</summary>
    public virtual Task<IReadOnlyDictionary<TKey, TModel>?> RemoveModelAsync(IEnumerable<TModel> removedModels) =>
        ChangeAsync(removed: removedModels, stored: []);

    /// <summary>For another repository's join, which has this one loaded: models of rows that aren't held.</summary>
    public TModel[] CreateForeign(IEnumerable<TData> rows) => [.. BuildAll(rows, Build)];

    /// <summary>For updates that make their models in another way than the load, as from the model before.</summary>
    protected Task<IReadOnlyDictionary<TKey, TModel>?> UpdateFromAsync<TRow>(
        IEnumerable<TRow>? rows, Func<TRow, TModel?> build) => WithModelsOfAsync(rows, build, UpdateModelAsync);

    /// <summary>The models of rows that aren't the player's: one entry a row, null where it can't be joined.</summary>
    protected async Task<TModel?[]> CreateEachAsync(IEnumerable<TData> rows)
    {
        var isLoaded = await LoadAsync();
        return [.. rows.Select(row => isLoaded ? BuildAll([row], Build).FirstOrDefault() : default)];
    }

    /// <summary>Removes at once, and without events.</summary>
    protected void Forget(IEnumerable<TKey> keys)
    {
        foreach (var key in keys.ToArray())
        {
            if (!_models.Remove(key, out var before)) continue;
            _lastChange = _lastChange.Then(key, wasHeld: true, before);
            _journal?.Note(this, RepositoryEvent.Removed, key, before, default(TModel));
        }
    }

    private async Task<IReadOnlyDictionary<TKey, TModel>?> WithModelsOfAsync<TRow>(
        IEnumerable<TRow>? rows,
        Func<TRow, TModel?> build,
        Func<IEnumerable<TModel>, Task<IReadOnlyDictionary<TKey, TModel>?>> change)
    {
        if (!await LoadAsync() || !Initialized) return null;
        return rows is null ? _models : await change(BuildAll(rows, build));
    }

    private async Task<IReadOnlyDictionary<TKey, TModel>?> ChangeAsync(
        IEnumerable<TModel> removed, IEnumerable<TModel> stored)
    {
        if (!await LoadAsync() || !Initialized) return null;

        // Copied first: callers pass queries over the very models that change.
        var (gone, fresh) = (removed.ToArray(), stored.ToArray());
        var (models, start) = (_models, _lastChange);
        foreach (var model in gone) Put(models, KeyOf(model), default, isRemoval: true);
        foreach (var model in fresh) Put(models, KeyOf(model), model, isRemoval: false);
        if (models != _models) return null;

        OnModelsUpdate?.Invoke(new ModelsBefore<TKey, TModel>(models, start), models);
        return models;
    }

    private void Put(Dictionary<TKey, TModel> models, TKey key, TModel? model, bool isRemoval)
    {
        // A subscriber has reset the repository in the middle of the change.
        if (models != _models) return;

        var wasHeld = models.TryGetValue(key, out var before);
        if (isRemoval) models.Remove(key);
        else models[key] = model!;
        _lastChange = _lastChange.Then(key, wasHeld, before);

        var what = isRemoval ? RepositoryEvent.Removed : wasHeld ? RepositoryEvent.Replaced : RepositoryEvent.Added;
        _journal?.Note(this, what, key, before, model);
        OnModelUpdate?.Invoke(before, model);
    }
}
