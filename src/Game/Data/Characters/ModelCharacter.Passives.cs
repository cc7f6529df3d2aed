/*
 * Works out which passive skills a character has at a given limit break count, and what they and
 * the weapon's skill add to a status. A count becomes a level, the level picks a master row, and
 * the row's efficacy group yields the efficacies that last. GetPassiveSkillTotalParam combines
 * those of both skills, while GetWeaponPassiveSkillTotalParam walks the group of the equipped
 * weapon's skill. Both paths end in LastingStatus, which filters by status type, and both take
 * from the caller the value that bonuses are reckoned on.
 */
namespace Tarnel.Models;

public enum PassiveSkillNumber { None, PassiveSkill1, PassiveSkill2 }

// Two passive skills, learnt through limit breaks, and that of the weapon.
public sealed partial class ModelCharacter
{
    /// <summary>The first skill, then the two levels of the second.</summary>
    private readonly MasterPassiveSkill?[] _passiveSkills;

    /// <summary>0 while it isn't learnt.</summary>
    public int GetPassiveSkillLevel(PassiveSkillNumber number, int limitBreakCount) => (number, limitBreakCount) switch
    {
        (PassiveSkillNumber.PassiveSkill1, >= 1) => 1,
        (PassiveSkillNumber.PassiveSkill2, >= 6) => 2,
        (PassiveSkillNumber.PassiveSkill2, >= 3) => 1,
        _ => 0,
    };

    /// <summary>
    /// With false it reads BeforeLimitBreakCount, which stays 0, and so gives level 0, until a
    /// model takes over from an earlier one or a caller sets it.
    /// </summary>
    public int GetPassiveSkillLevel(PassiveSkillNumber number, bool isCurrentLevel = true) =>
        GetPassiveSkillLevel(number, isCurrentLevel ? CurrentLimitBreakCount : BeforeLimitBreakCount);

    /// <summary>
    /// The first skill sits at index 0, and for the second the level is itself the index: 3 limit
    /// breaks give level 1 and entry 1, 6 give level 2 and entry 2. The check for a level above 0
    /// must come first, or an unlearnt second skill would pick the first skill's row. Null also
    /// comes back where the master names no skill for that entry.
    /// </summary>
    public MasterPassiveSkill? GetMasterPassiveSkill(PassiveSkillNumber number, int limitBreakCount) =>
        GetPassiveSkillLevel(number, limitBreakCount) is var level and > 0
            ? _passiveSkills[number == PassiveSkillNumber.PassiveSkill1 ? 0 : level]
            : null;

    public MasterPassiveSkill? CurrentMasterPassiveSkill(PassiveSkillNumber number) =>
        GetMasterPassiveSkill(number, CurrentLimitBreakCount);

    public long GetPassiveSkillId(PassiveSkillNumber number) =>
        CurrentMasterPassiveSkill(number)?.MasterPassiveSkillId ?? 0;

    public string GetPassiveSkillName(PassiveSkillNumber number, int limitBreakCount) =>
        GetMasterPassiveSkill(number, limitBreakCount)?.Name ?? "";

    public string GetPassiveSkillDescription(PassiveSkillNumber number, int limitBreakCount) =>
        GetMasterPassiveSkill(number, limitBreakCount)?.Description ?? "";

    public long GetMasterEfficacyGroupIdByPassiveSkill(PassiveSkillNumber number) =>
        CurrentMasterPassiveSkill(number)?.MasterEfficacyGroupId ?? 0;

    public bool ShouldCalculatePassiveSkillEffect(MasterPassiveSkill? skill) => Masters.IsAlwaysOn(skill);

    public bool ShouldCalculatePassiveSkillEffect(PassiveSkillNumber number) =>
        Masters.IsAlwaysOn(CurrentMasterPassiveSkill(number));

    public List<MasterEfficacyStatus> GetMasterEfficacyStatusList(
        PassiveSkillNumber number, EfficacyStatusType checkType)
    {
        var groupId = GetMasterEfficacyGroupIdByPassiveSkill(number);
        // Group id 0 covers a skill that isn't learnt, has no row or names no group. Testing it
        // first means that the second check only runs for a skill that exists.
        if (groupId == 0 || !ShouldCalculatePassiveSkillEffect(number)) return [];
        var group = Masters.EfficacyGroup.Find(groupId).OrLog("Not Found MasterEfficacyGroupId {0}", groupId);
        // Lazy: the lookups run when the next line spreads the rows, and OfType there drops the
        // slots that gave null.
        var rows = group?.StatusSlots().Select(slot => GetMasterEfficacyStatus(slot.Target, slot.Id, checkType));
        return [.. rows?.OfType<MasterEfficacyStatus>() ?? []];
    }

