namespace Tarnel.Battle;

/// <summary>An exit that hums when it is stepped on, and works for one who touches all of its colliders.</summary>
public sealed class MagicCircleCollisionGimmick : StageClearCollisionGimmick, ILateUpdate
{
    /// <summary>Also the numbers of the triggers of its effect.</summary>
    public enum TriggerStatus { BaseEffect = 1, Loop, End, Stop, Cancel }

    private const string Hum = "GIMMICK_MAGIC_CIRCLE02";

    [Field] private readonly KVFXInstance? _magicCircle = null;

    private Collider[] _colliders = [];
    private ISoundHandler? _soundHandler;
    private bool _isTouched;

    public TriggerStatus Status { get; private set; }

    public override void SetActiveGimmick()
    {
        base.SetActiveGimmick();
        PlayMagicCircleEffect(TriggerStatus.BaseEffect);
    }

    public override void DeactivateGimmick()
    {
        base.DeactivateGimmick();
        PlayMagicCircleEffect(TriggerStatus.Cancel);
    }

    /// <summary>Whoever stood on it may also have been exchanged for somebody else, whose leaving nobody tells.</summary>
    public void LateUpdate()
    {
        if (!_isTouched && Status == TriggerStatus.Loop) PlayMagicCircleEffect(TriggerStatus.Cancel);
        _isTouched = false;
    }

    protected override void OnCreate()
    {
        _magicCircle?.Play();
        base.OnCreate();
        _colliders = [.. Object.Components.OfType<Collider>()];
        if (_colliders.Length < 2) DefaultLogger.LogError("コリションの数が足りないので、正しく動作しません。 最低２つつけてください！！");
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _soundHandler?.Dispose();
    }

    protected override void OnGimmickStay(SceneObject actor)
    {
        if (!IsActive || actor.Get<Collider>() is not { Bounds: var body }) return;
        _isTouched = true;
        var isInside = _colliders.Length > 1 && _colliders.All(part => part.Bounds.Intersects(body));
        PlayMagicCircleEffect(isInside ? TriggerStatus.End : TriggerStatus.Loop);
        if (isInside) base.OnGimmickStay(actor);
    }

    private void PlayMagicCircleEffect(TriggerStatus status)
    {
        if (status == Status) return;
        _magicCircle?.KickTrigger((int)status);
        Status = status;
        _soundHandler?.Dispose();
        _soundHandler = status == TriggerStatus.Loop
            ? SoundManager.Instance.Play(Hum, BattleClocks.Controller.Paused ? 0 : 1)
            : null;
    }
}
