using static Tarnel.Battle.AIEvent.Event;

namespace Tarnel.Battle;

// The conditions of events, and how a hit or a node's request cuts into what is running.
public sealed partial class AIController
{
    private readonly List<RequestEvent> _requestEvents = [];
    private readonly AIDataCache _waitPrediction = new(new AIData { Action = ActionLabel.WaitPrediction }, null);
    private InterruptState _interruptState;
    private InterruptType _queueInterruptType;
    private (UnitState State, bool IsDamage) _lastSeen;
    private bool _requestInterruptCurrentActions, _isTargetBehindMe;

    /// <summary>The skill that cures the ally it has found; 0 for none.</summary>
    private int _needExecSkillSlotId;

    public enum InterruptType { None, KnockBack, Damage }

    public enum InterruptState { None, Interrupting, WaitInterruptEnd }

    /// <summary>A node has asked that all nodes of the entry give up.</summary>
    public bool InterruptCurrentActions { get; private set; }

    /// <summary>The edge of the floor that it was last found to be near.</summary>
    public FloorHit? Edge { get; private set; }

    public bool IsInterrupting() => _interruptState == InterruptState.Interrupting;
    public void SoftInterrupt() => _interruptState = InterruptState.WaitInterruptEnd;
    public void RequestInterruptCurrentActions(bool isRequested) => _requestInterruptCurrentActions = isRequested;

    public void HardInterrupt()
    {
        _interruptState = InterruptState.Interrupting;
        ResetQueue();
    }

    public void QueueIntterupt(InterruptType type)
    {
        if (_queueInterruptType == InterruptType.None) _queueInterruptType = type;
    }

    /// <summary>It stays until the mode changes.</summary>
    public void AddRequestEvent(RequestEvent request)
    {
        if (!_requestEvents.Contains(request)) _requestEvents.Add(request);
    }

    /// <summary>Whether an event's condition holds now; of an ally's, that ally becomes whom the unit helps.</summary>
    public bool CheckEventCondition(AIEvent e) => e.When switch
    {
        NONE_CONDITION_CHECK or DAMAGE or KNOCK_BACK or ONCE_AT_START => true,
        HP_RANGE => HasHpIn(_unit, e),
        COMBAT_RANGE => IsInCombatRange(e),
        TARGET_IS_BEHIND_ME => _isTargetBehindMe,
        SP_FULL_TARGET_NOT_BOSS_HP_RANGE or SP_FULL_TARGET_BOSS_HP_RANGE =>
            _record is not null && IsEnough(ActionLabel.SpecialAttack)
            && _unit.TargetController is { IsEnemy: true } target
            && target.IsBoss == (e.When == SP_FULL_TARGET_BOSS_HP_RANGE) && HasHpIn(target, e),
        ALLY_EMERGENCY_HP_RANGE or ALLY_ABNORMAL_CONDITION => FindAlly(e),
        DEFEAT_ALL_ENEMY => BattleManager.Instance is { IsWin: true },
        BOSS_ON_STAGE => IsBossOnStage,
        NEAR_THE_EDGE => IsNearEdge(e.Value1),
        WEAK_POINT_HP_RANGE => _unit is EnemyUnitController { EnemyData: { } data } enemy
            && IsIn(100f * enemy.GetReceivedDamage(data.WeakPointDamageId) / enemy.Parameters.MaxHp, e),
        IN_PREDICTION => _character?.IsInsidePrediction() == true,
        INVADING_PREDICTION => _character?.IsAboutToInvadingPrediction() == true,
        IN_TARGET_SIGN => _character?.TestInsideTargetSign() == true,
        IN_IMPACT_POINT => _character?.TestInsideImpactPoint() == true,
        IN_GROUND_ATTACK_BULLET => _character?.TestInsideGroundAttackBullet() == true,
        SHOULD_SWITCH_BUDDY => ShouldSwitchBuddy(),
        ALIVE_ENEMY_COUNT_RANGE => CountOtherEnemies() is var count && e.Value1 <= count && count <= e.Value2,
        COMBAT_TIMER => _currentModeCache?.ElapseTime >= e.Value1,
        >= RESPONSE_EVENT_1 and <= RESPONSE_EVENT_3 =>
            _requestEvents.Contains((RequestEvent)(e.When - RESPONSE_EVENT_1)),
        _ => false,
    };

    /// <summary>One of those bosses before whom the party watches its step.</summary>
    public static bool IsBossOnStage =>
        BattleManager.Instance?.Enemies.Exists(static enemy => enemy.Data.ChangeAIBossFlag) == true;

    private static bool IsIn(float value, AIEvent e) => e.Value1 <= value && value < e.Value2;

    private static bool HasHpIn(UnitController unit, AIEvent e) =>
        IsIn(100f * unit.Parameters.CurrentHp / unit.Parameters.MaxHp, e);

    private static bool IsInTrouble(CharacterUnitController member, BattleSettings settings) =>
        (member.IsAlive && member.Parameters.CurrentHpRatio() <= settings.CrisisAlertRange)
        || !(member.CanPayFor(1) || member.CanPayFor(2));

    private static bool Cures(EfficacyCommonType cure, EfficacyAilmentType ailment) => (cure, ailment) is
        (EfficacyCommonType.RecoveryAilmentAll, _)
        or (EfficacyCommonType.RecoverySlow, EfficacyAilmentType.Slow)
        or (EfficacyCommonType.RecoveryPoison, EfficacyAilmentType.Poison)
        // From sleep on, both lists have the same order.
        || (ailment is >= EfficacyAilmentType.Sleep and <= EfficacyAilmentType.Fluvo
            && cure == EfficacyCommonType.RecoverySleep + (ailment - EfficacyAilmentType.Sleep));

