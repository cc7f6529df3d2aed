/*
 * Multiplies the factors of stage, weapon and player into one zoom, limits it and hands it to the
 * extra zoom, at once or through a tween. A setter stores its factor first and then applies the
 * product anew. Enabling fits the lens and settles the limits before the first zoom is set, and
 * has the lens fitted again when the screen changes. The half that frames the fight reads the zoom
 * and its limits, and sets Widening, a separate factor that leaves the zoom itself untouched.
 */
namespace Tarnel.Battle;

/// <summary>
/// The camera of a battle or a field. This half zooms it: by the stage, the weapon and, in the free mode, the player.
/// </summary>
public sealed partial class VirtualCameraManager : StaticBehaviour<VirtualCameraManager>
{
    public const float UserMinZoom = 0.5f, UserMaxZoom = 2;

    /// <summary>
    /// The share of the least zoom to which the picture widens for a boss who would else be outside of it.
    /// </summary>
    private const float FarShare = 0.7f;

    [Field] private readonly VirtualCameraExtraZoom _extraZoom = null!;
    [Field] private readonly VirtualCamera _virtualCamera = null!;
    [Field] private readonly BoxCollider _confineCollider = null!;
    [Field] private readonly float _stageZoom = 1;
    [Field] private readonly bool _useStageGimmickZoom = false;
    private float _weaponZoom = 1, _farZoom;
    private float _targetZoom;
    private Tween _zoomTween;

    public enum CameraMode { Dynamic, Free }

    [Field] public float MinZoom { get; set; } = 0.5f;
    [Field] public float MaxZoom { get; set; } = 2;

    public CameraMode Mode { get; private set; }
    public float UserZoom { get; private set; } = 1;
    public float Zoom => _extraZoom.Zoom;
    /// <summary>
    /// Not limited yet: 0.8 for the stage, 1.25 for the weapon and 1.5 by the player give 1.5 in
    /// the free mode, but 1 in the dynamic one, which keeps UserZoom without using it.
    /// </summary>
    public float DefaultZoom => _stageZoom * _weaponZoom * (Mode == CameraMode.Free ? UserZoom : 1);
    public VirtualCamera TargetVCam => _virtualCamera;
    public BoxCollider ConfineCollider => _confineCollider;

    private CameraFraming Body => field ??= _virtualCamera.Get<CameraFraming>()!;

    public void SetCameraMode(CameraMode mode)
    {
        Mode = mode;
        ResetZoom();
    }

    public void SetUserZoom(float value)
    {
        UserZoom = value;
        ResetZoom();
    }

    public void ResetZoom() => SetZoom(DefaultZoom);

    public void SetZoom(float zoom)
    {
        // With the gimmick flag set, only SetZoomForGimmick gets through, so ResetZoom and the
        // weapon's zoom change nothing on screen.
        if (!_useStageGimmickZoom) _extraZoom.Zoom = _targetZoom = Limit(zoom);
    }

    public void SetZoomForGimmick(float zoom)
    {
        if (_useStageGimmickZoom) _extraZoom.Zoom = _targetZoom = Limit(zoom);
    }

    public void SetZoom(float zoom, float duration, Ease easeType, Action? onComplete = null)
    {
        if (_useStageGimmickZoom) return;
        zoom = Limit(zoom);
        // Compared with the goal, not with the present zoom, so asking again for the same goal
        // leaves a running tween alone.
        if (MathF.Abs(zoom - _targetZoom) < 1e-5f)
        {
            onComplete?.Invoke();
            return;
        }
        CancelTween();
        // Starts from the zoom now shown, so a tween that is broken off goes over into the next
        // without a jump.
        _zoomTween = World.Tweens.Run(_extraZoom, Zoom, _targetZoom = zoom, duration, static (lens, z) => lens.Zoom = z)
            .With(easeType);
        if (onComplete is not null) _zoomTween.Then(onComplete);
    }

    public void SetWeaponZoom(float zoom, float duration, Ease easeType, Action? onComplete = null)
    {
        // Must come first, as DefaultZoom reads it on both ways below.
        _weaponZoom = zoom;
        if (duration > 0)
        {
            SetZoom(DefaultZoom, duration, easeType, onComplete);
            return;
        }
        ResetZoom();
        onComplete?.Invoke();
    }

    public void ApplyWeaponCameraSetting(float zoom, float zoomDuration, Ease easeType) =>
        SetWeaponZoom(zoom, zoomDuration, easeType);

    public void CancelTween() => _zoomTween.End();

    protected override void OnEnable()
    {
        FitLens();
        // The right side is worked out before either is assigned, so the far zoom takes its share
        // of the old MinZoom: 0.5 with a stage minimum of 0.4 gives 0.5 and 0.4, not 0.35.
        var leastZoom = _confineCollider.Get<VirtualCameraConfineUpdater>()!.StageMinZoom();
        (MinZoom, _farZoom) = (MathF.Max(MinZoom, leastZoom), MathF.Max(MinZoom * FarShare, leastZoom));
        (_extraZoom.ZoomMin, _extraZoom.ZoomMax) = (MinZoom, MaxZoom);
        ResetZoom();
        SwitchFraming(farAttack: false);
        World.Screen.Changed += FitLens;
        EventDispatcher.I.AddEventListener<BattleChangeCharaSlotEvent>(OnChangeCharaSlot);
    }

    protected override void OnDisable()
    {
        World.Screen.Changed -= FitLens;
        World.Only<EventDispatcher>().RemoveEventListener<BattleChangeCharaSlotEvent>(OnChangeCharaSlot);
    }

    /// <summary>
    /// Should the stage raise MinZoom above MaxZoom, MaxZoom wins.
    /// </summary>
    private float Limit(float zoom) => MathF.Min(MathF.Max(zoom, MinZoom), MaxZoom);

    /// <summary>The lens shows at the camera's distance what an orthographic one of that size would.</summary>
    private void FitLens()
    {
        var size = _virtualCamera.OrthographicSize = CameraUtils.GetOrthographicSize(CameraUtils.BaseOrthographicSize);
        // Half the height seen at Body.Distance is distance times the tangent of half the angle:
        // size 5 at distance 10 gives about 53 degrees.
        _virtualCamera.FieldOfView = 2 * float.RadiansToDegrees(MathF.Atan(size / Body.Distance));
    }
}

public sealed class VirtualCameraExtraZoom : CameraZoom
{
    /// <summary>A factor that lets more be seen than the zoom asks for.</summary>
    public float Widening { get; set; } = 1;

    public override void Apply(ref CameraView view, in CameraMoment moment)
    {
        // The widening comes on top of the finished zoom and isn't held by Limit; 0.8 shows a
        // picture 1.25 times as wide.
        base.Apply(ref view, moment);
        Magnify(ref view, Widening);
    }
}
