using System.Xml.Linq;

namespace Tarnel.Engine.Documents;

/// <summary>What elements say about the object itself: its name, whether it is switched on, and its place.</summary>
internal static class ObjectAttributes
{
    private static readonly ValueReader Values = new();

    /// <summary>
    /// In the order in which they are applied, for the later ones start from what the earlier ones set.
    /// </summary>
    private static readonly (string Name, Action<SceneObject, DataNode> Apply)[] All =
    [
        ("name", static (o, v) => o.Name = Values.Read<string>(v)),
        ("tag", static (o, v) => o.Tag = Values.Read<string>(v)),
        ("layer", static (o, v) => o.Layer = LayerMask.ReadLayer(v)),
        ("active", static (o, v) => o.ActiveSelf = Values.Read<bool>(v)),
        ("anchor", static (o, v) => Anchors.Apply(RectOf(o, v), v)),
        ("pivot", static (o, v) => RectOf(o, v).Pivot = Values.Read<Vector2>(v)),
        ("size", static (o, v) => RectOf(o, v).SizeDelta = Values.Read<Vector2>(v)),
        ("width", static (o, v) => RectOf(o, v).SizeDelta = RectOf(o, v).SizeDelta with { X = Values.Read<float>(v) }),
        ("height", static (o, v) => RectOf(o, v).SizeDelta = RectOf(o, v).SizeDelta with { Y = Values.Read<float>(v) }),
        ("margin", static (o, v) => Anchors.ApplyMargin(RectOf(o, v), v)),
        ("at", Move),
        ("rotation", static (o, v) => o.Transform.LocalRotation = Values.Read<Quaternion>(v)),
        ("scale", static (o, v) => o.Transform.LocalScale = ReadScale(v)),
    ];

    public static IEnumerable<string> Names => All.Select(attribute => attribute.Name);

    public static bool Has(string name) => Array.Exists(All, attribute => attribute.Name == name);

    public static void Apply(
        SceneObject to, IReadOnlyDictionary<string, DataNode> values, Action<DocumentException> fail)
    {
        if (to.Transform is RectTransform rect && (values.ContainsKey("margin") || values.ContainsKey("at")))
            rect.AnchoredPosition = default;
        foreach (var (name, apply) in All)
        {
            if (!values.TryGetValue(name, out var value)) continue;
            try
            {
                apply(to, value);
            }
            catch (DocumentException e)
            {
                fail(e);
            }
        }
    }

    /// <summary>
    /// Applies the measures that a document gave its root, before an element that is made from it anchors it anew:
    /// along an axis that is stretched then, they don't count.
    /// </summary>
    public static void TakeMeasures(SceneObject to, Dictionary<string, DataNode> values, Action<DocumentException> fail)
    {
        var measures = values.Where(value => value.Key is "size" or "width" or "height").ToDictionary();
        foreach (var name in measures.Keys) values.Remove(name);
        Apply(to, measures, fail);
    }

    /// <summary>A size takes the place of the width and height that came from a look or another document.</summary>
    public static void DropSides(Dictionary<string, DataNode> values, XElement unlessOf)
    {
        foreach (var side in (string[])["width", "height"])
        {
            if (unlessOf.Attribute(side) is null) values.Remove(side);
        }
    }

    private static RectTransform RectOf(SceneObject sceneObject, DataNode value) =>
        sceneObject.Transform as RectTransform ?? throw value.Error("an object in space has no rectangle");

    /// <summary>In the user interface a distance from the anchor, to the right and up, on top of the margin.</summary>
    private static void Move(SceneObject sceneObject, DataNode value)
    {
        if (sceneObject.Transform is not RectTransform rect)
        {
            sceneObject.Transform.LocalPosition = Values.Read<Vector3>(value);
            return;
        }
        rect.AnchoredPosition += Values.Read<Vector2>(value);
    }

    private static Vector3 ReadScale(DataNode value) =>
        value.Text.Split(' ') is [_, _] ? new Vector3(Values.Read<Vector2>(value), 1) : Values.Read<Vector3>(value);
}
