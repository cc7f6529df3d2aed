namespace Tarnel.Battle;

/// <summary>An enemy. The other files of this class hold its hate and its weaknesses.</summary>
public sealed partial class EnemyUnitController : Fighter
{
    private const long StandInEnemyId = 1;
    private const float SecondsOfElementAttack = 1.5f;

    private readonly Dictionary<long, int> _receivedDamageList = [];
    private double _blowAt, _elementBlowAt = double.NegativeInfinity;

    [Field] public long EnemyId { get; set; }
    [Field] public int Level { get; set; } = 1;
    public EnemyData? EnemyData { get; private set; }
    public Prediction? Prediction { get; private set; }
    public EnemyType EnemyType => EnemyData?.EnemyType ?? EnemyType.None;
    public StatusType RecoveryStatusType => EnemyData?.RecoveryStatusType ?? StatusType.None;
    public bool IgnoreDownImpact => EnemyData is { IgnoreDownImpact: true };
    public override bool IsEnemy => true;

    /// <summary>Above 0, only the boss that comes first shows whom it is after.</summary>
    public int BossPriority { get; set; }
    public int CurrentBossPriority { get; set; }
    [Spare] public bool IsEnableBossPriority => BossPriority > 0;

    /// <summary>One of a row of bosses, whose death gets no camera.</summary>
    public bool IsFakeBoss { get; set; }

    public bool IsEscaped { get; private set; }

    /// <summary>It has been worn down as far as the stage asks for, and lives: its fight is over.</summary>
    public bool HasGivenIn =>
        this.IsAlive && BattleManager.Instance is { StageClearCondition: StageClearCondition.BossHpRatio, IsWin: true };

    public bool IsMimicry { get; private set; }

    /// <summary>Whether its gauge is there from the start.</summary>
    [Field] public bool IsSpawnVisibleStatus { get; set; } = true;

    public BreakParam BreakParam { get; } = new();
    public bool DisableBreak { get; set; }

    public Steadiness Steadiness => field ??= new(this);

    /// <summary>For telling the other players of its charge.</summary>
    public Action<int>? OnBreakParamChargeActionBegin { get; set; }
    public Action? OnBreakParamChargeActionEnd { get; set; }
    public Action<BreakParam>? OnBreakParamDamage { get; set; }

    protected override string?[] CueSheets => [EnemyData?.VoiceCueSheet, EnemyData?.SeCueSheet];

    protected internal override string BodySeCueName => EnemyData?.EnemyType switch
    {
        EnemyType.Plant => "BTL_BODY_WOOD",
        EnemyType.Reptile => "BTL_BODY_STONE",
        EnemyType.Bug or EnemyType.Dragon => "BTL_BODY_SHELL",
        EnemyType.Undead or EnemyType.MagicCreature => "BTL_BODY_GHOST",
        EnemyType.Aquatic => "BTL_BODY_WATER",
        _ => base.BodySeCueName,
    };

    public override long GetUnitId() => EnemyId;
    public long GetIdentityId() => EnemyData?.IdentityId ?? 0;
    public string GetName() => EnemyData?.Name ?? "";

    /// <summary>What it has taken on the parts that have this damage row.</summary>
    public int GetReceivedDamage(long damageId) => _receivedDamageList.GetValueOrDefault(damageId);

    public void AddReceivedDamage(long damageId, int damage)
    {
        if (damageId > 0 && damage > 0) _receivedDamageList[damageId] = GetReceivedDamage(damageId) + damage;
    }

    public override void Initialize()
    {
        base.Initialize();
        CurrentBossPriority = BossPriority;
    }

    /// <summary>The first line that fits decides.</summary>
    public override bool CanExecuteStateCommand() => this.CurrentStateCommand is { } command
        && (command.State, UnitState) switch
        {
            (_, UnitState.Wait) when !IsIdleState => false,
            _ when command.IsForceChange => true,
            (UnitState.Invalid, _) => true,
            (_, UnitState.Invalid) => false,
            (UnitState.Dead, _) => true,
            (_, UnitState.Stone or UnitState.Dead) => false,
            (UnitState.Down or UnitState.Stone, _) => true,
            (_, UnitState.Down) => false,
            (UnitState.KnockBack, _) => true,
            (_, UnitState.KnockBack) => false,
            (UnitState.Stun or UnitState.Sleep or UnitState.Blackout, _) => true,
            (_, UnitState.Step or UnitState.Stun or UnitState.Sleep or UnitState.Appear or UnitState.Blackout) => false,
            (var asked, _) => asked is UnitState.Move or UnitState.Step or UnitState.Attack or UnitState.Appear
                or UnitState.Appeal or UnitState.Turn or UnitState.Guard,
        };

