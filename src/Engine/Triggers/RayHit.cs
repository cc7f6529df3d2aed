namespace Tarnel.Engine.Triggers;

/// <summary>Where a ray comes to a collider.</summary>
public readonly record struct RayHit(Collider Collider, Vector3 Point, Vector3 Normal, float Distance);
