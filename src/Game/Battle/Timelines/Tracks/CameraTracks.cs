namespace Tarnel.Battle;

/// <summary>
/// A mixer that steers the battle's camera, unless it belongs to a character that the player doesn't play.
/// </summary>
public abstract class CameraMixer<TClip> : CustomMixer<TClip> where TClip : TrackClip
{
    protected VirtualCameraManager? Manager => Player.World.IsClosing ? null : VirtualCameraManager.Instance;
    protected bool IsControlled => Unit.Acting() is not CharacterUnitController { IsControlled: false };
}

/// <summary>Frames a far target together with the character.</summary>
public sealed class CameraFramingTrack : CustomTrack<TrackClip, CameraFramingBehaviour>;

public sealed class CameraFramingBehaviour : CameraMixer<TrackClip>
{
    private bool _isFraming;

    protected override void OnFrame()
    {
        if (Active is null) OnStop();
        else if (IsControlled) Manager?.ApplyFramingCameraSetting(_isFraming = true);
    }

    protected override void OnStop()
    {
        if (_isFraming) Manager?.ApplyFramingCameraSetting(_isFraming = false);
    }
}

/// <summary>Draws the camera from the character towards its target, which can't change meanwhile.</summary>
public sealed class CameraTargetWeightTrack : CustomTrack<CameraTargetWeightClip, CameraTargetWeightMixerBehaviour>;

public sealed class CameraTargetWeightClip : TrackClip
{
    [Field] public float Weight { get; set; }
}

public sealed class CameraTargetWeightMixerBehaviour : CameraMixer<CameraTargetWeightClip>
{
    protected override void OnStart() => Lock(true);
    protected override void OnStop() => Lock(false);

    protected override void OnFrame()
    {
        if (!IsControlled) return;
        var weight = 0f;
        for (var i = 0; i < Inputs.Count; i++) weight += Inputs[i].Weight * ClipAt(i).Weight;
        Manager?.SetTargetWeight(weight);
    }

    private void Lock(bool isLocked)
    {
        Manager?.SetTargetWeight(0);
        Manager?.SetTargetLockConditions(isLocked, GetHashCode());
    }
}

/// <summary>Sets the zoom to the weighted sum of its clips: to glide, one overlaps a clip with "userDefault".</summary>
public sealed class CameraZoomTrack : CustomTrack<CameraZoomClip, CameraZoomMixerBehaviour>;

public sealed class CameraZoomClip : BlendingClip
{
    [Field] public float Zoom { get; set; }
    [Field] public bool UserDefault { get; set; }
}

public sealed class CameraZoomMixerBehaviour : CameraMixer<CameraZoomClip>
{
    private bool _isChanged;

    protected override void OnFrame()
    {
        if (!IsControlled || Manager is not { } manager) return;
        _isChanged = true;
        var zoom = 0f;
        for (var i = 0; i < Inputs.Count; i++)
            zoom += Inputs[i].Weight * (ClipAt(i).UserDefault ? manager.DefaultZoom : ClipAt(i).Zoom);
        if (Inputs.Count == 0) manager.ResetZoom();
        else if (zoom > 0) manager.SetZoom(zoom);
    }

    protected override void OnStop()
    {
        if (_isChanged) Manager?.ResetZoom();
        _isChanged = false;
    }
}
