namespace Tarnel.Battle;

/// <summary>
/// A gimmick that answers to the camera, by how far that has come along x through the box of its object.
/// </summary>
public abstract class CameraGimmick : Gimmick, IUpdate
{
    private bool _enter;

    public BoxCollider? Collider => field ??= Get<BoxCollider>();

    /// <summary>0 at the left face and 1 at the right one.</summary>
    protected float Progress { get; set; }

    public void Update()
    {
        if (CameraHolder.Instance?.MainCamera is not { } camera || Collider is not { } box) return;
        var left = Transform.Position.X + box.Center.X - box.Size.X / 2;
        Progress = (camera.Transform.Position.X - left) / box.Size.X;
        var wasInside = _enter;
        _enter = Progress is >= 0 and <= 1;
        Progress = MathF.Min(Progress, 1);
        if (_enter && wasInside) OnGimmickStay(camera);
        else if (_enter) OnGimmickEnter(camera);
        else if (wasInside) OnGimmickExit(camera);
    }

    /// <summary>
    /// The value for the present progress, unless <paramref name="now"/> is nearer to the end already.
    /// </summary>
    protected float Advance(float now, float start, float end) =>
        Further(now, float.Lerp(start, end, Progress), start < end);

    protected static float Further(float a, float b, bool rises) => rises ? MathF.Max(a, b) : MathF.Min(a, b);
}

public sealed class ZoomCameraGimmick : CameraGimmick
{
    [Field] public float StartZoom { get; set; } = 1;
    [Field] public float EndZoom { get; set; } = 1;
    [Field] public float StartFOV { get; set; } = 28;
    [Field] public float EndFOV { get; set; } = 28;

    /// <summary>The main camera takes its field of view from this one in every frame.</summary>
    private static VirtualCamera? Lens => CameraHolder.Instance?.VirtualCamera;

    public override string ToString() => $"ズームカメラ ({StartZoom}->{EndZoom}, {StartFOV}->{EndFOV})";

    protected override void OnGimmickEnter(SceneObject actor)
    {
        base.OnGimmickEnter(actor);
        Lens?.FieldOfView = StartFOV;
        VirtualCameraManager.Instance?.SetZoomForGimmick(StartZoom);
    }

    protected override void OnGimmickStay(SceneObject actor) => Apply();

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Progress = 1;
        Apply();
    }

    private void Apply()
    {
        VirtualCameraManager.Instance?.SetZoomForGimmick(Advance(StartZoom, StartZoom, EndZoom));
        if (Lens is { } lens) lens.FieldOfView = Advance(lens.FieldOfView, StartFOV, EndFOV);
    }
}

/// <summary>
/// Brings a volume's weight towards its end, never back. Only passing all the way through uses it up.
/// </summary>
public sealed class PostEffectCameraGimmick : CameraGimmick
{
    [Field] public PostProcessVolume PostProcessVolume { get; set; } = null!;
    [Field] public float StartWeight { get; set; }
    [Field] public float EndWeight { get; set; } = 1;

    public override string ToString() => $"ポストエフェクト ({PostProcessVolume.Object.Name}, {StartWeight}->{EndWeight})";

    protected override void OnGimmickEnter(SceneObject actor)
    {
        base.OnGimmickEnter(actor);
        SetWeight(StartWeight);
    }

    protected override void OnGimmickStay(SceneObject actor) => SetWeight(float.Lerp(StartWeight, EndWeight, Progress));

    protected override void OnGimmickExit(SceneObject actor)
    {
        OnGimmickStay(actor);
        if (Progress < 1) return;
        // Going through counts as a visit of its own.
        base.OnGimmickEnter(actor);
        base.OnGimmickExit(actor);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        SetWeight(EndWeight);
    }

    private void SetWeight(float weight) =>
        PostProcessVolume.Weight = Further(PostProcessVolume.Weight, weight, StartWeight < EndWeight);
}

public sealed class AnimationTriggerCameraGimmick : CameraGimmick
{
    [Field] private readonly ClipPlayer _amin = null!;
    [Field] private readonly string _enterTrigger = "";

    public override string ToString() => $"アニメーション ({_amin.Object.Name}, {_enterTrigger})";

    protected override void OnGimmickEnter(SceneObject actor)
    {
        base.OnGimmickEnter(actor);
        _amin.Play(_enterTrigger);
    }
}

public sealed class TimelineTriggerCameraGimmick : CameraGimmick
{
    [Field] private readonly TimelinePlayer _timeline = null!;

    public override string ToString() => $"タイムライントリガー ({_timeline.Object.Name})";

    protected override void OnGimmickEnter(SceneObject actor)
    {
        base.OnGimmickEnter(actor);
        _timeline.Play();
    }
}
