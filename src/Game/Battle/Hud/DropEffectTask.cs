namespace Tarnel.Battle;

public enum DropEffectType { TREASURE, LUCRE, BOTH }

public enum DropEffectState { INIT, RUNNING, RUNNING_SECOND, WAIT_FINISH, FINISHED }

/// <summary>What a defeated enemy leaves: it springs out, and a chest then flies to the count of drops.</summary>
public sealed class DropEffectTask : IDisposable
{
    public const float TRAIL_GENERATION_WAIT = 1.5f, TRAIL_FINISH_WAIT = 2;
    public const long LUCRE_VFX_ID = 10500000000159, TREASURE_VFX_ID = 10500000000160;
    public const long BOTH_VFX_ID = 10500000000161, TRAIL_VFX_ID = 10500000000163;

    private const string START_POINT = "StartPoint", END_POINT = "EndPoint";

    private VfxManager.Vfx? _firstVfx, _secondaryVfx;

    // The effects belong to the place where the enemy fell, since the enemy may be gone before them.
    private EffectController? _startPoint;
    private SceneObject? _endPoint;

    public float Elapsed { get; set; }
    public DropEffectType Type { get; set; }
    public DropEffectState State { get; set; }
    public EnemyUnitController? Controller { get; set; }

    /// <summary>Gets the count of drops when the chest has arrived.</summary>
    public Action<int>? OnEndCallback { get; set; }

    public int DropItemCount { get; set; }
    public Transform? ItemIconTransform { get; set; }

    public void Start()
    {
        State = DropEffectState.RUNNING;
        (_startPoint, _endPoint) = (new SceneObject(START_POINT).Add<EffectController>(), new SceneObject(END_POINT));
        _startPoint.Transform.Position = (Controller?.Position ?? default) with { Y = 0 };
        _startPoint.BinderTransforms.Add(new() { Name = END_POINT, Transform = _endPoint.Transform });
        _firstVfx = _startPoint.PlayVfx(Type switch
        {
            DropEffectType.TREASURE => TREASURE_VFX_ID,
            DropEffectType.LUCRE => LUCRE_VFX_ID,
            DropEffectType.BOTH => BOTH_VFX_ID,
            _ => throw new ArgumentOutOfRangeException(nameof(Type), Type, null),
        });
        if (Type != DropEffectType.LUCRE) UISoundPlayer.Play("BTL_SYS_TREASUREBOX_DROP");
        if (Type != DropEffectType.TREASURE) UISoundPlayer.Play("BTL_SYS_LUCRE_DROP");
    }

    public void Update(float elapsed)
    {
        Elapsed += elapsed;
        MoveEndPoint();
        switch (State)
        {
            case DropEffectState.INIT:
                Log.Error("unexpected drop effect state INIT.");
                break;
            case DropEffectState.RUNNING when Type == DropEffectType.LUCRE && _firstVfx?.VfxInstance is null:
                State = DropEffectState.FINISHED;
                End();
                break;
            case DropEffectState.RUNNING when Type != DropEffectType.LUCRE && Elapsed > TRAIL_GENERATION_WAIT:
                _secondaryVfx = _startPoint?.PlayVfx(TRAIL_VFX_ID);
                UISoundPlayer.Play("BTL_SYS_SUCKS_ITEM01");
                State = DropEffectState.RUNNING_SECOND;
                break;
            case DropEffectState.RUNNING_SECOND when Elapsed > TRAIL_FINISH_WAIT:
                UISoundPlayer.Play("BTL_SYS_SUCKS_ITEM02");
                State = DropEffectState.WAIT_FINISH;
                End();
                break;
            case DropEffectState.WAIT_FINISH when _secondaryVfx?.VfxInstance is null:
                Dispose();
                State = DropEffectState.FINISHED;
                break;
        }
    }

    public void End() => OnEndCallback?.Invoke(DropItemCount);

    public void Cancel()
    {
        State = DropEffectState.FINISHED;
        _startPoint?.DestoryAll();
    }

    public void Dispose()
    {
        if (_startPoint.Exists()) _startPoint.Object.Destroy();
        if (_endPoint.Exists()) _endPoint.Destroy();
        (_startPoint, _endPoint, _firstVfx, _secondaryVfx) = (null, null, null, null);
        (OnEndCallback, Controller) = (null, null);
    }

    /// <summary>To the point in space that is seen behind the icon, as far away as the chest.</summary>
    private void MoveEndPoint()
    {
        if (!_endPoint.Exists() || ItemIconTransform is null || _endPoint.World.Cameras.Main is not { } camera) return;
        var depth = camera.WorldToScreen(_startPoint!.Transform.Position).Z;
        _endPoint.Transform.Position = camera.ScreenToWorld(new Vector3(ItemIconTransform.Position.AsVector2(), depth));
    }
}
