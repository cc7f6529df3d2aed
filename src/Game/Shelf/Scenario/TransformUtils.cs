/*
 * Resets a transform's local values, or copies them from one transform to another.
 */
namespace Tarnel;

public static class TransformUtils
{
    public static void Init(Transform transform) =>
        (transform.LocalPosition, transform.LocalRotation, transform.LocalScale) =
        (Vector3.Zero, Quaternion.Identity, Vector3.One);

    public static void Copy(Transform source, Transform output, bool inheritanceParent)
    {
        // The parent comes first, so that the local values written next count from it.
        if (inheritanceParent) output.Object.SetParent(source.Object.Parent);
        (output.LocalPosition, output.LocalRotation, output.LocalScale) =
            (source.LocalPosition, source.LocalRotation, source.LocalScale);
    }
}
