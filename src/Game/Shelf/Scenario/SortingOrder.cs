/*
 * Turns an object's place into a whole number for drawing, by the chosen mode, then adds
 * orderOffset and clamps the sum. The components that sort models call UpdateSortingOrder in each
 * update and write the result, or numbers counted from it, to the models.
 */
namespace Tarnel;

/// <summary>How the order in which something see-through is drawn follows from its place.</summary>
public sealed class SortingOrder
{
    public enum SortingMode { MainCamera, PositionZ, ReverseZ, PositionY, ReverseY, OriginDistance, Manual }

    /// <summary>Orders to a metre: what is nearer or lower lies on top.</summary>
    public const float PositionToOrder = -100, PositionToOrderY = -1000;

    private const float Highest = short.MaxValue;

    [Field] public SortingMode sortingMode { get; set; }
    [Field] public SceneObject? sortingOrigin { get; set; }
    [Field] public float orderOffset { get; set; }

    /// <summary>Whether heights don't count.</summary>
    [Field] public bool billboard { get; set; }

    /// <summary>
    /// Keeps within 32767 on both sides and cuts off fractions, so places less than a centimetre
    /// apart can share an order at 100 to the metre.
    /// </summary>
    public static int ClampSortingOrder(float sortingOrder) => (int)Math.Clamp(sortingOrder, -Highest, Highest);

    public int UpdateSortingOrder(SceneObject target)
    {
        var at = target.Transform.Position;
        float? order = sortingMode switch
        {
            SortingMode.MainCamera =>
                target.World.Cameras.Main is { } main ? ComputeCameraSortingOrder(main, at) : null,
            SortingMode.PositionZ => at.Z * PositionToOrder,
            SortingMode.ReverseZ => -at.Z * PositionToOrder,
            SortingMode.PositionY => at.Y * PositionToOrderY,
            SortingMode.ReverseY => -at.Y * PositionToOrderY,
            SortingMode.OriginDistance =>
                sortingOrigin is null ? null : From(sortingOrigin, at).Length() * PositionToOrder,
            _ => 0,
        };
        // A missing camera or origin makes the whole sum null and so gives 0, without the offset.
        // Manual gives the offset alone.
        return ClampSortingOrder(order + orderOffset ?? 0);
    }

    /// <summary>
    /// Falls with one over the depth, which leaves finer steps close to the camera. With near 1 and
    /// far 100, a depth of 2 gives 16548 and a depth of 10 gives 3309; behind the camera it is
    /// negative.
    /// </summary>
    private float ComputeCameraSortingOrder(Camera camera, Vector3 at) => camera.Far * camera.Near * Highest
        / ((camera.Far - camera.Near) * Vector3.Dot(From(camera.Object, at), camera.Transform.Forward));

    /// <summary>
    /// For a billboard the height difference is multiplied by 0.
    /// </summary>
    private Vector3 From(SceneObject origin, Vector3 at) =>
        (at - origin.Transform.Position) * new Vector3(1, billboard ? 0 : 1, 1);
}
