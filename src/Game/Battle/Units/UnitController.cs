namespace Tarnel.Battle;

/// <summary>
/// The base of fighters, enemies, bullets, elements and obstacles. Its object faces +x and is mirrored to face left.
/// The other files of this class keep its moves, targets, hits and looks; what comes of them is in classes beside it, such
/// as <see cref="UnitMoves"/>.
/// </summary>
public abstract partial class UnitController : ObjectController
{
    public const float VALUE_HUNDRED_DIVID = 0.01f, VALUE_THOUSAND_DIVID = 0.001f, VALUE_MILION_DIVID = 0.0001f;

    private static readonly string[] ScaledParts = ["Model", "BodySync", HitClip.RootName];

    [Field] private readonly TreeTemplate? _aiCommandActionsTemplate = null;
    [Field] private readonly TreeTemplate? _commandActionsTemplate = null;
    [Field] private readonly TreeTemplate? _stateActionsTemplate = null;

    private readonly List<DefaultTransformStatus> _defaultPositions = [];
    private readonly List<ReceiverAction> _receiverActions = [];
    private BehaviourTreeUpdater? _behaviourTreeUpdater;
    private PartsSwitcher? _partsSwitcher;

    public enum UnitType { UNIT_CHARACTER, UNIT_ENEMY, UNIT_BULLET, UNIT_OBSTACLE }

    /// <summary>There from <see cref="SetUnitData"/> on; elements never have any.</summary>
    public UnitParameters Parameters { get; private set; } = null!;

    public bool HasParameters => Parameters is not null;
    public MotionStatus Status { get; } = new();
    public UnitState UnitState { get; private set; }
    public UnitState PrevUnitState { get; private set; }

    /// <summary>Its own time, which a hit stop halts.</summary>
    public Clock Clock => Object.Clock;
    public Vector3 Position => Transform.Position;

    public TimelineAnimator TimelineAnimator => field ??= Get<TimelineAnimator>()!;
    public StatusEfficacyController StatusEfficacyController => field ??= Get<StatusEfficacyController>()!;
    public CommonEfficacyController CommonEfficacyController => field ??= Get<CommonEfficacyController>()!;
    public AilmentEfficacyController AilmentEfficacyController => field ??= Get<AilmentEfficacyController>()!;
    public AIController? AIController => field ??= Get<AIController>();
    public BehaviourTree? AiCommandActions { get; private set; }

    public Transform? DamageTransform { get; private set; }
    public DamageTrigger[] DamageTriggers { get; private set; } = [];

    /// <summary>The main one: what distances to this unit are measured against.</summary>
    public DamageTrigger? DamageTrigger { get; private set; }

    public CollisionTrigger? CollisionTrigger { get; private set; }
    public AttackTrigger[] AttackTriggers { get; private set; } = [];

    /// <summary>How much room the picture leaves it.</summary>
    public float UnitRadius { get; protected set; } = 0.15f;

    /// <summary>Set while a wait node idles it.</summary>
    public bool IsIdleState { get; set; }

    public int DownAnimClipIndex { get; set; }
    public AIMode.Mode LatestAIMode { get; private set; }

    /// <summary>Another player owns its HP: it takes no damage, efficacy or reaction here.</summary>
    public bool DisableParametersUpdate { get; set; }

    public bool DisableAttack { get; set; }
    public bool DisableDamage { get; set; }

    public virtual AttributeType AttributeType { get; set; }

    public virtual HitEffectType HitEffectType => UnitState switch
    {
        UnitState.UseMagicSpecial or UnitState.Special => HitEffectType.LARGE,
        UnitState.UseSkill => HitEffectType.MIDDLE,
        _ => HitEffectType.NORMAL,
    };

    public virtual bool IsCharacter => false;
    public virtual bool IsEnemy => false;
    public virtual bool IsBullet => false;
    [Spare] public virtual bool IsElement => false;
    public virtual bool IsObstacle => false;
    public virtual bool IsPlayerCharacter => false;

    internal static BattleSettings? Settings => BattleManager.Instance?.BattleSettings;

    public virtual long GetUnitId() => 0;
    public virtual int GetMostHateAmountTeamId() => 0;

    public void SetUnitData(UnitType type, UnitData data, bool isBoss, bool isIgnoreDown)
    {
        Parameters = new UnitParameters(type, data, StatusEfficacyController, isBoss, isIgnoreDown);
        foreach (var part in ScaledParts) Object.Find(part)?.Transform.LocalScale = new Vector3(data.MotionData.Scale);
    }

    public virtual void Initialize()
    {
        (HitStopTime, TargetObject, StatusDisable) = (0, null, false);
        SetUnitState(UnitState.Wait);
        ForgetFrame();
        this.ClearStateCommands();
        // The animator makes the boxes of its hits, which belong to the body.
        TimelineAnimator?.WarmUp();
        FindBody();
        SetupLooks();
        _defaultPositions.Clear();
        foreach (var part in Object.Find("BodySync")?.Children ?? []) RecordDefaults(part);
        this.UpdateDirectionScale();
        PrevPosition = Position;
        OnUnitInitialize();
    }

