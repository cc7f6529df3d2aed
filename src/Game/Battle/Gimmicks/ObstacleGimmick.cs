namespace Tarnel.Battle;

/// <summary>
/// The rules of something on the field that can be hit; the unit on its object takes the hits. What becomes of it is
/// remembered for the whole quest.
/// </summary>
public abstract class ObstacleGimmick : Component
{
    [Field] private readonly bool _damageCollision = true, _showShadow = true;
    [Field] private readonly int _hp = 1;

    [Field] public bool IgnoreTarget { get; set; }
    [Field] public bool IgnoreTargetForAutoMode { get; set; }

    /// <summary>How near one must be for it to become the target.</summary>
    public float TargetRange { get; set; } = 9999;

    /// <summary>The name of its record in the quest.</summary>
    public virtual string UniqueId => $"gimmick_{Object.Path}";

    public virtual ObstacleStatus DefaultState => ObstacleStatus.Default;
    public ObstacleUnitController Ctrl => field ??= Get<ObstacleUnitController>()!;
    public ObstacleInfo Info { get; private set; } = new();
    [Spare] public int CurrentHp => Ctrl.Parameters.CurrentHp;

    /// <summary>Nobody is sent to swing at what can't be hit yet.</summary>
    public virtual bool CanBeTargetedFrom(Vector3 place) =>
        !IgnoreTarget && Object.IsActive && IsHittable && !Ctrl.IsDead;

    protected EventListeners Listeners { get; } = new();

    /// <summary>A blow does something to it now.</summary>
    public bool IsHittable
    {
        get;
        protected set => Ctrl.DamageTrigger?.Object.ActiveSelf = field = value && _damageCollision;
    }

    public void SetUp(ObstacleInfo info)
    {
        Info = info;
        Ctrl.Initialize();
        Ctrl.Parameters.Origin.StatusData.Hp = _hp;
        Ctrl.Parameters.Current.StatusData.Hp = _damageCollision && info.status != ObstacleStatus.Dead ? _hp : 0;
        Ctrl.IgnoreTarget = IgnoreTarget;
        Ctrl.OnDamage = hit =>
        {
            if (hit is Damage damage) OnDamage(damage);
        };
        IsHittable = false;
        ShowShadow(true);
        if (BattleManager.Instance is { } battle && !battle.Obstacles.Contains(this)) battle.Obstacles.Add(this);
        OnSetUp();
    }

    [Spare] public void SetupDefault() => SetUp(new() { uniqueId = UniqueId, status = DefaultState });

    protected abstract void OnSetUp();
    protected abstract void OnDamage(Damage damage);

    /// <summary>Most can be hit only once the stage's fight is won.</summary>
    protected virtual void OnGoToNextStageEvent() => IsHittable = Info.status != ObstacleStatus.Dead;

    protected override void OnCreate() => Listeners.Add<BattleGoToNextStageEvent>(_ => OnGoToNextStageEvent());

    protected override void OnDestroy()
    {
        Listeners.Dispose();
        BattleManager.Instance?.Obstacles.Remove(this);
    }

    protected static IEnumerable<UnitController> Enemies =>
        from enemy in BattleManager.Instance?.Enemies ?? []
        where enemy is { StageEnemyData.IsAppeared: true, Ctrl.IsAlive: true }
        select enemy.Ctrl;

    /// <summary>Whether the player did it himself, and there is nobody left whom he would have to watch.</summary>
    protected static bool IsCalmDeed(Damage damage) =>
        damage.AttackSource == BattleManager.Instance?.CurrentPlayer && !Enemies.Any();

    protected void ShowShadow(bool isShown) => Ctrl.SetShadow(isShown && _showShadow, 0);

    /// <summary>Plays a clip of its figure.</summary>
    protected void Play(string clip, Action? then = null) => PlayAsync(clip, then).Forget($"{this}");

    /// <summary>It breaks, and is gone.</summary>
    protected void Break()
    {
        (Info.status, IsHittable) = (ObstacleStatus.Dead, false);
        ShowShadow(false);
        Play("Break", OnSetUp);
    }

    protected void ShowUnlessBroken()
    {
        Object.ActiveSelf = Info.status != ObstacleStatus.Dead;
        if (Object.ActiveSelf) Play("Idle");
    }

    private async Task PlayAsync(string clip, Action? then)
    {
        if (Object.GetBelow<Engine.Clips.ClipPlayer>().FirstOrDefault(clips => clips.Has(clip)) is { } figure)
        {
            var playing = figure.Play(clip);
            if (then is not null) await Wait.Until(() => !playing.IsPlaying, Object.Lifetime);
        }
        then?.Invoke();
    }
}
