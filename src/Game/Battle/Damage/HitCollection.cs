using System.Runtime.InteropServices;

namespace Tarnel.Battle;

/// <summary>
/// The hits of one frame by attack or by victim, in the order of their arrival, with one hit for each damage row.
/// Its lists are reused.
/// </summary>
public sealed class HitCollection<TKey> where TKey : class
{
    private readonly List<(TKey Key, List<Damage> Damages)> _entries = [];
    private readonly Stack<List<Damage>> _spare = [];

    public int Count => _entries.Count;

    public (TKey Key, List<Damage> Damages) this[int index] => _entries[index];

    public List<(TKey Key, List<Damage> Damages)>.Enumerator GetEnumerator() => _entries.GetEnumerator();

    public bool Has(TKey key, long masterDamageId)
    {
        foreach (var damage in CollectionsMarshal.AsSpan(Find(key)))
        {
            if (damage.MasterDamageId == masterDamageId) return true;
        }
        return false;
    }

    public void Add(TKey key, Damage damage)
    {
        if (Has(key, damage.MasterDamageId)) return;
        if (Find(key) is not { } damages) _entries.Add((key, damages = _spare.TryPop(out var used) ? used : []));
        damages.Add(damage);
    }

    public void Clear()
    {
        foreach (var (_, damages) in _entries)
        {
            damages.Clear();
            _spare.Push(damages);
        }
        _entries.Clear();
    }

    private List<Damage>? Find(TKey key)
    {
        foreach (var entry in _entries)
        {
            if (entry.Key == key) return entry.Damages;
        }
        return null;
    }
}
