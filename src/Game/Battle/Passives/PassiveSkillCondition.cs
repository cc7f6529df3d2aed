/*
 * Defines what a passive skill's condition must answer and gives conditions their common base.
 * Create picks the class from the data's type and then hands it the data; the owner has to be set
 * through Controller before IsSuccess is asked. Subclasses judge by way of Character, Which and
 * HasDealt, and override the other hooks only if they need them. IsSuccess leaves Rate out, so
 * whoever asks has to apply the chance.
 */
namespace Tarnel.Battle;

/// <summary>Watches one event or one value of its owner and answers whether it holds now; it applies nothing.</summary>
public interface IPassiveSkillCondition
{
    long PassiveSkillConditionId { get; }
    /// <summary>
    /// Has to be set before the first IsSuccess, as conditions read their owner without a check for
    /// null.
    /// </summary>
    UnitController Controller { set; }
    PassiveSkillConditionType Type { get; }

    /// <summary>The chance, from 0 to 1, that it counts when it holds.</summary>
    float Rate { get; }

    /// <summary>
    /// Answers for this moment only, and conditions about hits see just those of the current frame.
    /// </summary>
    bool IsSuccess();

    /// <summary>Called late in each frame.</summary>
    void OnUpdate();

    /// <summary>The owner is back after a fall.</summary>
    void OnRecover();
    void OnDestroy();
}

public abstract class PassiveSkillCondition : IPassiveSkillCondition
{
    /// <summary>
    /// Like Type and Rate, this reads Data and so works only on a condition that came from Create.
    /// </summary>
    public long PassiveSkillConditionId => Data.Id;
    public UnitController Controller { get; set; } = null!;
    public PassiveSkillConditionType Type => Data.Type;
    /// <summary>
    /// The data holds whole numbers in ten-thousandths, so 2500 becomes 0.25. Without the cast,
    /// integer division would turn each chance below the whole into 0.
    /// </summary>
    public float Rate => Data.Rate / (float)Ratios.Whole;

    /// <summary>
    /// Only Create fills it. Which takes the first of its IntValues, so data for a type that reads
    /// Which must have at least one value, or the access throws.
    /// </summary>
    protected PassiveSkillConditionData Data { get; private set; } = null!;
    /// <summary>
    /// Null when the owner isn't a character, such as an enemy; subclasses match it with a pattern
    /// that is then false.
    /// </summary>
    protected CharacterUnitController? Character => Controller as CharacterUnitController;

    /// <summary>Its first parameter, which most read as a member of an enumeration.</summary>
    protected int Which => Data.IntValues[0];

    /// <summary>Whether the owner's hits landed in this frame.</summary>
    protected bool HasDealt => Controller.AttackCollection.Count > 0;

    /// <summary>None for the types that battles don't judge.</summary>
    public static PassiveSkillCondition? Create(PassiveSkillConditionData data)
    {
        // The object exists before it gets its data, so a condition can't read Data or Which in
        // its constructor. For a type without a class nothing is assigned and the caller receives
        // null.
        var condition = Create(data.Type);
        condition?.Data = data;
        return condition;
    }

    public abstract bool IsSuccess();
    /// <summary>
    /// These three do nothing by default, which suits a condition that works out its answer afresh
    /// each time. One that keeps a count or a time between frames overrides them.
    /// </summary>
    public virtual void OnUpdate() { }
    public virtual void OnRecover() { }
    public virtual void OnDestroy() { }

    /// <summary>
    /// Makes a new object at each call, so what a condition remembers isn't shared between owners.
    /// A new type needs its line here, or Create returns null for it.
    /// </summary>
    private static PassiveSkillCondition? Create(PassiveSkillConditionType type) => type switch
    {
        PassiveSkillConditionType.QuestStart => new QuestStartCondition(),
        PassiveSkillConditionType.StageStart => new StageStartCondition(),
        PassiveSkillConditionType.RegularIntervals => new RegularIntervalsCondition(),
        PassiveSkillConditionType.StageEnd => new StageEndCondition(),
        PassiveSkillConditionType.OnDamage => new OnDamageCondition(),
        PassiveSkillConditionType.EnemyTypeByDamage => new EnemyTypeByDamageCondition(),
        PassiveSkillConditionType.EfficacyAilmentTypeByDamage => new EfficacyAilmentTypeByDamageCondition(),
        PassiveSkillConditionType.OnAttack => new OnAttackCondition(),
        PassiveSkillConditionType.AttackCategoryByAttack => new AttackCategoryByAttackCondition(),
        PassiveSkillConditionType.AttributeTypeByAttack => new AttributeTypeByAttackCondition(),
        PassiveSkillConditionType.EnemyTypeByAttack => new EnemyTypeByAttackCondition(),
        PassiveSkillConditionType.EfficacyAilmentTypeByAttack => new EfficacyAilmentTypeByAttackCondition(),
        PassiveSkillConditionType.Critical => new CriticalCondition(),
        PassiveSkillConditionType.DefeatEnemy => new DefeatEnemyCondition(),
        PassiveSkillConditionType.ComboCount => new ComboCountCondition(),
        PassiveSkillConditionType.Dead => new DeadCondition(),
        PassiveSkillConditionType.InField => new InFieldCondition(),
        PassiveSkillConditionType.SubCharacter => new SubCharacterCondition(),
        PassiveSkillConditionType.Targeted => new TargetedCondition(),
        PassiveSkillConditionType.NotTargeted => new NotTargetedCondition(),
        PassiveSkillConditionType.LimitedAttributeType => new LimitedAttributeTypeCondition(),
        PassiveSkillConditionType.EfficacyAilmentType => new EfficacyAilmentTypeCondition(),
        PassiveSkillConditionType.LowerStatusType => new StatusTypeLowerCondition(),
        PassiveSkillConditionType.HigherStatusType => new StatusTypeHigherCondition(),
        PassiveSkillConditionType.AttackGroupByAttack => new AttackGroupByAttackCondition(),
        PassiveSkillConditionType.WeaponTypeByAttack => new WeaponTypeByAttackCondition(),
        PassiveSkillConditionType.AttackGroupByActive => new AttackGroupByActiveCondition(),
        PassiveSkillConditionType.AttackTargetLowerStatusType => new AttackTargetLowerStatusTypeCondition(),
        PassiveSkillConditionType.AttackTargetHigherStatusType => new AttackTargetHigherStatusTypeCondition(),
        PassiveSkillConditionType.InWater => new InWaterCondition(),
        _ => null,
    };
}
