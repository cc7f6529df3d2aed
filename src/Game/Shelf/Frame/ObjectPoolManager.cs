/*
 * Keeps a list of slots for each template and reuses the copies in them. GetSceneObject takes the
 * first inactive copy; a user gives one back by making it inactive, without a call to the pool.
 * InitPooling fills the slots beforehand, otherwise they fill one by one on request. A slot may be
 * null or hold a destroyed copy, so code that reads slots must allow for both.
 */
namespace Tarnel;

/// <summary>Copies of templates that are used again. A copy is free as soon as its user switches it off.</summary>
public sealed class ObjectPoolManager
{
    public const int DefaultInstanceNum = 15;

    private readonly Dictionary<Template, List<SceneObject?>> _pools = [];

    /// <summary>Adds slots to the template's pool, and fills all that are empty with free copies.</summary>
    public void InitPooling(Template template, int maxNum, Transform? parent = null)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(maxNum);
        if (!_pools.TryGetValue(template, out var slots)) _pools[template] = slots = [];
        // Adds to what is there: 10 slots and then a call with 5 make 15.
        slots.AddRange(new SceneObject?[maxNum]);
        for (var i = 0; i < slots.Count; i++)
        {
            if (slots[i].Exists()) continue;
            var copy = slots[i] = template.Create();
            copy.SetParent(parent?.Object, keepWorldPlace: true);
            copy.ActiveSelf = false;
        }
    }

    /// <summary>A free copy, placed and switched on; where there is none, a new one or nothing.</summary>
    public SceneObject? GetSceneObject(Template template, bool isCreatable, Vector3 position, Quaternion rotation)
    {
        ArgumentNullException.ThrowIfNull(template);
        if (!_pools.TryGetValue(template, out var slots))
        {
            // Makes empty slots only; the copies come on demand.
            _pools[template] = slots = [.. new SceneObject?[DefaultInstanceNum]];
        }
        var empty = -1;
        for (var i = 0; i < slots.Count; i++)
        {
            if (slots[i] is not { IsDestroyed: false } copy)
            {
                // The last empty slot seen is kept for a new copy, in case no free one turns up.
                empty = i;
            }
            else if (!copy.IsActive)
            {
                // Placed before it is switched on, so that it doesn't start at its old place.
                Place(copy, position, rotation);
                copy.ActiveSelf = true;
                return copy;
            }
        }
        if (!isCreatable) return null;

        var made = Create(template, position, rotation);
        // The list grows only when no slot is empty: with 15 copies in use, the next becomes the
        // 16th.
        if (empty < 0) slots.Add(made);
        else slots[empty] = made;
        return made;
    }

    public bool Contains(Template? template) => template is not null && _pools.ContainsKey(template);

    public void DestroyPoolingObj(Template? template)
    {
        if (template is null || !_pools.Remove(template, out var slots)) return;
        foreach (var copy in slots) copy?.Destroy();
    }

    public void DestroyAll()
    {
        // Loops over a copy of the keys, because each call removes its key from the map.
        foreach (var template in _pools.Keys.ToArray()) DestroyPoolingObj(template);
    }

    private static SceneObject Create(Template template, Vector3 position, Quaternion rotation) =>
        template.Create(prepare: copy => Place(copy, position, rotation));

    private static void Place(SceneObject copy, Vector3 position, Quaternion rotation) =>
        (copy.Transform.Position, copy.Transform.Rotation) = (position, rotation);
}
