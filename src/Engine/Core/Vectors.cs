namespace Tarnel.Engine;

/// <summary>What the runtime's vectors lack.</summary>
public static class Vectors
{
    private const float Tiny = 1e-10f;

    /// <summary>Of length 1; a vector without a direction stays zero, where the runtime's would be no number.</summary>
    public static Vector3 Normalized(this Vector3 vector) =>
        vector.LengthSquared() > Tiny ? Vector3.Normalize(vector) : Vector3.Zero;

    /// <inheritdoc cref="Normalized(Vector3)"/>
    public static Vector2 Normalized(this Vector2 vector) =>
        vector.LengthSquared() > Tiny ? Vector2.Normalize(vector) : Vector2.Zero;

    /// <summary>Its place on the ground: x and z.</summary>
    public static Vector2 Flat(this Vector3 point) => new(point.X, point.Z);

    /// <summary>The point at a height above this place on the ground.</summary>
    public static Vector3 AtHeight(this Vector2 place, float y = 0) => new(place.X, y, place.Y);

    /// <summary>The rotation whose z points this way and whose y is as near to up as can be.</summary>
    public static Quaternion ToRotation(this Vector3 forward) => Quaternion.CreateFromYawPitchRoll(
        MathF.Atan2(forward.X, forward.Z), MathF.Atan2(-forward.Y, forward.Flat().Length()), 0);
}
