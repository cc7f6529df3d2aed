using Tarnel.Engine.Figures;

namespace Tarnel.Battle;

/// <summary>
/// Tells the way that clips take the figure beside it; where nobody listens, the figure itself goes it.
/// </summary>
public sealed class RootMotionController : Component
{
    private Vector3 _startPosition;

    /// <summary>Gets the place that the step leads to, and the step.</summary>
    public event Action<Vector3, Vector3>? OnRootMotionMove;

    private UnitController? Unit => field ??= Object.GetAbove<UnitController>();

    [Spare] public void ResetPosition() => Transform.LocalPosition = _startPosition;

    protected override void OnCreate()
    {
        _startPosition = Transform.LocalPosition;
        Get<Figure>()?.RootMoved += Move;
    }

    protected override void OnDestroy() => OnRootMotionMove = null;

    private void Move(Vector3 position, Vector3 step)
    {
        if (step == Vector3.Zero) return;
        if (OnRootMotionMove is null) Transform.Position = position;
        else if (Unit is null) OnRootMotionMove(position, step);
        // Its figure may stand beside it, or be turned a little towards the camera.
        else OnRootMotionMove(Unit.Position + step with { Z = 0 }, step with { Z = 0 });
    }
}

/// <summary>Stands where a root and an origin lead to together.</summary>
public sealed class AnimationOriginUpdater : Component, ILateUpdate
{
    [Field] public Transform? RootTransform { get; set; }
    [Field] public Transform? OriginTransform { get; set; }
    [Field] public Quaternion OffsetRotation { get; set; } = Quaternion.Identity;

    public void LateUpdate()
    {
        if (RootTransform is null || OriginTransform is null) return;
        Transform.LocalPosition =
            Vector3.Transform(RootTransform.LocalPosition + OriginTransform.LocalPosition, OffsetRotation);
    }
}

public sealed class MotionStartPointUpdater : Component, ILateUpdate
{
    [Field] public Transform? AnimationOrigin { get; set; }

    public void LateUpdate()
    {
        if (AnimationOrigin is not null) Transform.Position = AnimationOrigin.Position;
    }
}
