using Tarnel.Engine.Graphics;

namespace Tarnel.Engine.Rigs;

/// <summary>
/// A way to look at the scene. It draws nothing: a <see cref="CameraBrain"/> gives a real camera the view of the one
/// with the highest priority. That view is its object's place, changed by the stages on that object.
/// </summary>
public sealed class VirtualCamera : Component
{
    private long _frame = -1;
    private bool _isCut = true;

    /// <summary>Of equal ones, that which was switched on last wins.</summary>
    [Field] public int Priority { get; set; } = 10;

    [Field] public float FieldOfView { get; set; } = 40;
    [Field] public float OrthographicSize { get; set; } = 5;

    /// <summary>What a framing keeps in the picture.</summary>
    [Field] public Transform? Follow { get; set; }

    /// <summary>What it turns to; without, it keeps its rotation.</summary>
    [Field] public Transform? LookAt { get; set; }

    /// <summary>As it was last worked out.</summary>
    public CameraView View { get; private set; }

    /// <summary>
    /// Has it jump to where it belongs in the next frame, as after its target was put somewhere else.
    /// </summary>
    public void Cut() => _isCut = true;

    /// <summary>Works its view out, once a frame however many ask.</summary>
    internal CameraView Advance(Camera output, float delta)
    {
        if (_frame == World.Frame || IsDestroyed) return View;
        _frame = World.Frame;
        var moment = new CameraMoment(this, output, delta, _isCut);
        var view = new CameraView(Transform.Position, Transform.Rotation, FieldOfView, OrthographicSize);
        Run(CameraStep.Lens, ref view, moment);
        Run(CameraStep.Body, ref view, moment);
        if (LookAt is { Object.IsDestroyed: false } aim && aim.Position != view.Position)
        {
            view.Rotation = (aim.Position - view.Position).ToRotation();
        }
        Keep(view.Position, view.Rotation);
        Run(CameraStep.Limits, ref view, moment);
        Run(CameraStep.Shake, ref view, moment);
        _isCut = false;
        return View = view;
    }

    protected override void OnEnable()
    {
        _isCut = true;
        World.Only<RigSet>().Cameras.Add(this);
    }

    protected override void OnDisable() => World.Only<RigSet>().Cameras.Remove(this);

    // Only what has changed: under a turned parent, writing back what was read would make it creep.
    private void Keep(Vector3 position, Quaternion rotation)
    {
        if (position != Transform.Position) Transform.Position = position;
        if (rotation != Transform.Rotation) Transform.Rotation = rotation;
    }

    private void Run(CameraStep step, ref CameraView view, in CameraMoment moment)
    {
        var components = Object.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is CameraStage { Enabled: true } stage && stage.Step == step)
            {
                stage.Apply(ref view, moment);
            }
        }
    }
}
