namespace Tarnel.Models;

/// <summary>What passive skills add outside battle: lasting changes of a status that depend on no condition.</summary>
public static class PassiveEffects
{
    public static bool IsAlwaysOn(this Masters masters, MasterPassiveSkill? skill)
    {
        return skill is not null
            && IsNone(skill.MasterPassiveSkillConditionId1)
            && IsNone(skill.MasterPassiveSkillConditionId2)
            && IsNone(skill.MasterPassiveSkillConditionId3);

        bool IsNone(long id) =>
            masters.PassiveSkillCondition.Find(id) is { PassiveSkillConditionType: PassiveSkillConditionType.Invalid };
    }

    /// <summary>Those of a group that name a status efficacy.</summary>
    public static IEnumerable<(EfficacyTarget Target, long Id)> StatusSlots(this MasterEfficacyGroup group) =>
        group.Slots().Where(slot => slot.Category == EfficacyCategory.Status).Select(slot => (slot.Target, slot.Id));

    public static bool LastsFor(this MasterEfficacyStatus row, EfficacyStatusType type) =>
        row.Duration == 0 && row.EfficacyStatusType == type;

    /// <summary>What a value adds to a base, before rounding.</summary>
    public static float Bonus(EfficacyValueType type, int value, int baseValue) =>
        type == EfficacyValueType.Direct ? value : (long)(value - Ratios.Whole) * baseValue / (float)Ratios.Whole;

    /// <summary>11500 is 15.</summary>
    public static float Percent(int ratio) => (ratio - Ratios.Whole) / 100f;
}
