using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Tarnel.Repositories;

/// <summary>
/// The models as they were before a change. Few subscribers look, so nothing is copied until one does: then the
/// changes made since are taken back in a copy of the live models.
/// </summary>
internal sealed class ModelsBefore<TKey, TModel>(Dictionary<TKey, TModel> live, ModelsBefore<TKey, TModel>.Change start)
    : IReadOnlyDictionary<TKey, TModel>
    where TKey : notnull
{
    private Dictionary<TKey, TModel> Copy => field ??= TakeBack();

    public int Count => Copy.Count;
    public IEnumerable<TKey> Keys => Copy.Keys;
    public IEnumerable<TModel> Values => Copy.Values;
    public TModel this[TKey key] => Copy[key];

    public bool ContainsKey(TKey key) => Copy.ContainsKey(key);
    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TModel value) => Copy.TryGetValue(key, out value);
    public IEnumerator<KeyValuePair<TKey, TModel>> GetEnumerator() => Copy.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    private Dictionary<TKey, TModel> TakeBack()
    {
        var copy = new Dictionary<TKey, TModel>(live);
        var restored = new HashSet<TKey>();
        for (var change = start.Next; change is not null; change = change.Next)
        {
            if (!restored.Add(change.Key)) continue;
            if (change.WasHeld) copy[change.Key] = change.Before!;
            else copy.Remove(change.Key);
        }
        return copy;
    }

    /// <summary>
    /// What one key held. Changes point forward only, so those that nobody looks back on are collected.
    /// </summary>
    internal sealed class Change
    {
        public TKey Key { get; private init; } = default!;
        public bool WasHeld { get; private init; }
        public TModel? Before { get; private init; }
        public Change? Next { get; private set; }

        public Change Then(TKey key, bool wasHeld, TModel? before) =>
            Next = new Change { Key = key, WasHeld = wasHeld, Before = before };
    }
}
