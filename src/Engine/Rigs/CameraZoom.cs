/*
 * Narrows both sizes of a view by one factor, before the later stages place the camera by them.
 */
namespace Tarnel.Engine.Rigs;

/// <summary>Shows things larger by a factor, within limits; 0 leaves the lens alone.</summary>
public class CameraZoom : CameraStage
{
    [Field] public float Zoom { get; set; } = 1;
    [Field] public float ZoomMin { get; set; } = 0.5f;
    [Field] public float ZoomMax { get; set; } = 3;

    public override CameraStep Step => CameraStep.Lens;

    public override void Apply(ref CameraView view, in CameraMoment moment)
    {
        if (Math.Abs(Zoom) < 1e-6f) return;
        // The limited value is kept in the field; a negative zoom becomes ZoomMin.
        Zoom = Zoom < ZoomMin ? ZoomMin : Math.Min(Zoom, ZoomMax);
        Magnify(ref view, Zoom);
    }

    protected static void Magnify(ref CameraView view, float factor)
    {
        view.OrthographicSize /= factor;
        // Picture height follows the tangent of half the angle, so 60 degrees at factor 2 becomes
        // about 32.2, not 30.
        var slope = MathF.Tan(float.DegreesToRadians(view.FieldOfView / 2));
        view.FieldOfView = 2 * float.RadiansToDegrees(MathF.Atan(slope / factor));
    }
}