    public void SetUnitState(UnitState state)
    {
        if (state != UnitState)
        {
            UnitLogger.Log($"[UnitState]{World.Frame}:{Object.Name}:{UnitState} -> {state}");
            foreach (var part in _defaultPositions) part.Reset();
        }
        (PrevUnitState, UnitState) = (UnitState, state);
    }

    public void SetLatestAIMode(AIMode.Mode mode) => LatestAIMode = mode;
    public void VisibleBehaviourTreeUpdate(bool visible) => _behaviourTreeUpdater?.UpdateEnable = visible;
    public void SwitchParts(int index) => _partsSwitcher?.Show(index);
    public void ShowAllParts() => _partsSwitcher?.ShowAll();

    /// <summary>Keeps what a timeline asks for until the unit's next step.</summary>
    public void AddReceiverAction(ReceiverAction action)
    {
        if (IsInitialized && (IsCharacter || IsEnemy)) _receiverActions.Add(action);
    }

    public void ExecReceiverActions()
    {
        for (var i = 0; i < _receiverActions.Count; i++) _receiverActions[i].Exec();
    }

    public void ClearReceiverActions() => _receiverActions.Clear();

    public CommandQueue Commands { get; } = new();

    /// <summary>Told of each further blow of a chain, for the other players.</summary>
    public Action<StateCommand>? OnChain { get; set; }

    public virtual void UpdateStateCommands()
    {
        if (Commands.Forced.TryDequeue(out var forced))
        {
            DefaultLogger.Log($"[EnterForceAction] f:{World.Frame} {forced.GetStateLog()}");
            (Commands.IsForced, Commands.Current) = (true, forced);
        }
        else if (!Commands.IsForced)
        {
            Commands.Current = this.GetTopPriorityCommand();
        }
    }

    /// <summary>Whether the current command may begin in the present state.</summary>
    public virtual bool CanExecuteStateCommand() => false;

    public EfficacyAdded? OnEfficacyAdded { get; set; }
    public EfficacyUpdated? OnEfficacyUpdated { get; set; }
    public Action<EfficacyAilmentType>? OnAilmentEfficacyRemoved { get; set; }

    public virtual void ClearEfficacyGroup()
    {
        CommonEfficacyController?.Clear();
        StatusEfficacyController?.Clear();
        AilmentEfficacyController?.Clear();
    }

    protected virtual void OnUnitInitialize() => IsInitialized = true;

    protected override void OnCreate() => _ = Object.GetOrAdd<GroupGlobalClock>().Clock;

    protected override void OnUpdate()
    {
        if (Clock.Parent is not { Rate: > 0 }) return;
        this.UpdateHitStop();
        for (var i = 0; i < DamageTotalizers.Count; i++) DamageTotalizers[i].Update();
        this.UpdateInertiaMove();
        this.UpdateInvincible();
    }

    protected override void OnDestroy()
    {
        if (!World.IsClosing) ClearEfficacyGroup();
    }

    /// <summary>Makes the trees that decide, choose a command and carry it out; they step in that order.</summary>
    protected void CreateBehaviourTrees()
    {
        if (_behaviourTreeUpdater is not null) return;
        _behaviourTreeUpdater = Object.GetOrAdd<BehaviourTreeUpdater>();
        AiCommandActions = _behaviourTreeUpdater.Add("AiCommandActions", _aiCommandActionsTemplate);
        _behaviourTreeUpdater.Add("CommandActions", _commandActionsTemplate);
        _behaviourTreeUpdater.Add("StateActions", _stateActionsTemplate);
    }

    /// <summary>Drops what was gathered for this frame's step.</summary>
    protected void ForgetFrame()
    {
        this.ClearDamage();
        this.ClearHitDamageCollection();
        ClearReceiverActions();
    }

    protected void FindAttackTriggers() => AttackTriggers = [.. Object.GetBelow<AttackTrigger>()];

    private void FindBody()
    {
        DamageTransform = Object.FindDeep("Damage")?.Transform;
        DamageTriggers = [.. Object.GetBelow<DamageTrigger>()];
        DamageTrigger = Array.Find(DamageTriggers, static trigger => trigger.IsMain);
        // Most bullets can't be hit.
        if (DamageTrigger is null && !IsBullet)
        {
            DefaultLogger.LogError($"[UnitController] {Object.Name} DamageTrigger群の中にIsMainがtrueの物が無い！");
        }
        foreach (var trigger in DamageTriggers) trigger.ReplaceDamageId();
        CollisionTrigger = Object.GetBelow<CollisionTrigger>().FirstOrDefault();
        FindAttackTriggers();
        _partsSwitcher = Object.GetBelow<PartsSwitcher>().FirstOrDefault();
        if (Object.GetBelow<RootMotionController>().FirstOrDefault() is not { } rootMotion) return;
        rootMotion.OnRootMotionMove -= this.OnRootMotionMove;
        rootMotion.OnRootMotionMove += this.OnRootMotionMove;
    }

    private void RecordDefaults(SceneObject part)
    {
        _defaultPositions.Add(new DefaultTransformStatus(part.Transform));
        foreach (var child in part.Children) RecordDefaults(child);
    }
}
