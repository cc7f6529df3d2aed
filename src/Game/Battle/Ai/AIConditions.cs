/*
 * Tells an AIController whether the condition of an event holds. The lottery and the interrupts
 * come in through the overload that takes an AIEventCache, which keeps a one-time event from
 * passing twice and then asks the switch over the event's When. Some checks leave results for the
 * action that follows: FindAlly sets the unit's ally, CheckCondition the slot of the skill that
 * cures it, and IsNearEdge the edge. A check can therefore change the mind or its unit even when
 * it is only meant as a question.
 */
using static Tarnel.Battle.AIEvent.Event;

namespace Tarnel.Battle;

/// <summary>When an event of a mind is due.</summary>
public sealed class AIConditions(AIController mind)
{
    /// <summary>The edge of the floor that it was last found to be near.</summary>
    public FloorHit? Edge { get; private set; }

    /// <summary>
    /// Whether an event's condition holds now. Where it is about allies, the unit will help the one for whom it holds.
    /// </summary>
    public bool CheckEventCondition(AIEvent e) => e.When switch
    {
        NONE_CONDITION_CHECK or DAMAGE or KNOCK_BACK or ONCE_AT_START => true,
        HP_RANGE => HasHpIn(mind.Unit, e),
        COMBAT_RANGE => IsInCombatRange(e),
        TARGET_IS_BEHIND_ME => mind.IsTargetBehindMe,
        SP_FULL_TARGET_NOT_BOSS_HP_RANGE or SP_FULL_TARGET_BOSS_HP_RANGE =>
            mind.Record is not null && mind.Means.IsEnough(ActionLabel.SpecialAttack)
            && mind.Unit.TargetController is { IsEnemy: true } target
            && target.IsBoss == (e.When == SP_FULL_TARGET_BOSS_HP_RANGE) && HasHpIn(target, e),
        ALLY_EMERGENCY_HP_RANGE or ALLY_ABNORMAL_CONDITION => FindAlly(e),
        DEFEAT_ALL_ENEMY => BattleManager.Instance is { IsWin: true },
        BOSS_ON_STAGE => IsBossOnStage,
        NEAR_THE_EDGE => IsNearEdge(e.Value1),
        WEAK_POINT_HP_RANGE => mind.Unit is EnemyUnitController { EnemyData: { } data } enemy
            && IsIn(100f * enemy.GetReceivedDamage(data.WeakPointDamageId)
                / enemy.Parameters.MaxHp / enemy.Steadiness.Factor, e),
        IN_PREDICTION => mind.Character?.IsInsidePrediction() == true,
        INVADING_PREDICTION => mind.Character?.IsAboutToInvadingPrediction() == true,
        IN_TARGET_SIGN => mind.Character?.TestInsideTargetSign() == true,
        IN_IMPACT_POINT => mind.Character?.TestInsideImpactPoint() == true,
        IN_GROUND_ATTACK_BULLET => mind.Character?.TestInsideGroundAttackBullet() == true,
        SHOULD_SWITCH_BUDDY => ShouldSwitchBuddy(),
        ALIVE_ENEMY_COUNT_RANGE => CountOtherEnemies() is var count && e.Value1 <= count && count <= e.Value2,
        COMBAT_TIMER => mind.ModeCache?.ElapseTime >= e.Value1,
        PARTY_IS_UP_AGAIN =>
            mind.ModeCache is { HasSeenNobody: true } && mind.Targets.Living(enemies: !mind.Unit.IsEnemy).Count > 0,
        >= RESPONSE_EVENT_1 and <= RESPONSE_EVENT_3 =>
            mind.RequestEvents.Contains((RequestEvent)(e.When - RESPONSE_EVENT_1)),
        _ => false,
    };

    /// <summary>One of those bosses before whom the party watches its step.</summary>
    public static bool IsBossOnStage =>
        BattleManager.Instance?.Enemies.Exists(static enemy => enemy.Data.ChangeAIBossFlag) == true;

    /// <summary>
    /// The lower end belongs to the range and the upper one does not. For 0 to 30, a unit with 299
    /// of 1000 HP (29.9) passes and one with 300 does not; a range that ends at 100 leaves out full
    /// health.
    /// </summary>
    private static bool IsIn(float value, AIEvent e) => e.Value1 <= value && value < e.Value2;

    private static bool HasHpIn(UnitController unit, AIEvent e) =>
        IsIn(100f * unit.Parameters.CurrentHp / unit.Parameters.MaxHp, e);

    /// <summary>
    /// Two separate reasons: low health, which counts only for the living, or too little to pay for
    /// either of the skills 1 and 2. Being able to pay for one of them is enough to avoid the
    /// second.
    /// </summary>
    private static bool IsInTrouble(CharacterUnitController member, BattleSettings settings) =>
        (member.IsAlive && member.Parameters.CurrentHpRatio() <= settings.CrisisAlertRange)
        || !(member.CanPayFor(1) || member.CanPayFor(2));

