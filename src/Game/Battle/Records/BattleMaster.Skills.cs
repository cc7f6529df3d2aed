/*
 * Builds skills, special attacks and passive skills. For the first two there are two ways in: by
 * the id of a skill level, whose row supplies the skill's id, efficacy group, level and texts, or
 * with those values given directly. The first calls the second, which fetches the base row and has
 * GetEfficacyGroupData load the effects. A missing base row gives null, while a missing efficacy
 * group leaves just that field null.
 */
namespace Tarnel.Battle;

// One table holds the levels of skills and of special attacks alike.
public static partial class BattleMaster
{
    /// <summary>
    /// Gives the table's row and not a battle record; GetSkillData builds on it and passes its null
    /// on.
    /// </summary>
    public static MasterSkill? GetSkill(this MasterManager tables, long id) =>
        tables.MasterSkillContainer.Find(id) ?? Warn<MasterSkill>(nameof(GetSkillData), nameof(MasterSkill), id);

    public static MasterSpecialAtk? GetSpecialAttack(this MasterManager tables, long id) =>
        tables.MasterSpecialAtkContainer.Find(id)
        ?? Warn<MasterSpecialAtk>(nameof(GetSpecialAttackData), nameof(MasterSpecialAtk), id);

    /// <summary>
    /// Check Data and not Ratio: a level row whose skill is missing gives null together with the
    /// row's ratio, and a missing level row gives null and 0.
    /// </summary>
    public static (SkillData? Data, int Ratio) GetSkillData(this MasterManager tables, long skillLevelId) =>
        tables.MasterSkillLevelContainer.Find(skillLevelId) is { } row
            ? (tables.GetSkillData(row.SkillId, row.EfficacyGroupId, row.SkillLevel, row.SkillName,
                row.EfficacyDiscription), row.SkillLevelRatio)
            : (Warn<SkillData>(nameof(GetSkillData), nameof(MasterSkillLevel), skillLevelId), 0);

    /// <summary>Without a name or description it has the skill's own.</summary>
    public static SkillData? GetSkillData(
        this MasterManager tables, long id, long efficacyGroupId, int level, string? name, string? description) =>
        tables.GetSkill(id) is not { } row ? null : new()
        {
            Id = id, Level = level, Icon = row.Icon ?? "", AttributeType = row.Attribute, Mp = row.Mp,
            Name = name.IsNullOrEmpty() ? row.Name : name,
            Description = description.IsNullOrEmpty() ? row.Description : description,
            AnimationName = row.AnimationName ?? "", EfficacyGroupData = tables.GetEfficacyGroupData(efficacyGroupId),
        };

    /// <summary>
    /// Reads the same level table as GetSkillData, but looks the row's SkillId up among the special
    /// attacks. The caller must know which kind a level id belongs to, as nothing here tells them
    /// apart.
    /// </summary>
    public static (SpecialAttackData? Data, int Ratio) GetSpecialAttackData(
        this MasterManager tables, long skillLevelId) =>
        tables.MasterSkillLevelContainer.Find(skillLevelId) is { } row
            ? (tables.GetSpecialAttackData(row.SkillId, row.EfficacyGroupId, row.SkillLevel, row.SkillName,
                row.EfficacyDiscription), row.SkillLevelRatio)
            : (Warn<SpecialAttackData>(nameof(GetSpecialAttackData), nameof(MasterSkillLevel), skillLevelId), 0);

    /// <summary>
    /// Level texts that are null or empty give way to the base row's, as for skills. A special
    /// attack has MaxPoint where a skill has Mp, and no icon.
    /// </summary>
    public static SpecialAttackData? GetSpecialAttackData(
        this MasterManager tables, long id, long efficacyGroupId, int level, string? name, string? description) =>
        tables.GetSpecialAttack(id) is not { } row ? null : new()
        {
            Id = id, Level = level, AttributeType = row.Attribute, MaxPoint = row.MaxPoint,
            Name = name.IsNullOrEmpty() ? row.Name : name,
            Description = description.IsNullOrEmpty() ? row.Description : description,
            AnimationName = row.AnimationName ?? "", EfficacyGroupData = tables.GetEfficacyGroupData(efficacyGroupId),
        };

    /// <summary>
    /// The level rows of the character's group, in a new array, so reordering it leaves the table
    /// alone. Null means that the character is unknown, which FindCharacter has logged as an error.
    /// </summary>
    public static MasterSkillLevel[]? GetSkillLevelData(this MasterManager tables, long characterId) =>
        tables.FindCharacter(characterId) is { } row
            ? [.. tables.MasterSkillLevelContainer.MasterSkillLevelGroupIdIndexer[row.MasterSkillLevelGroupId]]
            : null;

    /// <summary>
    /// Conditions has three places in the order of the columns. One whose row isn't found stays in
    /// the list as null, so readers must check the entries.
    /// </summary>
    public static PassiveSkillData? GetPassiveSkillData(this MasterManager tables, long id) =>
        tables.MasterPassiveSkillContainer.Find(id) is not { } row
            ? Warn<PassiveSkillData>(nameof(GetPassiveSkillData), nameof(MasterPassiveSkill), id)
            : new()
            {
                Id = id, Name = row.Name, EfficacyGroupData = tables.GetEfficacyGroupData(row.MasterEfficacyGroupId),
                Conditions =
                [
                    tables.GetPassiveSkillConditionData(row.MasterPassiveSkillConditionId1),
                    tables.GetPassiveSkillConditionData(row.MasterPassiveSkillConditionId2),
                    tables.GetPassiveSkillConditionData(row.MasterPassiveSkillConditionId3),
                ],
            };

    /// <summary>
    /// Rate is copied without scaling. The two lists count from 0, so IntValue2 is IntValues[1].
    /// </summary>
    public static PassiveSkillConditionData? GetPassiveSkillConditionData(this MasterManager tables, long id) =>
        tables.MasterPassiveSkillConditionContainer.Find(id) is not { } row
            ? Warn<PassiveSkillConditionData>(
                nameof(GetPassiveSkillConditionData), nameof(MasterPassiveSkillCondition), id)
            : new()
            {
                Id = id, Type = row.PassiveSkillConditionType, Rate = row.Rate,
                IntValues = [row.IntValue1, row.IntValue2], FloatValues = [row.FloatValue1, row.FloatValue2],
            };
}
