/*
 * Builds common efficacies from their data rows and gives them shared plumbing. Create picks the
 * class by type; CommonEfficacyController then sets Controller and calls OnEnter, so a constructor
 * can't use Controller yet. IntervalEfficacy turns OnEnter and OnStay into calls of Work, which
 * its subclasses fill in. What a slot of Data.IntValues or Data.FloatValues means depends on the
 * class that reads it.
 */
namespace Tarnel.Battle;

public abstract class CommonEfficacy(CommonEfficacyData data) : Efficacy(data.Id, data.Duration), ICommonEfficacy
{
    protected const long RecoveryUnitMatEffectId = 10600000000005;

    public override EfficacyCategory EfficacyCategory => EfficacyCategory.Common;
    public EfficacyCommonType CommonType => Data.Type;

    protected CommonEfficacyData Data { get; } = data;

    /// <summary>None for a type that battles don't know.</summary>
    public static CommonEfficacy? Create(CommonEfficacyData data, UnitController? sender) => data.Type switch
    {
        EfficacyCommonType.RecoveryHp => new RecoveryHpEfficacy(data, sender),
        EfficacyCommonType.RecoveryMp => new RecoveryMpEfficacy(data, sender),
        EfficacyCommonType.RecoveryHPByAttack => new RecoveryHPByAttackEfficacy(data),
        EfficacyCommonType.RecoveryAilmentAll => new RecoveryAilmentAll(data),
        EfficacyCommonType.RecoveryPoison => new RecoveryAilment(data, EfficacyAilmentType.Poison),
        EfficacyCommonType.RecoverySlow => new RecoveryAilment(data, EfficacyAilmentType.Slow),
        EfficacyCommonType.RecoverySleep => new RecoveryAilment(data, EfficacyAilmentType.Sleep),
        EfficacyCommonType.RecoveryStun => new RecoveryAilment(data, EfficacyAilmentType.Stun),
        EfficacyCommonType.RecoveryBlackout => new RecoveryAilment(data, EfficacyAilmentType.Blackout),
        EfficacyCommonType.SuperArmor => new SuperArmorEfficacy(data),
        EfficacyCommonType.AddChargePoint => new AddChargePointEfficacy(data),
        EfficacyCommonType.ComboTimerUp => new ComboTimerUpEfficacy(data),
        EfficacyCommonType.PassiveSkill => new PassiveSkillEfficacy(data),
        EfficacyCommonType.Damage => new DamageEfficacy(data, sender),
        _ => null,
    };

    public virtual void OnDamage() { }

    /// <summary>
    /// A number other than 0 is true; the index must lie within the row, or the read throws.
    /// </summary>
    protected bool Flag(int index) => Data.IntValues[index] != 0;

    /// <summary>Tells the other players of a room what was worked out here.</summary>
    protected void Updated(int amount, bool first = false, bool second = false, bool third = false,
        UnitController? sender = null) =>
        Controller.OnEfficacyUpdated?.Invoke(EfficacyCategory.Common, CommonType, amount, first, second, third, sender);
}

/// <summary>Works at once, unless it is delayed, and again after each interval; also off the field.</summary>
public abstract class IntervalEfficacy(CommonEfficacyData data, int delayFlag) : CommonEfficacy(data)
{
    private float _elapsedTime;

    public override bool InactiveUpdate => true;
    public float Interval => Data.FloatValues[0];
    /// <summary>
    /// Without an interval the flag is ignored: OnStay would never call Work then, and a delayed
    /// efficacy would do nothing at all.
    /// </summary>
    public bool IsDelay => Flag(delayFlag) && Interval > 0;

    public override void OnEnter()
    {
        if (!IsDelay && !Controller.DisableParametersUpdate) Work(isFirst: true, paused: false);
    }

    public override void OnStay(bool paused)
    {
        if (Interval <= 0) return;
        _elapsedTime += BattleClocks.BattleDeltaTime;
        if (_elapsedTime <= Interval) return;
        // Counting starts again from zero, so the overshoot is dropped: with steps of 0.03 and an
        // interval of 1, work falls on the 34th step, at 1.02. The reset comes before the check
        // below, so a blocked turn is skipped and not made up later.
        _elapsedTime = 0;
        if (!Controller.DisableParametersUpdate) Work(isFirst: false, paused);
    }

    protected abstract void Work(bool isFirst, bool paused);
}