    /// <summary>
    /// The last case works by distance: the ailment two places after Sleep is cured by the type two
    /// places after RecoverySleep. A value put into one enum but not into the other would shift the
    /// pairs behind it. An ailment after Fluvo is cured by RecoveryAilmentAll alone.
    /// </summary>
    private static bool Cures(EfficacyCommonType cure, EfficacyAilmentType ailment) => (cure, ailment) is
        (EfficacyCommonType.RecoveryAilmentAll, _)
        or (EfficacyCommonType.RecoverySlow, EfficacyAilmentType.Slow)
        or (EfficacyCommonType.RecoveryPoison, EfficacyAilmentType.Poison)
        // From sleep on, cures are listed in the order of the ailments.
        || (ailment is >= EfficacyAilmentType.Sleep and <= EfficacyAilmentType.Fluvo
            && cure == EfficacyCommonType.RecoverySleep + (ailment - EfficacyAilmentType.Sleep));

    internal bool CheckEventCondition(AIEventCache cache)
    {
        if (cache.Event.When is NOT_DEFINE or PLAYABLE)
        {
            DefaultLogger.LogError($"{mind.Tag}[AI] NO DEFINE EVENT : {cache.Event.When}");
        }
        if (cache.ModeAtOnce) return false;
        // The flag is set by the first check of a ONCE_AT_START event, whether or not an entry can
        // then be queued. It lasts as long as the cache, so changing modes does not clear it.
        cache.ModeAtOnce = cache.Event.When == ONCE_AT_START;
        return CheckEventCondition(cache.Event);
    }

    private bool IsInCombatRange(AIEvent e)
    {
        if (!mind.Unit.HasTarget())
        {
            AiLogger.Log($"{mind.Tag}[AI] COMBAT_RANGE ターゲットなし");
            return false;
        }
        var distance = mind.Unit.GetTargetDistance();
        AiLogger.Log(
            $"{mind.Tag}[AI] COMBAT_RANGE ターゲットあり: Distance({distance:F}) Range({e.Value1} - {e.Value2})");
        return IsIn(distance, e);
    }

    /// <summary>
    /// Looks through the living of the unit's own side and stops at the first who fits, not at the
    /// one in greatest need.
    /// </summary>
    private bool FindAlly(AIEvent e)
    {
        foreach (var ally in mind.Targets.Living(enemies: mind.Unit.IsEnemy))
        {
            if (!(e.When == ALLY_EMERGENCY_HP_RANGE ? HasHpIn(ally, e) : CheckCondition(ally))) continue;
            mind.Unit.AllyTargetController = ally;
            return true;
        }
        return false;
    }

    private bool CheckCondition(UnitController ally)
    {
        for (var ailment = EfficacyAilmentType.Slow; ailment <= EfficacyAilmentType.Berserk; ailment++)
        {
            // Besides answering, this notes the slot, which SetActionTemplateObject later puts in
            // place of a written skill label. An ailment that no skill cures is passed over, so a
            // later one of the same ally can still count.
            if (ally.IsAilment(ailment) && (mind.NeedExecSkillSlotId = FindRecoverySkillSlotId(ailment)) > 0) return true;
        }
        return false;
    }

    /// <summary>
    /// Returns the lower of the two slots if both hold a cure, and 0 if neither does or the unit is
    /// no character. It doesn't ask whether the skill can be paid for.
    /// </summary>
    private int FindRecoverySkillSlotId(EfficacyAilmentType ailment)
    {
        for (var slot = 1; slot <= 2; slot++)
        {
            if (mind.Character?.GetSkillData(slot)?.EfficacyGroupData is not { } group) continue;
            foreach (var (_, data) in group.EfficacyList)
            {
                if (data?.CommonEfficacyData is { } common && Cures(common.Type, ailment)) return slot;
            }
        }
        return 0;
    }

    private bool IsNearEdge(float distance)
    {
        Edge = WalkableFloor.Current is { } floor && floor.FindClosestEdge(mind.Unit.Position, out var hit) ? hit : null;
        // Without a floor or an edge this compares null, which gives false. An edge that is too
        // far away stays in Edge all the same.
        return Edge?.Distance <= distance;
    }

    /// <summary>Also those that can't be aimed at for now, such as one that has dug itself in.</summary>
    private int CountOtherEnemies()
    {
        // ALIVE_ENEMY_COUNT_RANGE includes both ends, unlike IsIn: 1 to 2 holds for two others.
        // Without a battle the count is 0.
        var count = 0;
        foreach (var enemy in BattleManager.Instance?.Enemies ?? [])
        {
            if (enemy is { CurrentHp: > 0, Ctrl: { IsEscaped: false } unit } && unit != mind.Unit) count++;
        }
        return count;
    }

    /// <summary>
    /// The cheap refusals come first. A record is taken to mean that Character is set. The buddy
    /// must be out of trouble by the same measure, and strong enough for the battle.
    /// </summary>
    private bool ShouldSwitchBuddy() =>
        mind.Record is { StrategySwitchType: not StrategySwitchType.NotAllowed } && BattleManager.Instance is { } battle
        && IsInTrouble(mind.Character!, battle.BattleSettings)
        && mind.Character!.BattleTeamData is { } team && battle.CheckCanMemberSwitch(team.SlotId, out var next)
        && team.GetByActiveType(next) is { Ctrl: { } unit } buddy && !IsInTrouble(unit, battle.BattleSettings)
        && buddy.CombatPower >= battle.RecommendCombatPower;
}
