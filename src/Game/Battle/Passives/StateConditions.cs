/*
 * Passive-skill conditions that keep no state of their own: each IsSuccess call reads the battle
 * as it stands, so the result can change from one judging to the next. The number to compare with,
 * or the kind to look for, comes from the condition's data, mostly through Which. Where a manager
 * or character is needed and absent, the condition fails.
 */
namespace Tarnel.Battle;

public sealed class ComboCountCondition : PassiveSkillCondition
{
    public int TargetComboCount => Which;

    /// <summary>
    /// Reaching the count is enough. Without a BattleManager the comparison is with null and fails,
    /// even for a target of 0.
    /// </summary>
    public override bool IsSuccess() => BattleManager.Instance?.Combo.ComboCount >= TargetComboCount;
}

public sealed class InFieldCondition : PassiveSkillCondition
{
    public override bool IsSuccess() =>
        Character is { IsAlive: true } own && BattleManager.Instance?.IsActiveMember(own) == true;
}

public sealed class InWaterCondition : PassiveSkillCondition
{
    public override bool IsSuccess() => StageManager.Instance?.IsWet(Controller.Position) == true;
}

public sealed class SubCharacterCondition : PassiveSkillCondition
{
    /// <summary>
    /// Compared with false rather than negated, so that a missing BattleManager, which gives null,
    /// doesn't count as being off the field.
    /// </summary>
    public override bool IsSuccess() =>
        Character is { IsAlive: true } own && BattleManager.Instance?.IsActiveMember(own) == false;
}

public sealed class TargetedCondition : PassiveSkillCondition
{
    public override bool IsSuccess() =>
        Character is { } own && BattleManager.Instance?.IsTargetedCharacter(own) == true;
}

public sealed class NotTargetedCondition : PassiveSkillCondition
{
    /// <summary>
    /// Not simply the opposite of TargetedCondition: without a character or a BattleManager both
    /// fail.
    /// </summary>
    public override bool IsSuccess() =>
        Character is { } own && BattleManager.Instance?.IsTargetedCharacter(own) == false;
}

public sealed class LimitedAttributeTypeCondition : PassiveSkillCondition
{
    public override bool IsSuccess() => Character?.AttributeType == (AttributeType)Which;
}

public sealed class EfficacyAilmentTypeCondition : PassiveSkillCondition
{
    public override bool IsSuccess() => Controller.IsAilment((EfficacyAilmentType)Which);
}

/// <summary>Compares how much is left of a status with a share of it; equality holds both ways.</summary>
public abstract class StatusRatioCondition(bool isLower, bool ofTarget) : PassiveSkillCondition
{
    public StatusType StatusType => (StatusType)Which;
    /// <summary>
    /// The cast keeps the fraction; dividing whole numbers would turn a share below one into 0.
    /// </summary>
    public float Value => Data.IntValues[1] / (float)Ratios.Whole;

    public override bool IsSuccess()
    {
        // The target variants need an owner that is a character and has dealt; otherwise there is
        // no unit and both directions fail.
        var unit = !ofTarget ? Controller : Controller.IsCharacter && HasDealt ? Controller.TargetController : null;
        if (unit is null) return false;
        // A gauge's maximum is rounded down, and a full one must count as full.
        var whole = unit.Adjusted(StatusType);
        // With a maximum of 1050.7 a full gauge holds 1050: unfloored, the ratio would be about
        // 0.999 and miss a required share of 1.
        if (StatusType is StatusType.Hp or StatusType.Mp) whole = MathF.Floor(whole);
        // If both amounts are 0 the ratio is NaN, and neither comparison holds.
        var ratio = unit.Parameters.Current.StatusData.Value(StatusType) / whole;
        return isLower ? ratio <= Value : ratio >= Value;
    }
}

public sealed class StatusTypeLowerCondition() : StatusRatioCondition(isLower: true, ofTarget: false);

public sealed class StatusTypeHigherCondition() : StatusRatioCondition(isLower: false, ofTarget: false);

public sealed class AttackTargetLowerStatusTypeCondition() : StatusRatioCondition(isLower: true, ofTarget: true);

public sealed class AttackTargetHigherStatusTypeCondition() : StatusRatioCondition(isLower: false, ofTarget: true);
