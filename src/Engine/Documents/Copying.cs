namespace Tarnel.Engine;

public static class Copying
{
    /// <summary>
    /// Copies an object with all below it, at the same place relative to the new parent. References among its parts
    /// lead to the copied parts.
    /// </summary>
    /// <param name="active">Whether the copy is switched on; without it, as the original is.</param>
    /// <param name="prepare">Runs when all fields are set, before any component of the copy is created.</param>
    public static SceneObject Copy(
        this SceneObject original, SceneObject? parent = null, bool? active = null, Action<SceneObject>? prepare = null)
    {
        var copy = Documents.ObjectCopier.Copy(original, parent);
        prepare?.Invoke(copy);
        copy.ActiveSelf = active ?? original.ActiveSelf;
        return copy;
    }
}
