/*
 * Maps each limit break, counted from 1, to the skill that it releases or improves, and builds the
 * entities that show that skill. One table gives both the type and the label key, and its length
 * is the number of breaks offered as tabs. The selection screen asks for the skill before and
 * after a break; the result modal sorts by type and asks only for the state after.
 */
using static VkoUI.XIUILimitBreakSkill;

namespace Tarnel;

/// <summary>What each limit break brings besides levels.</summary>
public static class LimitBreakGains
{
    /// <summary>In the order in which a result lists them.</summary>
    public enum SkillCellType
    {
        /// <summary>
        /// None has to stay first: its value 0 is what the table lookup yields for a count outside
        /// the table. Moving the others changes the order in which a result lists them.
        /// </summary>
        None, ReleasePassiveSkill1, ReleasePassiveSkill2, LevelUpSpecialAttack, LevelUpSkill1, LevelUpSkill2,
        LevelUpPassiveSkill2,
    }

    /// <summary>
    /// The entry at index n - 1 belongs to break n, so break 3 is ReleasePassiveSkill2. Reordering
    /// the rows changes what each break is said to bring.
    /// </summary>
    private static readonly (SkillCellType Type, string Label)[] ByCount =
    [
        (SkillCellType.ReleasePassiveSkill1, "ReleasePassiveSkill"),
        (SkillCellType.LevelUpSkill1, "LevelUpSkill1"),
        (SkillCellType.ReleasePassiveSkill2, "ReleasePassiveSkill"),
        (SkillCellType.LevelUpSkill2, "LevelUpSkill2"),
        (SkillCellType.LevelUpSpecialAttack, "LevelUpSpecialAttack"),
        (SkillCellType.LevelUpPassiveSkill2, "LevelUpPassiveSkill"),
    ];

    public static int Count => ByCount.Length;

    /// <summary>
    /// Neither 0 nor a count past the end throws; both give None.
    /// </summary>
    public static SkillCellType GetSkillCellType(int limitBreakCount) =>
        ByCount.ElementAtOrDefault(limitBreakCount - 1).Type;

    /// <summary>
    /// Outside the table the default tuple has a null label, which the pattern rejects, so the
    /// result is an empty text.
    /// </summary>
    public static string GetSkillOption(int limitBreakCount) =>
        ByCount.ElementAtOrDefault(limitBreakCount - 1).Label is { } label
            ? LocalizeTranslator.Translate("Character.LimitBreak." + label)
            : "";

    /// <summary>The skill that a limit break improves, as it is after that one or before it.</summary>
    public static XIUILimitBreakSkill.Entity CreateLimitBreakSkillEntity(
        ModelCharacter character, int limitBreakCount, bool isAfter)
    {
        // The state before break 2 is the state at count 1, while the type is still looked up for
        // break 2.
        var count = isAfter ? limitBreakCount : limitBreakCount - 1;
        // The last arm serves both the release and the level-up of the second passive skill. A new
        // type would land there too unless it gets an arm of its own.
        var entity = GetSkillCellType(limitBreakCount) switch
        {
            SkillCellType.None => new(),
            SkillCellType.LevelUpSkill1 => CreateSkillEntity(character, SkillNumber.Skill_1, count),
            SkillCellType.LevelUpSkill2 => CreateSkillEntity(character, SkillNumber.Skill_2, count),
            SkillCellType.LevelUpSpecialAttack => CreateSkillEntity(character, SkillNumber.Special, count),
            SkillCellType.ReleasePassiveSkill1 =>
                CreatePassiveSkillEntity(character, PassiveSkillNumber.PassiveSkill1, count),
            _ => CreatePassiveSkillEntity(character, PassiveSkillNumber.PassiveSkill2, count),
        };
        (entity.isLimitBreakSkill, entity.isView) = (isAfter, entity.skillLevel > 0);
        // A skill at level 0 is not to be viewed, and that includes the empty entity for None.
        return entity;
    }

    /// <summary>
    /// A special attack is given no MP cost and no icon path; its icon type marks it instead.
    /// </summary>
    private static XIUILimitBreakSkill.Entity CreateSkillEntity(
        ModelCharacter character, SkillNumber number, int count) => new()
    {
        skillName = character.GetSkillName(number, count),
        skillLevel = character.GetSkillLevel(number, count),
        skillDetails = character.GetSkillDescription(number, count),
        skillMp = number == SkillNumber.Special ? 0 : character.GetSkillMp(number, count),
        skillIcon = number == SkillNumber.Special ? "" : character.GetSkillIcon(number, count),
        skillIconType = number == SkillNumber.Special ? SkillIconType.SPECIAL_ATTACK : SkillIconType.SKILL,
    };

    /// <summary>
    /// Sets neither MP nor an icon path, so a passive skill is told apart by its icon type.
    /// </summary>
    private static XIUILimitBreakSkill.Entity CreatePassiveSkillEntity(
        ModelCharacter character, PassiveSkillNumber number, int count) => new()
    {
        skillName = character.GetPassiveSkillName(number, count),
        skillLevel = character.GetPassiveSkillLevel(number, count),
        skillDetails = character.GetPassiveSkillDescription(number, count),
        skillIconType = SkillIconType.PASSIVE_SKILL,
    };
}
