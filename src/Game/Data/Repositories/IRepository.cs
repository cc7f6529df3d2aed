namespace Tarnel.Repositories;

/// <summary>Forgets what belongs to the run: all that is bound as this is reset on the way to the title.</summary>
public interface IReset
{
    void Reset();
}

/// <summary>A repository of anything, as the lists that screens load hold it.</summary>
public interface IRepository : IReset
{
    bool Initialized { get; }

    /// <summary>Loads once between resets. False: there was nothing to load, or a reset came in between.</summary>
    Task<bool> LoadAsync();
}

public interface IReadOnlyRepository<TKey, TModel> : IRepository
{
    /// <summary>
    /// What is held now, without loading. Changes show in it; a load or a reset puts another in its place.
    /// </summary>
    IReadOnlyDictionary<TKey, TModel> Models { get; }

    /// <summary>Before and after, once for a load and once for each change.</summary>
    event Action<IReadOnlyDictionary<TKey, TModel>, IReadOnlyDictionary<TKey, TModel>>? OnModelsUpdate;

    /// <summary>
    /// Before and after, for each model of a change: none before is an insertion, none after a removal.
    /// </summary>
    event Action<TModel?, TModel?>? OnModelUpdate;

    /// <summary>Null when the load answers false.</summary>
    Task<IReadOnlyDictionary<TKey, TModel>?> GetOrLoadAsync();

    void DisposeEvents();
}

public interface IRepository<TKey, TModel> : IReadOnlyRepository<TKey, TModel>
{
    Task<IReadOnlyDictionary<TKey, TModel>?> UpdateModelAsync(IEnumerable<TModel> updatedModels);
    Task<IReadOnlyDictionary<TKey, TModel>?> RemoveModelAsync(IEnumerable<TModel> removedModels);
}
