using static VkoUI.UIConstant;

namespace VkoUI;

public static class XIUICharacterThumbnailExtensions
{
    /// <summary>
    /// Without lock, party mark, overlay and actions. It shows the level, or the status of a sort key.
    /// </summary>
    public static XIUICharacterThumbnail.Entity ToThumbnail(
        this ModelCharacter character, SortKey sortKey = SortKey.SORT_BY_LEVEL) => new()
    {
        characterId = character.CharacterId,
        thumb = character.Thumbnail,
        attributeIcon = character.Attribute,
        weaponIcon = character.IsMaterialCharacter() ? 0 : character.EquippedWeaponType,
        rarity = character.CurrentRarity,
        maxRarity = character.MaxRarityAwakeOrEvolve,
        limitBreakCount = character.CurrentLimitBreakCount,
        isMaxLimitBreakCount = character.IsMaxLimitBreakCount,
        isAwakening = character.IsAwakening,
        displayStatus = UIConstantConverter.ConvertToStatusType(sortKey),
        parameterValue = character.GetParameterValue(sortKey),
    };
}
