namespace Tarnel.Engine.Ways;

/// <summary>A point at the edge of a floor; the normal is level and points onto the floor.</summary>
public readonly record struct FloorHit(Vector3 Position, Vector3 Normal, float Distance);
