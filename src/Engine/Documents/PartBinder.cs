/*
 * Bind fills open fields in two rounds and then looks for misspelt names. Components with
 * INeedsParts come first, because BindNeeded may add a missing component to an object of the right
 * name; the others follow and take only what is there by then. Both rounds search breadth-first
 * below the component and record in shared sets what was found, owned or left empty, which steers
 * later searches and CheckSpelling at the end.
 */
using System.Xml.Linq;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Documents;

/// <summary>Gives each field for a part that its document doesn't set the nearest object of the field's name.</summary>
/// <param name="sources">The elements that each object was made from, the outermost last.</param>
internal sealed class PartBinder(
    IReadOnlyDictionary<SceneObject, List<XElement>> sources, IReadOnlySet<(Component, MarkedField)> written,
    Action<DocumentException> fail)
{
    /// <summary>
    /// An owned object is closed to further fields that own, but fields that don't may still take
    /// it. Found objects are left out of the spelling check.
    /// </summary>
    private readonly HashSet<SceneObject> _owned = [], _found = [];
    private readonly List<(Component Owner, MarkedField Field)> _missing = [];

    public void Bind(SceneObject root)
    {
        // From the inside out, so that what belongs to an inner component is known to those around it.
        foreach (var owner in root.GetBelow<INeedsParts>().Reverse()) BindNeeded((Component)owner);
        foreach (var component in root.GetBelow<Component>().Where(c => c is not INeedsParts).Reverse())
        {
            foreach (var field in OpenFields(component))
            {
                var node = Candidates(component, field).FirstOrDefault(node => Has(node, field));
                if (node is not null) Set(component, field, node);
                else _missing.Add((component, field));
            }
        }
        CheckSpelling();
    }

    private void BindNeeded(Component owner)
    {
        // False sorts first, so fields for parts that need parts themselves lead. Those inner
        // components can then claim what they own before the owner's other fields search.
        foreach (var field in OpenFields(owner).OrderBy(field => !field.Type.IsAssignableTo(typeof(INeedsParts))))
        {
            // Objects from the owner's own documents win, then those that already have the part
            // over those that would get it added. The sort is stable, so among equals the nearest
            // stays first: a deeper object with the part beats a nearer one without it.
            var node = Candidates(owner, field).Where(node => Has(node, field) || CanAdd(field.Type))
                .OrderBy(node => !IsOfSameDocument(node, owner.Object)).ThenBy(node => !Has(node, field))
                .FirstOrDefault();
            if (node is null)
            {
                if (field.IsRequired) fail(Missing(owner, field));
                else _missing.Add((owner, field));
                // The fail callback may return, as it does when faults are collected, so the loop
                // has to go on by itself.
                continue;
            }
            // A component added here is bound at once, so that its own parts are settled before
            // the owner's next field is.
            if (!Has(node, field) && node.Add((Component)Activator.CreateInstance(field.Type)!) is INeedsParts inner)
            {
                BindNeeded((Component)inner);
            }
            Set(owner, field, node);
        }
        foreach (var field in MarkedField.Of(owner.GetType())) BindRow(owner, field);
    }

    /// <summary>An empty array of parts gets the children of the object of its name.</summary>
    private void BindRow(Component owner, MarkedField field)
    {
        if (field.Type.GetElementType() is not { } type || !PartReader.IsPart(type)) return;
        if (written.Contains((owner, field)) || Candidates(owner, field).FirstOrDefault() is not { } row) return;

        // Children without the part are skipped, so three children of which two have it give an
        // array of two, in their order. The array is made with the exact element type, as the
        // field wouldn't take an object[].
        var found = row.Children.Select(child => PartReader.FindOn(child, type)).OfType<object>().ToArray();
        var parts = Array.CreateInstance(type, found.Length);
        found.CopyTo(parts, 0);
        field.Set(owner, parts);
    }

    /// <summary>
    /// Null alone doesn't make a field open: one written with empty text also reads as null, and
    /// the document thereby keeps the search away from it.
    /// </summary>
    private IEnumerable<MarkedField> OpenFields(Component component) =>
        MarkedField.Of(component.GetType()).Where(field =>
        PartReader.IsPart(field.Type) && !written.Contains((component, field)) && field.Get(component) is null);

    private IEnumerable<SceneObject> Candidates(Component component, MarkedField field) =>
        Below(component).Where(node => node.Name == field.Name && !(field.Owns && _owned.Contains(node)));

    /// <summary>The nearest first.</summary>
    private static IEnumerable<SceneObject> Below(Component component)
    {
        // Starts with the children, so a component never finds its own object.
        var queue = new Queue<SceneObject>(component.Object.Children);
        while (queue.TryDequeue(out var at))
        {
            yield return at;
            foreach (var child in at.Children) queue.Enqueue(child);
        }
    }

    private void Set(Component component, MarkedField field, SceneObject node)
    {
        field.Set(component, PartReader.FindOn(node, field.Type));
        _found.Add(node);
        if (field.Owns) _owned.Add(node);
    }

    /// <summary>
    /// The last source is the element where the object itself stands. An owner placed in one
    /// document and made from another has sources in both, so parts written in either count as its
    /// own.
    /// </summary>
    private bool IsOfSameDocument(SceneObject node, SceneObject owner) =>
        sources[owner].Exists(element => element.Document == sources[node][^1].Document);

    private DocumentException Missing(Component owner, MarkedField field) => sources[owner.Object][^1].Error(
        $"{owner.GetType().Name} needs a {field.Type.Name} named \"{field.Name}\" below it");

    private void CheckSpelling()
    {
        // Unused names are gathered once, so that the walk below each owner runs only for fields
        // with a near miss somewhere.
        var names = sources.Keys.Where(node => !_found.Contains(node)).Select(node => node.Name).ToHashSet();
        foreach (var alike in _missing.GroupBy(missing => missing.Field.Name))
        {
            if (!names.Any(name => NearMiss.IsSlip(name, alike.Key))) continue;
            foreach (var (owner, field) in alike) FailIfMisspelt(owner, field);
        }
    }

    /// <summary>A part may be left out. But one that nothing has found, and that is all but called so, was meant.
    /// </summary>
    private void FailIfMisspelt(Component owner, MarkedField field)
    {
        foreach (var node in Below(owner))
        {
            // The object must also hold a part of the field's type; a similar name alone is no
            // fault.
            if (_found.Contains(node) || !NearMiss.IsSlip(node.Name, field.Name) || !Has(node, field)) continue;
            fail(sources[node][^1].Error(
                $"{owner.GetType().Name} has no part \"{node.Name}\"; did you mean \"{field.Name}\"?"));
            return;
        }
    }

    private static bool Has(SceneObject node, MarkedField field) => PartReader.FindOn(node, field.Type) is not null;

    // A graphic that nobody described would be a white box.
    private static bool CanAdd(Type type) =>
        type.IsAssignableTo(typeof(Component)) && !type.IsAbstract && !type.IsAssignableTo(typeof(Graphic));
}
