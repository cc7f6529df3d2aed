using Tarnel.Engine.Graphics;

namespace Tarnel.Engine.Rigs;

/// <summary>The order in which the stages of a virtual camera work on its view.</summary>
public enum CameraStep
{
    Lens,
    /// <summary>
    /// What this step and the aim make of place and rotation is kept on the camera's object; later changes are not.
    /// </summary>
    Body,
    Limits,
    Shake,
}

/// <summary>What a stage knows of the present frame.</summary>
/// <param name="IsCut">Whether nothing came before, so that there is nothing to move smoothly from.</param>
public readonly record struct CameraMoment(VirtualCamera Owner, Camera Output, float Delta, bool IsCut);

/// <summary>Changes the view of the virtual camera on its object, once a frame while it is enabled.</summary>
public abstract class CameraStage : Component
{
    public abstract CameraStep Step { get; }

    public abstract void Apply(ref CameraView view, in CameraMoment moment);
}
