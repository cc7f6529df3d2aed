/*
 * Finds the level, master row and texts of a character's two skills and special attack for a limit
 * break count. GetSkillLevel holds the thresholds, and the other lookups by count go through it to
 * a MasterSkillLevel row and from there to a name, description, icon or cost. Members for the
 * current state pass CurrentLimitBreakCount to the same methods, so a screen can compare counts
 * without changing the model. The special attack shares these level rows, but its details come
 * from the SpecialAtk table.
 */
namespace Tarnel.Models;

// Two skills and the special attack; each reaches its second level with a certain limit break.
public sealed partial class ModelCharacter
{
    /// <summary>
    /// Has to equal the highest level that GetSkillLevel returns, since IsSkillLevelMax compares
    /// the two for equality.
    /// </summary>
    public const int MaxSkillLevel = 2;
    public const int MaxSpecialAtkLevel = 2;

    public int CurrentSpecialAtkLevel => GetSpecialAtkLevel(CurrentLimitBreakCount);
    [Spare] public bool IsSpecialAtkLevelMax => CurrentSpecialAtkLevel == MaxSpecialAtkLevel;
    public long CurrentSpecialAtkId => GetMasterSpecialAtk()?.MasterSpecialAtkId ?? 0;
    public string CurrentSpecialAtkName => GetSpecialAtkName(CurrentLimitBreakCount);
    public string CurrentSpecialAtkDescription => GetSpecialAtkDescription(CurrentLimitBreakCount);

    /// <summary>
    /// Level 1 holds from the start, without any limit break. At a count of 4 both skills are at
    /// level 2 and the special attack is still at 1; it follows at 5. Other numbers give 0.
    /// </summary>
    public int GetSkillLevel(SkillNumber number, int limitBreakCount) => number switch
    {
        SkillNumber.Skill_1 => limitBreakCount < 2 ? 1 : 2,
        SkillNumber.Skill_2 => limitBreakCount < 4 ? 1 : 2,
        SkillNumber.Special => limitBreakCount < 5 ? 1 : 2,
        _ => 0,
    };

    [Spare]
    public bool IsSkillLevelMax(SkillNumber number) => GetSkillLevel(number, CurrentLimitBreakCount) == MaxSkillLevel;

    public MasterSkillLevel? GetMasterSkillLevelForSkill(SkillNumber number, int limitBreakCount) =>
        SkillRow(number, GetSkillLevel(number, limitBreakCount));

    public MasterSkill? GetMasterSkillByLimitBreakCount(SkillNumber number, int limitBreakCount) =>
        SkillOf(GetMasterSkillLevelForSkill(number, limitBreakCount));

    public string GetSkillIcon(SkillNumber number, int limitBreakCount) =>
        GetMasterSkillByLimitBreakCount(number, limitBreakCount)?.Icon ?? "";

    /// <summary>
    /// A skill without a row costs 0 here, just as a free one does; callers who must tell them
    /// apart need GetMasterSkillByLimitBreakCount.
    /// </summary>
    public int GetSkillMp(SkillNumber number, int limitBreakCount) =>
        GetMasterSkillByLimitBreakCount(number, limitBreakCount)?.Mp ?? 0;

    public string GetSkillName(SkillNumber number, int limitBreakCount) =>
        NameOf(GetMasterSkillLevelForSkill(number, limitBreakCount));

    public string GetSkillDescription(SkillNumber number, int limitBreakCount) =>
        DescriptionOf(GetMasterSkillLevelForSkill(number, limitBreakCount));

    public MasterSkillLevel? GetCurrentMasterSkillLevel(SkillNumber number) =>
        GetMasterSkillLevelForSkill(number, CurrentLimitBreakCount);

    public MasterSkill? GetMasterSkill(SkillNumber number) => SkillOf(GetCurrentMasterSkillLevel(number));
    [Spare] public long CurrentSkillId(SkillNumber number) => GetMasterSkill(number)?.MasterSkillId ?? 0;
    public string CurrentSkillIcon(SkillNumber number) => GetSkillIcon(number, CurrentLimitBreakCount);
    public int CurrentSkillMp(SkillNumber number) => GetSkillMp(number, CurrentLimitBreakCount);
    public string CurrentSkillName(SkillNumber number) => GetSkillName(number, CurrentLimitBreakCount);
    public string CurrentSkillDescription(SkillNumber number) => GetSkillDescription(number, CurrentLimitBreakCount);

    public int GetSpecialAtkLevel(int limitBreakCount) => GetSkillLevel(SkillNumber.Special, limitBreakCount);
    public string GetSpecialAtkName(int limitBreakCount) => GetSkillName(SkillNumber.Special, limitBreakCount);

    public string GetSpecialAtkDescription(int limitBreakCount) =>
        GetSkillDescription(SkillNumber.Special, limitBreakCount);

    public MasterSkillLevel? GetMasterSkillLevelForSpecialAtk(int limitBreakCount) =>
        GetMasterSkillLevelForSkill(SkillNumber.Special, limitBreakCount);

    /// <summary>
    /// The id is a key of the SpecialAtk table, which for a special attack is the SkillId of its
    /// level row, not the id of the level row itself.
    /// </summary>
    public MasterSpecialAtk? GetMasterSpecialAtk(long masterSpecialAtkId) =>
        Masters.SpecialAtk.Find(masterSpecialAtkId).OrLog("Not Found MasterSpecialAtk {0})", masterSpecialAtkId);

    public MasterSpecialAtk? GetMasterSpecialAtk() => GetMasterSpecialAtkByLimitBreakCount(CurrentLimitBreakCount);

    /// <summary>
    /// Without a level row it returns null before the lookup, so nothing is logged; only a row
    /// whose SkillId leads nowhere reaches the log.
    /// </summary>
    public MasterSpecialAtk? GetMasterSpecialAtkByLimitBreakCount(int limitBreakCount) =>
        GetMasterSkillLevelForSpecialAtk(limitBreakCount) is { } row ? GetMasterSpecialAtk(row.SkillId) : null;

    /// <summary>That of each level.</summary>
    [Spare] public MasterSpecialAtk?[] GetMasterSpecialAtks() =>
    [
        .. SkillLevels
            .Where(row => row.SkillType == SkillNumber.Special)
            .Select(row => GetMasterSpecialAtk(row.SkillId)),
    ];
}
