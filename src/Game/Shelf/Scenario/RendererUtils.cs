/*
 * Stateless helpers that look up components in a scene and set draw layers on objects.
 */
namespace Tarnel;

public static class RendererUtils
{
    /// <summary>
    /// Goes through the roots in order and stops at the first component whose object is active;
    /// null if there is none.
    /// </summary>
    public static T? SearchComponentInScene<T>(Scene scene) where T : Component =>
        scene.Roots.SelectMany(root => root.GetBelow<T>()).FirstOrDefault(found => found.Object.IsActive);

    /// <summary>
    /// One entry that isn't null is enough to get the same array back, gaps included.
    /// </summary>
    public static T?[] ShrinkEmptyArray<T>(T?[] array) where T : class =>
        Array.TrueForAll(array, e => e is null) ? [] : array;

    public static void SetDrawLayerInHierarchy(SceneObject target, int layer) => target.SetLayerRecursively(layer);

    /// <summary>False where there is no parent, or that has no layer of its own.</summary>
    public static bool SetInheritanceParentLayer(SceneObject target, bool inHierarchy)
    {
        if (target.Parent is not { Layer: not Layers.Default and var layer }) return false;
        if (inHierarchy) SetDrawLayerInHierarchy(target, layer);
        else target.Layer = layer;
        return true;
    }
}
