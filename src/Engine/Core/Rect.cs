/*
 * Answers questions of position and overlap for rectangles whose Y grows upwards, treating the
 * lower and left edges as inside and the upper and right ones as outside.
 */
namespace Tarnel.Engine;

/// <summary>An upright rectangle by its lower left corner and its size.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public Vector2 Min => new(X, Y);
    public Vector2 Max => new(X + Width, Y + Height);
    public Vector2 Size => new(Width, Height);
    public Vector2 Center => new(X + Width / 2, Y + Height / 2);

    public static Rect FromCorners(Vector2 min, Vector2 max) => new(min.X, min.Y, max.X - min.X, max.Y - min.Y);

    public bool Contains(Vector2 point) =>
        point.X >= X && point.Y >= Y && point.X < X + Width && point.Y < Y + Height;

    /// <summary>
    /// Rectangles that only touch don't overlap: 0 to 10 and 10 to 20 share no point.
    /// </summary>
    public bool Overlaps(Rect other) =>
        X < other.X + other.Width && other.X < X + Width && Y < other.Y + other.Height && other.Y < Y + Height;

    public Rect Intersect(Rect other)
    {
        var min = Vector2.Max(Min, other.Min);
        // The upper corner is never let below the lower one, so rectangles apart give size 0, not
        // a negative one: 0 to 10 with 20 to 25 gives 20 to 20.
        return FromCorners(min, Vector2.Max(min, Vector2.Min(Max, other.Max)));
    }

    /// <summary>Smaller by these margins: left, bottom, right, top.</summary>
    public Rect Inset(Vector4 margins) =>
        new(X + margins.X, Y + margins.Y, Width - margins.X - margins.Z, Height - margins.Y - margins.W);
}
