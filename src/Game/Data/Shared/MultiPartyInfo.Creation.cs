namespace Tarnel.Models;

public sealed partial class MultiPartyInfo
{
    private const int ItemQuantity = 10;

    private static readonly EquipmentType[] EquipmentOrder =
    [
        EquipmentType.Head, EquipmentType.Arm, EquipmentType.Body,
        EquipmentType.Necklace, EquipmentType.Ring, EquipmentType.Special,
    ];

    public static MultiPartyInfo CreateFrom(ModelMultiParty multi)
    {
        var info = new MultiPartyInfo { masterTitleId = multi.MasterTitleId, titleTrophyType = multi.TitleTrophyType };
        info.userMultiPartySlots = Array.ConvertAll(
            multi.ModelMultiPartySlots,
            slot => Convert(slot.ModelCharacter, multi.ModelTitleForEfficacy, slot.MainCombatPower));
        if (multi.FindBattleItems() is not [_, ..] battleItems) return info;
        info.items = Array.ConvertAll(
            battleItems, item => new Struct.Item { masterItemId = item.MasterBattleItemId, quantity = ItemQuantity });
        return info;
    }

    /// <summary>No character gives an empty slot.</summary>
    public static MultiCharacterInfo Convert(ModelCharacter? character, ModelTitle? title, int combatPower)
    {
        if (character is null) return new();
        var parameters = new OutGameParameters(character, character.ModelMemoryGem, title, combatPower: 0);
        return new()
        {
            MasterCharacterId = character.MasterCharacterId,
            CharacterId = character.CharacterId,
            Name = character.PersonName,
            AssetPath = character.UIAssetPath,
            IdleMotions = [.. character.IdleMotions],
            Thumbnail = character.Thumbnail,
            Rarity = character.CurrentRarity,
            Level = character.CurrentLevel,
            LimitBreakCount = character.CurrentLimitBreakCount,
            MasterWeaponId = character.EquippedMasterWeaponId,
            MasterCostumeId = character.MasterCostumeId,
            OutGameParameters = parameters,
            CharacterStatusInfo = StatusOf(parameters),
            Skills = [SkillOf(character, SkillNumber.Skill_1), SkillOf(character, SkillNumber.Skill_2)],
            SpecialAttack =
                new() { Level = character.CurrentSpecialAtkLevel, Icon = $"{character.CurrentSpecialAtkId}" },
            Equipments = Array.ConvertAll(EquipmentOrder, type => PieceOf(character.GetEquipment(type))),
            AttributeType = character.Attribute,
            WeaponType = character.EquippedWeaponType,
            IsAwakening = character.IsAwakening,
            IsMaxLimitBreakCount = character.IsMaxLimitBreakCount,
            MemoryGem = GemOf(character.ModelMemoryGem),
            AccessorySetOptionType = character.GetEquipmentAccessorySetSeries()?.EfficacyType ?? 0,
            ProtectionSetOptionType = character.GetEquipmentProtectionSetSeries()?.EfficacyType ?? 0,
            CombatPower = combatPower,
            AttributeMatchBonus = character.CurrentAttributeChargePointRatio / 100,
        };
    }

    private static CharacterStatusInfo StatusOf(OutGameParameters from) => new()
    {
        hp = from.hp, mp = from.mp, phyAtk = from.phyAtk, phyDef = from.phyDef,
        magAtk = from.magAtk, magDef = from.magDef, luck = from.luck,
    };

    private static CharacterSkillInfo SkillOf(ModelCharacter character, SkillNumber number) => new()
    {
        Level = character.GetSkillLevel(number, character.CurrentLimitBreakCount),
        Icon = character.CurrentSkillIcon(number),
    };

    private static CharacterEquipmentInfo PieceOf(ModelEquipment? piece) => piece is null ? new() : new()
    {
        Icon = piece.IconPath,
        EquipmentType = piece.EquipmentType,
        SeriesId = piece.MasterEquipmentSeriesId,
        Level = piece.CurrentLevel,
        CurrentRarity = piece.CurrentRarity,
    };

    private static CharacterMemoryGemInfo GemOf(ModelMemoryGem? gem) => gem is null ? new() : new()
    {
        Icon = gem.ImagePath,
        LimitBreakCount = gem.CurrentLimitBreakCount,
        IsMaxLimitBreakCount = gem.IsLimitBreakCountMax,
        Level = gem.CurrentLevel,
        Rarity = (int)gem.Rarity,
    };
}
