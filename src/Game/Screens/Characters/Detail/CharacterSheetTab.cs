namespace Tarnel;

/// <summary>The first tab.</summary>
public sealed class CharacterSheetTab : CharacterDetailPart
{
    [Field] private readonly GraphTemplate characterWeaponChangeState = null!, characterCostumeChangeState = null!;
    [Field] private readonly GraphTemplate characterStrategyChangeState = null!,
        characterStatusDetailModalState = null!;

    public XIUICharacterDetails.Entity CreateDetailsContainerEntity(ModelCharacter character)
    {
        var entity = Screen.CreateDetails(character);
        (entity.characterId, entity.weaponIcon) = (character.CharacterId, character.EquippedWeaponType);
        (entity.status, entity.commonStatus) = (CreateStatusEntity(character), CreateCommonStatusEntity(character));
        if (!entity.isMaterial) entity.skill = CreateSkillEntity(character);
        entity.isLocked = character.IsTemporaryLockStatus;
        entity.onLockStateChanged = isLocked => entity.isLocked = Selected.IsTemporaryLockStatus = isLocked;
        entity.weaponButton.onClick = () => Screen.UnlessInAbyss(() => Screen.OpenWith(
            characterWeaponChangeState,
            new CharacterWeaponChangeModalConfig
                { SelectedCharacterId = character.CharacterId, Callback = UpdateWeapon }));
        entity.dressButton.onClick =
            () => Screen.OpenWith(characterCostumeChangeState, new CharacterCostumeChangeModalConfig { Callback = Screen.Refresh });
        entity.strategyButton.onClick =
            () => Screen.OpenWith(
                characterStrategyChangeState, new CharacterStrategyChangeModalStateParam { Callback = Screen.Refresh });
        return entity;
    }

    private XIUICharacterDetailsStatus.Entity CreateStatusEntity(ModelCharacter character)
    {
        var entity = new XIUICharacterDetailsStatus.Entity
        {
            unitPreview = character.UnitPreviewAssetPath,
            limitBreakCount = character.CurrentLimitBreakCount,
            isMaxLimitBreakCount = character.IsMaxLimitBreakCount,
            isAwakening = character.IsAwakening,
            statusDetailsButton = { onClick = () => Screen.Open(characterStatusDetailModalState) },
            equipmentButton =
            {
                onClick = () => Screen.UnlessInAbyss(() => Screen.Fitting.ShowEquipmentChangeView(EquipmentType.Head)),
            },
            head = Slot(EquipmentType.Head), body = Slot(EquipmentType.Body), arm = Slot(EquipmentType.Arm),
            necklace = Slot(EquipmentType.Necklace), ring = Slot(EquipmentType.Ring),
            special = Slot(EquipmentType.Special),
        };
        (entity.hp, entity.mp, entity.physicalAttack, entity.physicalDefence, entity.magicAttack, entity.magicDefence,
            entity.luck) =
            SevenStatuses.Of(type => CreateStatusParamEntity(StatusBreakdown.Of(character, GemOf(character), type)));
        return entity;

        XIUIEquipmentThumbnail.Entity Slot(EquipmentType type)
        {
            var slot = character.GetEquipment(type) is { } piece ? EquipmentUtils.CreateThumbnailEntity(piece) : new();
            slot.button.onClick = () => Screen.Fitting.OnClickSlot(type);
            return slot;
        }
    }

    private static XIUICharacterDetailsStatusParameter.Entity CreateStatusParamEntity(StatusBreakdown status) =>
        new() { value = status.Total, addition = status.Bonus };

    private static XIUICharacterDetailsCommonStatus.Entity CreateCommonStatusEntity(ModelCharacter character)
    {
        var grows = !character.IsLimitBreakMaterialCharacter();
        return new()
        {
            level = [character.CurrentLevel, grows ? character.CurrentMaxLevelByRarityAndLimitBreak()
                : character.CurrentLevel],
            exp = grows ? character.NextLevelExp() : 0,
            expGauge = GrowthRecords.ExpGaugeOf(character),
            rarity = character.CurrentRarity,
            maxRarity = character.MaxRarityAwakeOrEvolve,
        };
    }

    private static XIUICharacterDetailsSkill.Entity CreateSkillEntity(ModelCharacter character) => new()
    {
        specialAttack = new()
        {
            level = character.CurrentSpecialAtkLevel, name = character.CurrentSpecialAtkName,
            description = character.CurrentSpecialAtkDescription, isUnlocked = true,
        },
        skill1 = CreateActiveSkillEntity(character, SkillNumber.Skill_1),
        skill2 = CreateActiveSkillEntity(character, SkillNumber.Skill_2),
        passiveSkills =
        [
            CreatePassiveSkillEntity(character, PassiveSkillNumber.PassiveSkill1),
            CreatePassiveSkillEntity(character, PassiveSkillNumber.PassiveSkill2),
        ],
    };

    private static XIUICharacterDetailsSkillCell.Entity CreateActiveSkillEntity(
        ModelCharacter character, SkillNumber number) => new()
    {
        level = character.GetSkillLevel(number, character.CurrentLimitBreakCount),
        name = character.CurrentSkillName(number),
        description = character.CurrentSkillDescription(number),
        icon = character.CurrentSkillIcon(number),
        mp = character.CurrentSkillMp(number),
        isUnlocked = true,
    };

    private static XIUICharacterDetailsSkillCell.Entity CreatePassiveSkillEntity(
        ModelCharacter character, PassiveSkillNumber number) => new()
    {
        level = character.GetPassiveSkillLevel(number),
        name = character.GetPassiveSkillName(number, character.CurrentLimitBreakCount),
        description = character.GetPassiveSkillDescription(number, character.CurrentLimitBreakCount),
        isUnlocked = true,
    };

    private void UpdateWeapon()
    {
        Screen.World.Messages.Publish(new CharacterDetailCommand());
        Screen.Refresh();
    }
}
