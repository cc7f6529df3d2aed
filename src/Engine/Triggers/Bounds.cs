/*
 * Derives all else from two corners, and tests a point as a box of no size.
 */
namespace Tarnel.Engine.Triggers;

/// <summary>A box along the world's axes.</summary>
public readonly record struct Bounds(Vector3 Min, Vector3 Max)
{
    public Vector3 Center => (Min + Max) / 2;
    public Vector3 Size => Max - Min;

    /// <summary>Half its size.</summary>
    public Vector3 Extents => Size / 2;

    public bool Contains(Vector3 point) => Intersects(new Bounds(point, point));

    /// <summary>
    /// Inclusive on each axis, so boxes that share just a face intersect; a NaN in either gives
    /// false.
    /// </summary>
    public bool Intersects(in Bounds other) =>
        Min.Z <= other.Max.Z && other.Min.Z <= Max.Z && Min.X <= other.Max.X && other.Min.X <= Max.X
        && Min.Y <= other.Max.Y && other.Min.Y <= Max.Y;
}
