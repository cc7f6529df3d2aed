/*
 * Walks the tree of objects in both directions. Contains climbs from the target by its parents,
 * while the two child searches share Matching, which filters the names that SelfAndBelow brings
 * up. Names are compared exactly, with upper and lower case told apart.
 */
namespace Tarnel;

/// <summary>Searches up and down the tree of objects; each begins with the object itself.</summary>
public static class SceneObjectUtility
{
    public static T GetOrAddComponent<T>(this SceneObject sceneObject) where T : Component, new() =>
        sceneObject.GetOrAdd<T>();

    /// <summary>Whether the target is this one or lies below it.</summary>
    public static bool Contains(this Transform? transform, Transform? target)
    {
        // Climbing takes one step per level, whereas a search downwards could visit the whole
        // tree. A null target skips the loop and gives false.
        for (var at = target?.Object; at is not null; at = at.Parent)
        {
            if (at.Transform == transform) return true;
        }
        return false;
    }

    public static Transform? FindChildInChildren(this Transform transform, string childName, bool startWith = false) =>
        Matching(transform, childName, startWith).FirstOrDefault();

    public static Transform[] FindAllChildInChildren(
        this Transform transform, string childName, bool startWith = false) =>
        [.. Matching(transform, childName, startWith)];

    public static T? FindInParents<T>(this SceneObject? sceneObject) where T : class => sceneObject?.GetAbove<T>();

    public static T? FindInParents<T>(this Transform? transform) where T : class => transform?.Object.GetAbove<T>();

    private static IEnumerable<Transform> Matching(Transform top, string name, bool startWith) =>
        from part in SelfAndBelow(top.Object)
        where startWith ? part.Name.StartsWith(name, StringComparison.Ordinal) : part.Name == name
        select part.Transform;

    /// <summary>
    /// An object comes before its children, and a branch is finished before the next: A with
    /// children B and D, and C below B, gives A, B, C, D. It is lazy, so FindChildInChildren stops
    /// at its first match.
    /// </summary>
    private static IEnumerable<SceneObject> SelfAndBelow(SceneObject top) =>
        top.Children.SelectMany(SelfAndBelow).Prepend(top);
}

public static class ObjectReferenceCheckUtility
{
    public static string FullObjectPath(SceneObject sceneObject) => sceneObject.Path;
}
