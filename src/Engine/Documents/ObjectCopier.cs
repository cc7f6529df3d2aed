/*
 * Copying runs in two passes inside the callback of Layouts.Build. CopyObject first makes the
 * objects and their components and notes each original with its copy; CopyFields then fills the
 * marked fields through CopyValue, which looks references up among those notes. Since the whole
 * tree exists by then, a field can refer to a part further down.
 */
using System.Collections;

namespace Tarnel.Engine.Documents;

/// <summary>
/// Copies a tree of objects: places, components and their marked fields. References among its own parts lead to the
/// copied parts, those to the outside stay.
/// </summary>
internal sealed class ObjectCopier
{
    /// <summary>
    /// Keyed by identity, so that two originals that count as equal still get a copy each. It also
    /// holds records, so two fields with the same record end up with the same copy.
    /// </summary>
    private readonly Dictionary<object, object> _copies = new(ReferenceEqualityComparer.Instance);
    private readonly List<(Component From, Component To)> _components = [];

    /// <summary>The copy is switched off, so that nothing in it has been created yet.</summary>
    public static SceneObject Copy(SceneObject original, SceneObject? parent)
    {
        var copier = new ObjectCopier();
        SceneObject copy = null!;
        original.World.Layouts.Build(() =>
        {
            copy = copier.CopyObject(original, parent, isRoot: true);
            foreach (var (from, to) in copier._components) copier.CopyFields(from, to);
        });
        return copy;
    }

    private SceneObject CopyObject(SceneObject from, SceneObject? parent, bool isRoot)
    {
        var to = from.Transform is RectTransform
            ? SceneObject.CreateRect(from.Name, parent)
            : new SceneObject(from.Name, parent);
        // Only the root is switched off; a child keeps its own flag, ready for when the root is
        // switched on.
        to.ActiveSelf = !isRoot && from.ActiveSelf;
        (to.Tag, to.Layer) = (from.Tag, from.Layer);
        if (from.HasOwnClock) to.Clock = from.Clock;
        to.Transform.CopyFrom(from.Transform);
        _copies.Add(from, to);
        foreach (var component in from.Components)
        {
            var copy = to.Add((Component)Activator.CreateInstance(component.GetType())!);
            _copies.Add(component, copy);
            _components.Add((component, copy));
        }
        foreach (var child in from.Children) CopyObject(child, to, isRoot: false);
        return to;
    }

    private void CopyFields(object from, object to)
    {
        foreach (var field in MarkedField.Of(from.GetType())) field.Set(to, CopyValue(field.Get(from)));
    }

    private object? CopyValue(object? value)
    {
        if (value is null or string or ValueType) return value;
        if (_copies.TryGetValue(value, out var copy)) return copy;
        // The order matters: a Transform isn't noted itself but found through its object, and an
        // array is an IList too but has to be made at its full length. A SceneObject or Component
        // that gets this far lies outside the tree.
        return value switch
        {
            Transform place =>
                _copies.TryGetValue(place.Object, out var moved) ? ((SceneObject)moved).Transform : place,
            Array items => CopyItems(items, Array.CreateInstance(items.GetType().GetElementType()!, items.Length)),
            IList items when items.GetType().IsGenericType =>
                CopyItems(items, (IList)Activator.CreateInstance(items.GetType())!),
            SceneObject or Component => value,
            _ => CopyRecord(value),
        };
    }

    private IList CopyItems(IList from, IList to)
    {
        for (var i = 0; i < from.Count; i++)
        {
            if (to.IsFixedSize) to[i] = CopyValue(from[i]);
            else to.Add(CopyValue(from[i]));
        }
        return to;
    }

    /// <summary>What has marked fields is data of its owner; anything else, such as a picture, is shared.</summary>
    private object CopyRecord(object from)
    {
        if (MarkedField.Of(from.GetType()).Length == 0) return from;
        var to = Activator.CreateInstance(from.GetType())!;
        // Noted before its fields are copied, so that a record that leads back to itself finds its
        // copy instead of recursing without end.
        _copies.Add(from, to);
        CopyFields(from, to);
        return to;
    }
}
