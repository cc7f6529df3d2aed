namespace Tarnel.Engine;

/// <summary>A straight line from a point onwards; its direction is one long.</summary>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public Vector3 At(float distance) => Origin + Direction * distance;
}
