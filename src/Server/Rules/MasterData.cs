using MasterConverter;
using Tarnel.Master;

namespace Tarnel.Server.Rules;

/// <summary>The master tables, each opened when a rule first asks for it. Used by one operation at a time.</summary>
public sealed class MasterData(TableReader tables)
{
    private readonly Dictionary<Type, object> _open = [];

    public T Table<T>() where T : class, IMasterContainer<T>, new()
    {
        if (!_open.TryGetValue(typeof(T), out var table))
        {
            _open[typeof(T)] = table = tables.ReadAsync<T>().GetAwaiter().GetResult();
        }
        return (T)table;
    }

    public long Define(string name, long missing = 0) =>
        Table<MasterDefineValueContainer>().DefineNameIndexer.TryGetValue(name, out var row) ? row.Value : missing;
}
