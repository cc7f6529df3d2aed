using MasterConverter;
using Tarnel.Engine.Injection;

namespace Tarnel.Master;

/// <summary>
/// Tables that are opened together and then read without waiting: one for each property of the class.
/// </summary>
public abstract class TableGroup(Container container)
{
    private Dictionary<Type, IMasterContainer> _tables = [];

    public bool IsReady { get; private set; }

    private IEnumerable<Type> TableTypes => GetType().GetProperties()
        .Select(property => property.PropertyType)
        .Where(typeof(IMasterContainer).IsAssignableFrom);

    /// <summary>Opens every table; those that are open already cost nothing.</summary>
    public async Task Load()
    {
        if (IsReady) return;
        var types = TableTypes.ToArray();
        var tables = await Task.WhenAll(types.Select(type => Loader(type).LoadAnyAsync()));
        _tables = types.Zip(tables).ToDictionary(pair => pair.First, pair => pair.Second);
        IsReady = true;
    }

    /// <summary>The next Load asks for the tables again; until then those that were loaded stay readable.</summary>
    public void UnLoad() => IsReady = false;

    /// <summary>As <see cref="UnLoad"/>, and their files are read anew: there may be newer ones by then.</summary>
    public void UnloadTables()
    {
        UnLoad();
        foreach (var type in TableTypes) Loader(type).Unload();
    }

    /// <summary>Where it is given, nothing needs to be loaded ahead.</summary>
    private protected TableReader? OnDemand { get; init; }

    public T Table<T>() where T : class, IMasterContainer<T>, new()
    {
        if (_tables.TryGetValue(typeof(T), out var table)) return (T)table;
        if (OnDemand is null) throw new InvalidOperationException($"{typeof(T).Name} is not loaded: await Load first");
        return (T)(_tables[typeof(T)] = OnDemand.ReadAsync<T>().GetAwaiter().GetResult());
    }

    private IMasterAssetLoader Loader(Type type) =>
        (IMasterAssetLoader)container.Resolve(typeof(MasterAssetLoader<>).MakeGenericType(type));
}
