namespace Tarnel.Fadv;

/// <summary>
/// Takes the picture from a field's camera for the length of the timeline beside it, whose marker gives it back. Its
/// own camera moves relative to where that one stands.
/// </summary>
public sealed class OverrideVCam : Component, INeedsParts, IMarkerReceiver
{
    private const float BlendBackTime = 2;

    [Field] private readonly SceneObject _overrideCamParent = null!;
    [Field] private readonly VirtualCamera _overrideCam = null!;

    private bool _inited;

    [Field] public Ease BlendStyle { get; set; } = Ease.SineInOut;
    [Field] public float BlendTime { get; set; }

    public VirtualCamera? targetCam { get; set; }
    public Action? OnEndAnimation { get; set; }

    public void Init()
    {
        if (targetCam is null || _inited)
        {
            DefaultLogger.Log($"[{nameof(OverrideVCam)}] " + (_inited ? "already init" : "targetCam null"));
            return;
        }
        _inited = _overrideCam.Object.ActiveSelf = true;
        SetBlend(BlendStyle, BlendTime);
        _overrideCam.FieldOfView = targetCam.FieldOfView;
        _overrideCamParent.Transform.Position = targetCam.Transform.Position;
        _overrideCamParent.Transform.Rotation = targetCam.Transform.Rotation;
        Get<TimelinePlayer>()?.Bind("Camera", _overrideCamParent);
    }

    public void OnEnd()
    {
        var ended = OnEndAnimation;
        OnEndAnimation = null;
        _overrideCam.Object.ActiveSelf = false;
        SetBlend(Ease.SineInOut, BlendBackTime);
        ended?.Invoke();
    }

    public void OnNotify(TimelinePlayer origin, Marker marker, object? context) => OnEnd();

    private void SetBlend(Ease ease, float seconds)
    {
        if (World.Cameras.Main?.Get<CameraBrain>() is { } brain) (brain.BlendEase, brain.BlendTime) = (ease, seconds);
    }
}