    /// <summary>
    /// AllyMyTeam counts here and AllyMyPartyActive doesn't; GetAdditionalStatus, which serves the
    /// weapon, has it the other way round.
    /// </summary>
    public MasterEfficacyStatus? GetMasterEfficacyStatus(
        EfficacyTarget target, long id, EfficacyStatusType checkType) =>
        target is EfficacyTarget.Self or EfficacyTarget.AllyAll or EfficacyTarget.AllyMyTeam
            ? LastingStatus(id, checkType)
            : null;

    /// <summary>
    /// Left unrounded so that GetPassiveSkillTotalParam can add up fractions and round only once.
    /// </summary>
    public float GetEfficacyParamToFloat(MasterEfficacyStatus efficacy, int baseParam) =>
        PassiveEffects.Bonus(efficacy.EfficacyValueType, efficacy.Value, baseParam);

    public int GetEfficacyParam(MasterEfficacyStatus efficacy, int baseParam) =>
        (int)MathF.Ceiling(GetEfficacyParamToFloat(efficacy, baseParam));

    /// <summary>Efficacies of slot 0 add up; of those that share another slot only the greatest counts.</summary>
    public int GetPassiveSkillTotalParam(EfficacyStatusType checkType, int baseParam)
    {
        var first = GetMasterEfficacyStatusList(PassiveSkillNumber.PassiveSkill1, checkType);
        var second = GetMasterEfficacyStatusList(PassiveSkillNumber.PassiveSkill2, checkType);
        // Except keeps a row that both skills list from counting twice; it also drops repeats
        // within the second skill, but not within the first. With 10.2 and 5.3 in slot 0, and 4
        // and 7 in slot 3, the total is 15.5 + 7 = 22.5, returned as 23.
        var total = first.Concat(second.Except(first))
            .GroupBy(row => row.Slot, row => GetEfficacyParamToFloat(row, baseParam))
            .Sum(slot => slot.Key == 0 ? slot.Sum() : slot.Max());
        return (int)MathF.Ceiling(total);
    }

    /// <summary>Unlike its own skills: other targets count, slots don't, and each efficacy is rounded up.</summary>
    public int GetWeaponPassiveSkillTotalParam(EfficacyStatusType checkType, int baseParam)
    {
        // Without a weapon of the player's the id is 0, so this ordinary case ends before any
        // lookup or log entry.
        if (EquippedWeaponMasterPassiveSkillId == 0) return 0;
        var skill = Masters.PassiveSkill.Find(EquippedWeaponMasterPassiveSkillId)
            .OrLog("MasterPassiveSkillIdが見つかりません MasterWeaponId : {0}", EquippedMasterWeaponId);
        if (skill is null) return 0;
        var group = Masters.EfficacyGroup.Find(skill.MasterEfficacyGroupId)
            .OrLog("MasterEfficacyGroupIdが見つかりません : {0}", skill.MasterEfficacyGroupId);
        if (group is null || !Masters.IsAlwaysOn(skill)) return 0;
        // Rounding happens per slot: bonuses of 10.2 and 5.3 give 11 + 6 = 17, where rounding
        // their sum would give 16.
        return group.StatusSlots().Sum(slot => GetAdditionalStatus(slot.Target, slot.Id, checkType, baseParam));
    }

    public int GetAdditionalStatus(EfficacyTarget target, long id, EfficacyStatusType checkType, int baseParam) =>
        target is EfficacyTarget.Self or EfficacyTarget.AllyMyPartyActive or EfficacyTarget.AllyAll
        && LastingStatus(id, checkType) is { } row
            ? GetEfficacyParam(row, baseParam)
            : 0;

    private MasterEfficacyStatus? LastingStatus(long id, EfficacyStatusType type)
    {
        // A missing row is logged as a data error, whereas one that fails LastsFor is an ordinary
        // mismatch and gives null silently.
        if (Masters.EfficacyStatus.Find(id) is { } row) return row.LastsFor(type) ? row : null;
        DefaultLogger.LogWarning($"MasterEfficacyIdが見つかりません : {id}");
        return null;
    }
}
