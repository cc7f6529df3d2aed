namespace Tarnel.Engine.Ways;

/// <summary>A straight piece of a floor's border; the floor lies to its left.</summary>
internal readonly record struct FloorEdge(Vector2 From, Vector2 To)
{
    public float Length { get; } = Vector2.Distance(From, To);
    public Vector2 Along { get; } = (To - From).Normalized();
    public Vector2 Normal => new(-Along.Y, Along.X);

    /// <summary>How far a point lies before it; below 0 behind it.</summary>
    public float Height(Vector2 point) => Vector2.Dot(point - From, Normal);

    /// <summary>How far from its beginning a point lies, measured along it.</summary>
    public float Reach(Vector2 point) => Vector2.Dot(point - From, Along);

    public Vector2 At(float reach) => From + Along * reach;

    public Vector2 Nearest(Vector2 point) => At(Math.Clamp(Reach(point), 0, Length));
}
