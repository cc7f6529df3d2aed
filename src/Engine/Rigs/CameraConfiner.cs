using Tarnel.Engine.Triggers;

namespace Tarnel.Engine.Rigs;

/// <summary>Keeps the point that a virtual camera looks from inside a volume, which need not be enabled.</summary>
public sealed class CameraConfiner : CameraStage
{
    [Field] public Collider? Volume { get; set; }

    public override CameraStep Step => CameraStep.Limits;

    public override void Apply(ref CameraView view, in CameraMoment moment)
    {
        if (Volume.Exists()) view.Position = Volume.ClosestPoint(view.Position);
    }
}