    private bool CheckEventCondition(AIEventCache cache)
    {
        if (cache.Event.When is NOT_DEFINE or PLAYABLE)
        {
            DefaultLogger.LogError($"{Tag}[AI] NO DEFINE EVENT : {cache.Event.When}");
        }
        if (cache.ModeAtOnce) return false;
        cache.ModeAtOnce = cache.Event.When == ONCE_AT_START;
        return CheckEventCondition(cache.Event);
    }

    private bool IsInCombatRange(AIEvent e)
    {
        if (!_unit.HasTarget())
        {
            AiLogger.Log($"{Tag}[AI] COMBAT_RANGE ターゲットなし");
            return false;
        }
        var distance = _unit.GetTargetDistance();
        AiLogger.Log(
            $"{Tag}[AI] COMBAT_RANGE ターゲットあり: Distance({distance:F}) Range({e.Value1} - {e.Value2})");
        return IsIn(distance, e);
    }

    private bool FindAlly(AIEvent e)
    {
        foreach (var ally in Living(enemies: _unit.IsEnemy))
        {
            if (!(e.When == ALLY_EMERGENCY_HP_RANGE ? HasHpIn(ally, e) : CheckCondition(ally))) continue;
            _unit.AllyTargetController = ally;
            return true;
        }
        return false;
    }

    private bool CheckCondition(UnitController ally)
    {
        for (var ailment = EfficacyAilmentType.Slow; ailment <= EfficacyAilmentType.Berserk; ailment++)
        {
            if (ally.IsAilment(ailment) && (_needExecSkillSlotId = FindRecoverySkillSlotId(ailment)) > 0) return true;
        }
        return false;
    }

    private int FindRecoverySkillSlotId(EfficacyAilmentType ailment)
    {
        for (var slot = 1; slot <= 2; slot++)
        {
            if (_character?.GetSkillData(slot)?.EfficacyGroupData is not { } group) continue;
            foreach (var (_, data) in group.EfficacyList)
            {
                if (data?.CommonEfficacyData is { } common && Cures(common.Type, ailment)) return slot;
            }
        }
        return 0;
    }

    private bool IsNearEdge(float distance)
    {
        Edge = WalkableFloor.Current is { } floor && floor.FindClosestEdge(_unit.Position, out var hit) ? hit : null;
        return Edge?.Distance <= distance;
    }

    /// <summary>Also those that can't be aimed at for now, such as one that has dug itself in.</summary>
    private int CountOtherEnemies()
    {
        var count = 0;
        foreach (var enemy in BattleManager.Instance?.Enemies ?? [])
        {
            if (enemy is { CurrentHp: > 0, Ctrl: { IsEscaped: false } unit } && unit != _unit) count++;
        }
        return count;
    }

    private bool ShouldSwitchBuddy() =>
        _record is { StrategySwitchType: not StrategySwitchType.NotAllowed } && BattleManager.Instance is { } battle
        && IsInTrouble(_character!, battle.BattleSettings)
        && _character!.BattleTeamData is { } team && battle.CheckCanMemberSwitch(team.SlotId, out var next)
        && team.GetByActiveType(next) is { Ctrl: { } unit } buddy && !IsInTrouble(unit, battle.BattleSettings)
        && buddy.CombatPower >= battle.RecommendCombatPower;

    private void SetInterruptCurrentActions(bool isOn)
    {
        if (isOn != InterruptCurrentActions) AiLogger.Log($"{Tag} F:({World.Frame}) InterruptCurrentActions:{isOn}");
        InterruptCurrentActions = isOn;
    }

    private void WatchForHits()
    {
        if (_unit.UnitState == UnitState.KnockBack && _lastSeen.State != UnitState.KnockBack)
        {
            QueueIntterupt(InterruptType.KnockBack);
        }
        if (_unit.IsDamage && !_lastSeen.IsDamage) QueueIntterupt(InterruptType.Damage);
        _lastSeen = (_unit.UnitState, _unit.IsDamage);
    }

    /// <summary>Any interrupt event answers either kind of hit; while none fires, the hit stays noted.</summary>
    private void CheckInterrupt()
    {
        if (_requestInterruptCurrentActions)
        {
            _requestInterruptCurrentActions = false;
            if (InterruptCurrentActions)
            {
                AiLogger.Log($"{Tag} 実行中:requestInterruptCurrentActionsをキャンセル");
                return;
            }
            SetInterruptCurrentActions(true);
            HardInterrupt();
            Queue(_waitPrediction);
            _queueInterruptType = InterruptType.None;
        }
        if (_interruptState != InterruptState.None) _queueInterruptType = InterruptType.None;
        if (_queueInterruptType == InterruptType.None) return;
        foreach (var cache in _currentModeCache!.Events)
        {
            if (cache.Event.InterruptType == InterruptType.None || !Fires(cache)) continue;
            AiLogger.Log($"{Tag}[{(cache.Event.ForceInterrupt ? "HARD" : "SOFT")}] 割込イベント{cache.Event.Id}");
            if (cache.Event.ForceInterrupt) HardInterrupt();
            else SoftInterrupt();
            if (cache.Event.ForceInterrupt) _currentEventCache = cache;
            (cache.IntervalTime, _queueInterruptType) = (cache.Event.IntervalTime, InterruptType.None);
            QueueAIData(cache, ignoresIntervals: true);
            return;
        }
    }
}