    public override bool AddDamage(IDamage damage)
    {
        if ((IsInvincible && !damage.IgnoreInvincible) || !base.AddDamage(damage)) return false;
        NoteBlow(damage);
        if (damage is Damage { IsAttackSourceControlled: true } hit)
        {
            EventDispatcher.I.RaiseEvent(new BattleImpulseEvent { ImpulseGain = hit.ImpulseGain });
        }
        return true;
    }

    /// <summary>
    /// Whether the last blow that it has taken was an element attack. Those that others land at the same time don't
    /// take it away. In a room the blows of all land in every game, though only one of them reckons what they do.
    /// </summary>
    public bool IsStruckByElementAttack => _blowAt - _elementBlowAt < SecondsOfElementAttack;

    public override void ApplyDamage(int damage)
    {
        var (left, battle, isFelled) = (Parameters.CurrentHp, BattleManager.Instance, IsFelledBySwitch(damage));
        // The blow that wears a boss down enough doesn't kill him.
        if (this.IsBoss && battle is { StageClearCondition: StageClearCondition.BossHpRatio })
            damage = Math.Min(damage, left - 1);
        var dealt = damage;
        if (HeldHp is > 0 and var least && !isFelled) damage = Math.Min(damage, Math.Max(0, left - least));
        left = Math.Clamp(damage, 0, left);
        base.ApplyDamage(damage);
        // Those that share one life lose it together.
        battle?.SyncHp(this, battle.FindBattleEnemyData(Object)?.StageEnemyData.enemySyncGroupId ?? 0);
        if (this.IsBoss)
        {
            EventDispatcher.I.RaiseEvent(
                new BattleDamageBossEvent { Ratio = (int)(Parameters.CurrentHpRatio() * 100) });
        }
        for (var i = 0; i < DamageCollection.Count; i++)
        {
            var one = DamageCollection[i];
            var (source, hate) = ((one as Damage)?.AttackSource, one.HateRatio / 100f);
            hate = source?.StatusEfficacyController.Value(hate, EfficacyStatusType.AdjustHateRatio) ?? hate;
            AddHateAmount(one.AttackerTeamId, hate * one.DamageValue);
            if (!Steadiness.IgnoresWeakPoint) AddReceivedDamage(one.MasterDamageId, one.DamageValue);
            // Each is credited with its own hit, as far as that has cost it health.
            var credit = Math.Clamp(one.DamageValue, 0, left);
            left -= credit;
            EventDispatcher.I.RaiseEvent(new BattleEnemyDamageEvent
            {
                Damage = credit, CharacterUniqueId = (source as CharacterUnitController)?.CharacterUniqueId ?? "",
            });
        }
        if (!DisableBreak) BreakParam.Damage(dealt);
    }

    /// <summary>A part of a fight that its mind hasn't ended yet can't be skipped, however hard the blow.</summary>
    public override int HeldHp => (int)(Parameters.MaxHp * (AIController?.LeastHp ?? 0) / 100);

    /// <summary>Blows take nothing from it until this part of its fight ends, though they may break a charge.</summary>
    public bool IsHeld => HeldHp is > 0 and var least && Parameters.CurrentHp <= least && !BreakParam.IsChargeAction;

    /// <summary>Whether no fighter fells it but a developer's switch, which is to end the whole fight.</summary>
    private bool IsFelledBySwitch(int damage) => damage >= Parameters.CurrentHp
        && DamageCollection.Exists(static one => one is { IgnoreInvincible: true, IsAilment: false });

    public override void ApplyRankingScore(int damage, bool isBoss) => EventDispatcher.I.RaiseEvent(
        new BattleRankingPlayerDealtDamageEvent
        {
            Damage = Math.Min(damage, Parameters.CurrentHp), IsTargetBoss = this.IsBoss,
        });

    public override void ImpactMove()
    {
        var stands = UnitState switch
        {
            UnitState.KnockBack => EnemyData is { IgnoreKnockbackImpact: true },
            UnitState.Down or UnitState.Dead => IgnoreDownImpact,
            _ => false,
        };
        if (!stands) base.ImpactMove();
    }

    public override void UpdatePrevPosition()
    {
        for (var i = 0; i < CollisionCollection.Count; i++)
        {
            // A boss gives way to nobody but another.
            if (CollisionCollection[i].UnitController is { IsEnemy: true, IsDestroyed: false } other
                && (!this.IsBoss || other.IsBoss))
            {
                MakeRoomFor(other);
            }
        }
        base.UpdatePrevPosition();
    }

