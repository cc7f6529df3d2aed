namespace Tarnel.Engine.Figures;

/// <summary>
/// Has what is below it once more on the other side of x. Write the right side: a node "ArmR" gets a twin "ArmL", which
/// moves by itself.
/// </summary>
public sealed class Mirror : Component
{
    /// <summary>"ArmL" for "ArmR" and the other way round; any other name stays.</summary>
    public static string OtherSide(string name) => name switch
    {
        [.. var stem, 'R'] => stem + "L",
        [.. var stem, 'L'] => stem + "R",
        _ => name,
    };

    internal static void UnfoldBelow(SceneObject part)
    {
        foreach (var child in part.Children) UnfoldBelow(child);
        if (part.Get<Mirror>() is not { } mirror) return;
        foreach (var child in part.Children.ToArray())
        {
            var twin = child.Copy(part);
            Reflect(twin);
            Keep(child, twin: false);
            Keep(twin, twin: true);
        }
        part.Remove(mirror);
    }

    /// <summary>
    /// Nodes keep a scale above 0, so that the same curves move them and what they hold isn't mirrored.
    /// </summary>
    private static void Reflect(SceneObject part)
    {
        var place = part.Transform;
        place.LocalPosition *= new Vector3(-1, 1, 1);
        place.LocalRotation = (place.LocalRotation.AsVector4() * new Vector4(1, -1, -1, 1)).AsQuaternion();
        part.Name = OtherSide(part.Name);
        if (!HasNodes(part))
        {
            place.LocalScale *= new Vector3(-1, 1, 1);
            return;
        }
        foreach (var solid in part.Components.OfType<Solid>()) solid.IsMirrored = !solid.IsMirrored;
        foreach (var child in part.Children) Reflect(child);
    }

    private static bool HasNodes(SceneObject part) =>
        part.Get<Model>() is null && (Baker.IsNamed(part) || part.Children.Any(HasNodes));

    private static void Keep(SceneObject part, bool twin)
    {
        if (part.Get<OneSide>() is { } side && side.Mirrored != twin) part.DestroyNow();
        foreach (var child in part.Children.ToArray()) Keep(child, twin);
    }
}

/// <summary>Below a <see cref="Mirror"/>: is only on the side where it is written, or only on the other one.</summary>
public sealed class OneSide : Component
{
    [Field] public bool Mirrored { get; set; }
}
