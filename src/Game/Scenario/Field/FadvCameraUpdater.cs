namespace Tarnel.Fadv;

/// <summary>
/// Keeps the whole width of a field's picture in a window narrower than 16 by 9. It widens only what is shown: the
/// size that scripts and clips ask for stays theirs.
/// </summary>
public sealed class FadvCameraUpdater : CameraStage
{
    private const float DesignedAspect = 16f / 9, FitSize = 2.5f;

    /// <summary>Without perspective: always shows five metres from top to bottom.</summary>
    [Field] public bool fitOnly { get; set; }

    public override CameraStep Step => CameraStep.Lens;

    public override void Apply(ref CameraView view, in CameraMoment moment)
    {
        var factor = Math.Max(1, DesignedAspect / moment.Output.Aspect);
        view.OrthographicSize = (fitOnly ? FitSize : view.OrthographicSize) * factor;
        view.FieldOfView =
            2 * float.RadiansToDegrees(MathF.Atan(MathF.Tan(float.DegreesToRadians(view.FieldOfView) / 2) * factor));
    }
}
