/*
 * Presents a character from master data alone, with no player row behind it. Its status is the
 * minimum, and each skill is read at level 1 through the helpers of CharacterCard, which
 * ModelCharacter uses too. Missing rows yield 0 or an empty string.
 */
namespace Tarnel.Models;

/// <summary>A character as the catalogue shows it: at level 1, with its first skills.</summary>
public sealed class ModelCharacterSpecies(
    MasterCharacter master, Masters masters, ModelRelease release, string titleBracketsText)
    : CharacterCard(master, masters, titleBracketsText)
{
    public int WeaponType => (int)(DefaultWeapon?.WeaponType ?? 0);
    [Spare] public bool IsActive => release.IsActive();

    public override int GetCurrentStatusParamValue(StatusType statusType) => Min[statusType];
    public int GetMaxLevelByRarity() => LevelCapOf(Rarity);
    /// <summary>
    /// Reads the entry for level 2, since the character shown stands at level 1.
    /// </summary>
    public int NextLevelExp() => Levels[2].RequiredExp;

    public string GetSkillName(SkillNumber number) => NameOf(SkillRow(number, 1));
    public string GetSkillDescription(SkillNumber number) => DescriptionOf(SkillRow(number, 1));
    /// <summary>
    /// Level 1 is passed outright because no limit breaks exist here to derive it from.
    /// </summary>
    public int GetSkillMp(SkillNumber number) => SkillOf(SkillRow(number, 1))?.Mp ?? 0;
    public string GetSkillIcon(SkillNumber number) => SkillOf(SkillRow(number, 1))?.Icon ?? "";
    [Spare] public string GetSpecialAtkName() => GetSkillName(SkillNumber.Special);
    [Spare] public string GetSpecialAtkDescription() => GetSkillDescription(SkillNumber.Special);
}
