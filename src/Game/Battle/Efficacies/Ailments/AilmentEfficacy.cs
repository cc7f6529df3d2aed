/*
 * Gives a unit the effect, sound or colour of an ailment while one of its type is held.
 * AilmentEfficacyController sets IsFirst before OnEnter and IsLast before OnExit; those two start
 * and end the effect for the first and the last alone, then pass on to OnFirst and OnLast, where a
 * subclass adds its own. Create picks the subclass by the data's type.
 */
namespace Tarnel.Battle;

/// <summary>An ailment shows its effect from the first of its type to the last.</summary>
public abstract class AilmentEfficacy(AilmentEfficacyData data, UnitController? sender, long effectId)
    : Efficacy(data.Id, data.Duration), IAilmentEfficacy
{
    private const float EffectFadeTime = 0.2f;

    public override EfficacyCategory EfficacyCategory => EfficacyCategory.Ailment;
    public EfficacyAilmentType AilmentType => Data.Type;
    public virtual IReadOnlyList<EfficacyAilmentType> IgnoreAilmentTypes => [];
    /// <summary>
    /// The highest of its type works; on a tie, the one held longer does.
    /// </summary>
    public virtual float CompareValue => Value;
    public float Rate => Data.Rate / (float)Ratios.Whole;
    /// <summary>
    /// Wears down the unit's durability against this type. From 100, two ailments of 40 leave 60
    /// and then 20 and are refused; a third would reach -20, so it takes hold.
    /// </summary>
    public int DurabilityDamage => Data.DurabilityDamage;
    public bool IsFirst { get; set; }
    public bool IsLast { get; set; }
    public UnitController? Sender => sender;

    protected AilmentEfficacyData Data { get; } = data;

    /// <summary>None for a type that battles don't know.</summary>
    public static AilmentEfficacy? Create(AilmentEfficacyData data, UnitController? sender) => data.Type switch
    {
        EfficacyAilmentType.Slow => new SlowEfficacy(data, sender),
        EfficacyAilmentType.Poison => new PoisonEfficacy(data, sender),
        EfficacyAilmentType.Sleep => new SleepEfficacy(data, sender),
        EfficacyAilmentType.Stun => new StunEfficacy(data, sender),
        EfficacyAilmentType.Blackout => new BlackoutEfficacy(data, sender),
        EfficacyAilmentType.Berserk => new BerserkEfficacy(data, sender),
        _ => null,
    };

    public sealed override void OnEnter()
    {
        if (!IsFirst) return;
        Controller.PlayVfx(effectId);
        OnFirst();
    }

    public sealed override void OnExit()
    {
        if (!IsLast) return;
        Controller.TriggerVfx(effectId, "UnlockLoop");
        Controller.ReserveDestroyVfx(effectId, EffectFadeTime);
        OnLast();
    }

    public override void OnPause() => Controller.StopVfx(effectId);
    public override void OnResume() => Controller.ReplayVfx(effectId);

    protected abstract void OnFirst();

    protected virtual void OnLast() { }
}

/// <summary>Its value is the factor of the unit's speeds.</summary>
public sealed class SlowEfficacy(AilmentEfficacyData data, UnitController? sender)
    : AilmentEfficacy(data, sender, 10500000000039)
{
    /// <summary>
    /// Needs two values: the first tells whether the second is the factor itself or a share of
    /// Ratios.Whole.
    /// </summary>
    public override float Value =>
        Data.IntValues[1] / (Data.IntValues[0] == (int)EfficacyValueType.Direct ? 1f : Ratios.Whole);

    /// <summary>
    /// A smaller factor slows more, so the sign is turned: 0.5 and 0.8 compare as -0.5 and -0.8,
    /// and 0.5 works.
    /// </summary>
    public override float CompareValue => -Value;

    protected override void OnFirst() => SoundManager.Instance.PlaySystemSe("BTL_SYS_EFFECT_SLOW");
}

public sealed class BerserkEfficacy(AilmentEfficacyData data, UnitController? sender)
    : AilmentEfficacy(data, sender, 10500000000169)
{
    private const long UnitMatEffectId = 10600000000020;

    protected override void OnFirst()
    {
        // The colour must come before the lock, because a locked UnitMaterialController takes new
        // values without passing them to the figures.
        Controller.ChangeColorProperty(UnitMatEffectId);
        Controller.LockColorProperty();
    }

    protected override void OnLast()
    {
        // Unlocked first, so that the reset can reach the figures.
        Controller.UnlockColorProperty();
        Controller.ResetColor();
    }
}
