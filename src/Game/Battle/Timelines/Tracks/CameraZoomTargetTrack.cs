namespace Tarnel.Battle;

/// <summary>
/// Swings the view onto its unit, or onto the part of it that it is "on". It begins with its timeline and ends with the
/// first frame in which no clip holds.
/// </summary>
public sealed class CameraZoomTargetTrack : CustomTrack<CameraZoomTargetClip, CameraZoomTargetMixerBehaviour>;

public sealed class CameraZoomTargetClip : BlendingClip
{
    [Field] public bool Centering { get; set; } = true;
    [Field] public float Zoom { get; set; }

    /// <summary>How far, from 0 to 1, the usual zoom gives way to this one.</summary>
    [Field] public float ZoomRate { get; set; }

    /// <summary>How far the view goes over.</summary>
    [Field] public float PosRate { get; set; }
}

public sealed class CameraZoomTargetMixerBehaviour : CameraMixer<CameraZoomTargetClip>
{
    private const float ScreenCenter = 0.5f;

    /// <summary>The part of the way that is gone in a frame when another one draws the view too, or no longer.</summary>
    private const float SharingPace = 0.12f;

    private bool _processing;
    private Before? _before;

    public Vector3 Place => Unit!.Position;

    protected override void OnBegin() => _processing = Unit is not null;

    protected override void OnFrame()
    {
        if (!_processing || Manager is not { } manager || manager.TargetVCam.Get<CameraFraming>() is not { } framing)
            return;
        if (!IsControlled)
        {
            ResetManager();
            return;
        }
        // What a clip that fades leaves over is the usual zoom.
        var (posRate, zoom, isInside) = (0f, manager.DefaultZoom, false);
        for (var i = 0; i < Inputs.Count; i++)
        {
            posRate += Inputs[i].Weight * ClipAt(i).PosRate;
            zoom += Inputs[i].Weight * ClipAt(i).ZoomRate * (ClipAt(i).Zoom - manager.DefaultZoom);
            isInside |= Inputs[i].IsActive;
        }
        if (!isInside)
        {
            OnStop();
            return;
        }
        var before = _before ??= InitManager(manager, framing);
        if (manager.Directors[0] != this) return;
        UpdateManager(manager, before, zoom, posRate);
        if (ClipAt(Inputs.Count - 1).Centering) before.Frame(posRate);
    }

    protected override void OnStop()
    {
        _processing = false;
        ResetManager();
    }

    private Before InitManager(VirtualCameraManager manager, CameraFraming framing)
    {
        var before = manager.Directors is [{ _before: { } usual }, ..] ? usual : new Before(manager, framing);
        manager.Directors.Add(this);
        manager.ApplyFramingCameraSetting(false);
        manager.SetTarget(Unit!.Transform);
        manager.SetTargetLockConditions(true, Unit.GetHashCode());
        return before;
    }

    private void UpdateManager(VirtualCameraManager manager, Before before, float zoom, float posRate)
    {
        var follower = before.Weights.X * (1 - posRate);
        var aim = Vector3.Zero;
        foreach (var director in manager.Directors) aim += director.PlaceOf(posRate) / manager.Directors.Count;
        manager.TargetPosition = manager.UsingTargetPosition ? Vector3.Lerp(manager.TargetPosition, aim, SharingPace) : aim;
        manager.UsingTargetPosition = true;
        manager.Weight = 1 - follower;
        manager.SetConstraintWeight(0, follower);
        manager.SetConstraintWeight(1, float.Lerp(before.Weights.Y, 1, posRate));
        if (zoom > 0) manager.SetZoom(zoom);
    }

    private Vector3 PlaceOf(float posRate) =>
        Vector3.Lerp(Place, Bound<SceneObject>()?.Transform.Position ?? Place, posRate);

    private void ResetManager()
    {
        (var before, _before) = (_before, null);
        if (before is null || Manager is not { } manager) return;
        manager.SetTargetLockConditions(false, Unit!.GetHashCode());
        manager.Directors.Remove(this);
        if (manager.Directors.Count > 0) return;
        manager.ResetZoom();
        manager.SetTarget(before.Target.Exists() ? before.Target.Transform : null);
        manager.EndDirection(before.Weights);
        (manager.Weight, manager.UsingTargetPosition) = (before.Weight, false);
        before.Frame(0);
    }

    /// <summary>The camera as it was found, by the first of those who direct it at once.</summary>
    private sealed class Before(VirtualCameraManager manager, CameraFraming framing)
    {
        private readonly Vector2 _screen = new(framing.ScreenX, framing.ScreenY);
        private readonly Vector2 _deadZone = new(framing.DeadZoneWidth, framing.DeadZoneHeight);

        public UnitController? Target { get; } = manager.Target;
        public float Weight { get; } = manager.Weight;
        public Vector2 Weights { get; } = new(manager.GetConstraintWeight(0), manager.GetConstraintWeight(1));

        public void Frame(float posRate)
        {
            var screen = Vector2.Lerp(_screen, new Vector2(ScreenCenter), posRate);
            var deadZone = _deadZone * (1 - posRate);
            (framing.ScreenX, framing.ScreenY) = (screen.X, screen.Y);
            (framing.DeadZoneWidth, framing.DeadZoneHeight) = (deadZone.X, deadZone.Y);
        }
    }
}
