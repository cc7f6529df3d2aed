namespace Tarnel.Battle;

/// <summary>Gives cameras the lens that suits the shape of the window, between those for three shapes.</summary>
public sealed class CameraAspectFitter : Component, IUpdate
{
    [Field] public List<Camera> CameraList { get; set; } = [];

    /// <summary>Each is the width by the height, the field of view and the orthographic size.</summary>
    [Field] public Vector3 Min { get; set; } = new(1.334f, 75.2f, 0);
    [Field] public Vector3 Base { get; set; } = new(1.77777f, 60, 0);
    [Field] public Vector3 Max { get; set; } = new(2.1648f, 50.7f, 0);

    public void Update()
    {
        var aspect = World.Screen.Size.X / World.Screen.Size.Y;
        var (from, to) = aspect < Base.X ? (Min, Base) : (Base, Max);
        var lens = Vector3.Lerp(from, to, Math.Clamp((aspect - from.X) / (to.X - from.X), 0, 1));
        foreach (var camera in CameraList)
        {
            if (camera.IsOrthographic) camera.OrthographicSize = lens.Z;
            else camera.FieldOfView = lens.Y;
        }
    }
}

/// <summary>Keeps as much in the sight of the orthographic camera on its object as a 16:9 screen shows.</summary>
public sealed class OrthographicSizeUpdater : Component, IUpdate
{
    [Field] public bool IsAlwaysUpdate { get; set; }

    public void Update()
    {
        if (IsAlwaysUpdate) OnCreate();
    }

    protected override void OnCreate() =>
        Get<Camera>()?.OrthographicSize = CameraUtils.GetOrthographicSize(CameraUtils.BaseOrthographicSize);
}

/// <summary>Places a virtual camera so that a model fills the picture alike whatever its scale.</summary>
public sealed class VCamScaler : Component, IAfterAnimation
{
    /// <summary>The tangent of the 34.9 degrees by which the camera looks down.</summary>
    [Field] public float RotateTan { get; set; } = 0.6976097f;
    [Field] public Vector2 VcamPositionXZ { get; set; }
    [Field] public float VcamHeight { get; set; } = 12;
    [Field] public float OrthographicSize { get; set; } = 3;
    [Field] public VirtualCamera? Vcam { get; set; }
    [Field] public Transform? TargetModelTransform { get; set; }
    [Field] public Transform? TargetPositionTransform { get; set; }

    public void AfterAnimation()
    {
        if (Vcam is null) return;
        var scale = TargetModelTransform?.LocalScale.X ?? 1;
        var place = scale * ((TargetPositionTransform?.LocalPosition.Flat() ?? default) + VcamPositionXZ);
        Vcam.Transform.LocalPosition = new Vector3(place.X, VcamHeight, place.Y - (1 - scale) * VcamHeight / RotateTan);
        Vcam.OrthographicSize = scale * OrthographicSize;
    }
}
