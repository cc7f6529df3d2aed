namespace Tarnel.Engine.Rigs;

/// <summary>
/// Where a camera stands and how much it sees; the real camera's kind decides which of the two sizes counts.
/// </summary>
public record struct CameraView(Vector3 Position, Quaternion Rotation, float FieldOfView, float OrthographicSize)
{
    public static CameraView Lerp(in CameraView from, in CameraView to, float t) => new(
        Vector3.Lerp(from.Position, to.Position, t), Quaternion.Slerp(from.Rotation, to.Rotation, t),
        float.Lerp(from.FieldOfView, to.FieldOfView, t), float.Lerp(from.OrthographicSize, to.OrthographicSize, t));
}
