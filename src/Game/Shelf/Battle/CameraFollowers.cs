namespace Tarnel.Battle;

/// <summary>Has the camera on its object see as another does, from the same place.</summary>
public sealed class FollowOtherCamera : Component, IUpdate, ILateUpdate
{
    private SceneObject? _originalParent;
    private Camera? _parent;
    private SyncTiming _timing;

    public enum SyncTiming { Update, LateUpdate }

    public void Initialize(Camera parent, SyncTiming syncTiming)
    {
        (_parent, _timing, _originalParent) = (parent, syncTiming, Object.Parent);
        Object.SetParent(parent.Object);
        Transform.LocalPosition = Vector3.Zero;
        (Transform.LocalRotation, Transform.LocalScale) = (Quaternion.Identity, Vector3.One);
    }

    public void StopFollowing()
    {
        if (!IsDestroyed) Object.SetParent(_originalParent, keepWorldPlace: true);
        _parent = null;
    }

    public void Update() => Sync(SyncTiming.Update);
    public void LateUpdate() => Sync(SyncTiming.LateUpdate);

    private void Sync(SyncTiming timing)
    {
        if (timing != _timing || !_parent.Exists() || Get<Camera>() is not { } own) return;
        (own.IsOrthographic, own.FieldOfView) = (_parent.IsOrthographic, _parent.FieldOfView);
        (own.Near, own.Far, own.Depth) = (_parent.Near, _parent.Far, _parent.Depth);
    }
}

/// <summary>Gives the camera on its object the orthographic size of another.</summary>
public sealed class FollowCameraZoom : Component, ILateUpdate
{
    [Field] public Camera? TargetCamera { get; set; }

    public void LateUpdate()
    {
        if (TargetCamera.Exists()) Get<Camera>()?.OrthographicSize = TargetCamera.OrthographicSize;
    }

    protected override void OnStart()
    {
        if (TargetCamera is null) Log.Warning($"{Object.Name} m_TargetCamera がセットされていない");
    }
}

/// <summary>A place to look from, which a timeline switches on.</summary>
public sealed class SimpleVirtualCamera : Component
{
    [Field] public float Fov { get; set; } = 60;
}

/// <summary>Puts real cameras at the first of its places that is switched on; the very first always is.</summary>
public sealed class SimpleVirtualCameraSwitcher : Component, IUpdate, ILateUpdate
{
    [Field] public List<Camera> TargetCameraList { get; set; } = [];
    [Field] public List<SimpleVirtualCamera> SimpleVCamList { get; set; } = [];
    [Field] public bool SyncFov { get; set; }

    public void Update()
    {
        if (SimpleVCamList is [var first, ..]) first.Object.ActiveSelf = true;
    }

    public void LateUpdate()
    {
        if (SimpleVCamList.Find(static place => place.Object.IsActive) is not { } live) return;
        foreach (var camera in TargetCameraList)
        {
            (camera.Transform.Position, camera.Transform.Rotation) = (live.Transform.Position, live.Transform.Rotation);
            if (SyncFov) camera.FieldOfView = live.Fov;
        }
    }
}