    public override void Die()
    {
        base.Die();
        EventDispatcher.I.RaiseEvent(
            new BattleDefeatEnemy { EnemySceneObject = Object, EnemyUnitController = this, IsBoss = this.IsBoss });
        Prediction?.Stop();
        this.DestroyVfx(TargetEffectId);
    }

    /// <summary>Makes one that has fallen ready to be summoned again.</summary>
    public void ResetForRespawn(Vector3 position)
    {
        TakeData();
        (IsAirDamage, IsEscaped) = (false, false);
        this.SetInertia(default);
        SetPosition(position);
        this.SetAlpha(1);
        this.SetShadow(true, 0);
        ClearAllHateAmountList();
        _receivedDamageList.Clear();
        ClearBreakParam();
        this.ClearStateCommands();
        SetUnitState(UnitState.Invalid);
    }

    /// <summary>Fades from the field, as all do whose boss has fallen.</summary>
    public void Escape()
    {
        IsEscaped = DisableAttack = IgnoreTarget = true;
        this.SetShadow(false, 0.5f);
        this.SetTargetMarker(false);
        this.KickKVFXEscapeTrigger();
        HideKVFX();
        if (StatusVisible) BattleManager.Instance?.VisibleEnemyStatus(Object, false);
        World.Tweens.Run(this, 1f, 0f, 0.5f, static (self, alpha) => self.SetAlpha(alpha)).After(0.25f)
            .Then(() => Object.ActiveSelf = false);
    }

    public override void OnSpecificMessage(string message)
    {
        base.OnSpecificMessage(message);
        if (message == "START_MIMIC") StartMimic();
        else if (message == "STOP_MIMIC") StopMimic();
    }

    public void StartMimic() => ShowStatus(!(IsMimicry = true));
    public void StopMimic() => ShowStatus(!(IsMimicry = false));
    public void SetSyncEnemyParamaters(BreakParam received) => BreakParam.Set(received);

    public void ClearBreakParam()
    {
        BreakParam.Clear();
        BattleManager.Instance?.HideSpecialDownGauge(Object);
    }

    protected override void OnUnitInitialize()
    {
        base.OnUnitInitialize();
        var tables = BattleMaster.Instance;
        EnemyData = tables.GetEnemyData(EnemyId, Level) ?? tables.GetEnemyData(StandInEnemyId, Level);
        TakeData();
        Prediction = Object.GetBelow<Prediction>().FirstOrDefault();
        Prediction?.Stop();
        OverrideTimelines();
        this.SetAttackAttributeTypes(AttributeType);
        CreateBehaviourTrees();
        FollowBreakGauge();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        ExecReceiverActions();
        this.UpdateHitDamageCollection();
        this.UpdateParameters();
        this.UpdateEfficacy();
        BreakParam.Update();
        Steadiness.Update();
    }

    private void NoteBlow(IDamage damage)
    {
        if (damage is not InstantDamage) _blowAt = BattleClocks.Root.Time;
        if (damage.AttackGroup == AttackGroup.MagicSpecial) _elementBlowAt = _blowAt;
    }

    private void TakeData()
    {
        var data = EnemyData ?? throw new MissingRowException(nameof(MasterEnemy), EnemyId);
        SetUnitData(UnitType.UNIT_ENEMY, data.UnitData, data.Boss, data.IgnoreDownImpact);
        UnitRadius = data.UnitRadius;
        Steadiness.Clear();
    }

    private void OverrideTimelines()
    {
        if (EnemyData is not { TimelineData: { IsValid: true } overrides }) return;
        foreach (var animation in TimelineAnimator.Animations.ToArray())
        {
            if (overrides.OverrideTimeline(animation.Id) is { } other)
            {
                TimelineAnimator.AddAnimation(animation.Id, other);
            }
        }
        FindAttackTriggers();
    }

    private void FollowBreakGauge()
    {
        BreakParam.OnBeginChargeAction = max =>
        {
            OnBreakParamChargeActionBegin?.Invoke(max);
            BattleManager.Instance?.ShowSpecialDownGauge(Object);
        };
        BreakParam.OnUpdate = ratio => BattleManager.Instance?.UpdateSpecialDownGauge(Object, ratio);
        BreakParam.OnDamage = () => OnBreakParamDamage?.Invoke(BreakParam);
        BreakParam.OnEndChargeAction = () =>
        {
            var battle = BattleManager.Instance;
            if (!BreakParam.IsBreak) OnBreakParamChargeActionEnd?.Invoke();
            else if (battle?.CurrentPlayer is { } player)
            {
                SoundManager.Instance.PlayTakeSpecialDownVoice(player.SoundId);
            }
            battle?.HideSpecialDownGauge(Object);
        };
    }
}
