/*
 * Works out which passive skills the gem has at a given limit break count, and what they add to a
 * status. The skill lists are built by GetMasterPassiveSkillList, which asks SkillOf for each of
 * the two groups. The status total then goes from skill to efficacy group to status slot, and a
 * row that can't be found adds 0. Nothing is kept between calls, so each read repeats the lookup.
 */
namespace Tarnel.Models;

// Up to two passive skills, each of which limit breaks replace by a better one.
public sealed partial class ModelMemoryGem
{
    public IEnumerable<long> MasterPassiveSkillIds =>
        GetCurrentMasterPassiveSkillList().Select(skill => skill.MasterPassiveSkillId);

    public string SkillDescription => GetSkillDescriptionByLimitBreakCount(CurrentLimitBreakCount);

    public List<MasterPassiveSkill> GetMasterPassiveSkillList(int limitBreakCount)
    {
        long[] groups = [_master.MasterMemoryGemPassiveSkillGroupId1, _master.MasterMemoryGemPassiveSkillGroupId2];
        // OfType drops the nulls and closes the gap: if only the second group yields a skill, that
        // skill stands at index 0. An index into this list is therefore not a group number.
        return [.. groups.Select(group => SkillOf(group, limitBreakCount)).OfType<MasterPassiveSkill>()];
    }

    public List<MasterPassiveSkill> GetCurrentMasterPassiveSkillList() =>
        GetMasterPassiveSkillList(CurrentLimitBreakCount);

    public List<MasterPassiveSkill> GetBeforeMasterPassiveSkillList() =>
        GetMasterPassiveSkillList(BeforeLimitBreakCount);

    public bool ExistsPassiveSkill(int index) => CurrentSkill(index) is not null;
    [Spare] public bool ExistsBeforePassiveSkill(int index) => BeforeSkill(index) is not null;
    [Spare] public string GetSkillName(int index) => CurrentSkill(index)?.Name ?? "";
    public string GetSkillDescription(int index) => CurrentSkill(index)?.Description ?? "";
    public string GetBeforeSkillDescription(int index) => BeforeSkill(index)?.Description ?? "";

    /// <summary>
    /// Needs a skill at this index on both sides, so one that has only just appeared doesn't count
    /// as changed. A gem built without an earlier model has a before count of 0 and is compared
    /// with its skills at 0.
    /// </summary>
    public bool IsPassiveSkillChanged(int index) =>
        CurrentSkill(index) is { } current && BeforeSkill(index) is { } before && current != before;

    public string GetSkillDescriptionByLimitBreakCount(int limitBreakCount) =>
        string.Join('\n', GetMasterPassiveSkillList(limitBreakCount).Select(skill => skill.Description));

    public bool ShouldCalculatePassiveSkillEffect(MasterPassiveSkill? skill) => _masters.IsAlwaysOn(skill);

    /// <summary>What the skills add to a status; the base itself is not part of it.</summary>
    public int GetTotalValueWithPassiveSkill(StatusType type, int baseValue) => GetCurrentMasterPassiveSkillList()
        .Where(ShouldCalculatePassiveSkillEffect)
        .Select(skill => _masters.EfficacyGroup.Find(skill.MasterEfficacyGroupId)
            .OrLog("Not Found MasterEfficacyGroup {0}", skill.MasterEfficacyGroupId))
        .Sum(group => group is null ? 0 : GetTotalValueWithPassiveSkill(group, type, baseValue));

    public int GetTotalValueWithPassiveSkill(MasterEfficacyGroup group, StatusType type, int baseValue) =>
        group.StatusSlots().Sum(slot => GetAlwaysAdditionalValue(slot.Target, slot.Id, type, baseValue));

    public int GetAlwaysAdditionalValue(EfficacyTarget target, long efficacyId, StatusType type, int baseValue)
    {
        // Effects with another target add nothing to the total.
        if (target is not (EfficacyTarget.Self or EfficacyTarget.AllyAll)) return 0;
        var row = _masters.EfficacyStatus.Find(efficacyId).OrLog("Not Found MasterEfficacyStatus {0}", efficacyId);
        // The cast goes by number, so both enums must give the same status the same value.
        if (row is null || !row.LastsFor((EfficacyStatusType)type)) return 0;
        // A ratio is stored as the whole result, so only its distance from Ratios.Whole is added:
        // a value equal to Whole passes a share of 0, and a lower one passes a negative share.
        return row.EfficacyValueType switch
        {
            EfficacyValueType.Direct => row.Value,
            EfficacyValueType.Ratio =>
                Ratios.Share(baseValue, row.Value - Ratios.Whole),
            _ => 0,
        };
    }

    private MasterPassiveSkill? CurrentSkill(int index) => GetCurrentMasterPassiveSkillList().ElementAtOrDefault(index);
    private MasterPassiveSkill? BeforeSkill(int index) => GetBeforeMasterPassiveSkillList().ElementAtOrDefault(index);

    private MasterPassiveSkill? SkillOf(long groupId, int limitBreakCount)
    {
        var groups = _masters.MemoryGemPassiveSkill.GroupIdIndexer;
        // A group id without rows simply means no skill, so it returns before the indexer is read
        // and before anything is logged.
        if (!groups.Contains(groupId)) return null;
        // Takes the highest step reached: with rows for 0, 2 and 4 limit breaks, a count of 3
        // gives the row for 2. A count below the first step gives no skill.
        var step = groups[groupId].OrderBy(row => row.LimitBreakCount)
            .LastOrDefault(row => row.LimitBreakCount <= limitBreakCount)
            .OrLog("Not Found MasterMemoryGemPassiveSkill {0} {1}", groupId, limitBreakCount);
        return step?.MasterPassiveSkillId is { } id
            ? _masters.PassiveSkill.Find(id).OrLog("Not Found MasterPassiveSkill {0}", id)
            : null;
    }
}
