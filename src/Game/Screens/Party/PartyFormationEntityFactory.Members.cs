using static VkoUI.XIUIPartyCharacter;

namespace Tarnel.Services;

public sealed partial class PartyFormationEntityFactory
{
    public XIUIPartyMember.Entity CreatePartyMember(
        ModelCharacter? character, ModelMemoryGem? gem, PartyFormationCommand command)
    {
        command = command with { CharacterId = character?.CharacterId ?? "" };
        var bonus = questBonuses.GetCharacterBonusPercentage(command.MasterQuestEpisodeId, character);
        var member = new XIUIPartyMember.Entity
        {
            character = CreateCharacter(character, command),
            memoryGem = CreateCharacterMemoryGem(gem, command),
            equipment = CreateCharacterEquipmentList(character, command),
            status = CreatePartyCharacterStatusEntity(character, gem, command),
            isBlank = character is null,
            isMemoryGemBlank = gem is null,
            isSupporter = command.IsSupportMember,
            contentType = command.MasterAbyssId > 0
                ? UIQuestConstant.QuestContentType.ABYSS
                : UIQuestConstant.QuestContentType.NORMAL,
            sortieInfo = CreateSortieInfoEntity(character, command),
            epPercentage = bonus,
            isDisplayEpInfo = bonus > 0 && !command.IsSupportMember,
            addMemberButton = { onClick = Raise(command, CommandType.CharacterEdit) },
        };
        member.equipment.isLockEquipButton = locks.IsEquipmentChangeLocked();
        return member;
    }

    public static XIUIPartyCharacter.Entity CreateCharacter(ModelCharacter? character, PartyFormationCommand command)
    {
        var entity = new XIUIPartyCharacter.Entity
        {
            combatPower = command.CombatPower,
            combatPowerState = PowerState(command),
            button = { onClick = Raise(command, CommandType.CharacterEdit) },
        };
        if (character is null) return entity;
        entity.button.onLongTap =
            Raise(command with { CharacterId = character.CharacterId }, CommandType.CharacterDetail);
        (entity.thumb, entity.rarity) = (character.Thumbnail, character.CurrentRarity);
        (entity.attributeType, entity.weaponType) = (character.Attribute, character.EquippedWeaponType);
        (entity.level, entity.limitBreakCount) = (character.CurrentLevel, character.CurrentLimitBreakCount);
        (entity.isMaxLimitBreakCount, entity.isAwakening) = (character.IsMaxLimitBreakCount, character.IsAwakening);
        entity.attributeMatchBonus = character.CurrentAttributeChargePointRatio / 100;
        return entity;
    }

    public static XIUIMemoryGemThumbnail.Entity CreateCharacterMemoryGem(
        ModelMemoryGem? gem, PartyFormationCommand command)
    {
        command = command with { UniqueId = gem?.MemoryGemId ?? "" };
        var entity = new XIUIMemoryGemThumbnail.Entity
        {
            displayStatus = UIConstant.StatusType.NONE,
            isLock = gem?.IsLocked ?? false,
            button =
            {
                onClick = Raise(command, CommandType.MemoryGemEdit),
                onLongTap = Raise(command, CommandType.MemoryGemDetail),
            },
        };
        entity.Fill(gem);
        return entity;
    }

    public static XIUIPartyCharacterEquipmentList.Entity CreateCharacterEquipmentList(
        ModelCharacter? character, PartyFormationCommand command)
    {
        var protection = character?.GetEquipmentProtectionSetSeries();
        var accessory = character?.GetEquipmentAccessorySetSeries();
        var entity = new XIUIPartyCharacterEquipmentList.Entity
        {
            hasProtectionGearBonus = protection is not null,
            hasAccessoryBonus = accessory is not null,
            protectionSetOptionType = GameUIUtils.ConvertToAdditionalEffectType(protection?.EfficacyType),
            accessorySetOptionType = GameUIUtils.ConvertToAdditionalEffectType(accessory?.EfficacyType),
            isSetOptionDetailsButton = character is null,
            isLockEquipButton = character is null,
            equipButton = { onClick = Raise(command, CommandType.EquipmentEdit) },
            setOptionDetailsButton = { onClick = Raise(command, CommandType.SetBonusDetail) },
        };
        foreach (var (place, piece) in entity.Pieces.Index())
            piece.equipmentThumb =
                CreateCharacterEquipment(character?.GetEquipment((EquipmentType)(place + 1)), command);
        return entity;
    }

    public static XIUIEquipmentThumbnail.Entity CreateCharacterEquipment(
        ModelEquipment? piece, PartyFormationCommand command)
    {
        var entity = piece is null ? new() : EquipmentUtils.CreateThumbnailEntity(piece);
        entity.button.onClick = Raise(command with { UniqueId = piece?.EquipmentId ?? "" }, CommandType.EquipmentEdit);
        return entity;
    }

    /// <param name="command">Without one the character stands alone, with no party and no title.</param>
    public XIUIPartyCharacterStatus.Entity CreatePartyCharacterStatusEntity(
        ModelCharacter? character, ModelMemoryGem? gem, PartyFormationCommand? command = null)
    {
        if (character is null) return new();
        var title = command is null ? null : titles.GetSync(command.MasterTitleId);
        return new()
        {
            name = character.Name,
            hp = Total(StatusType.Hp),
            mp = Total(StatusType.Mp),
            physicalAttack = Total(StatusType.PhysicalAttack),
            physicalDefence = Total(StatusType.PhysicalDefence),
            magicalAttack = Total(StatusType.MagicalAttack),
            magicalDefence = Total(StatusType.MagicalDefence),
            luck = Total(StatusType.Luck),
        };

        int Total(StatusType type) =>
            BaseStatus(character, gem, type) + SetAdditionalStatus(character, gem, title, type, command);
    }

    /// <summary>What skills, title, equipment, weapon and gem add to one status.</summary>
    public int SetAdditionalStatus(
        ModelCharacter character, ModelMemoryGem? gem, ModelTitle? title, StatusType statusType,
        PartyFormationCommand? command)
    {
        var checkType = (EfficacyStatusType)statusType;
        var basis = BaseStatus(character, gem, statusType);
        var passive = command is null
            ? character.GetPassiveSkillTotalParam(checkType, basis)
            : statusUtility.GetPartyPassiveSkillTotalParam(command, command.PartyModelCharacters, checkType, basis);
        return passive
            + statusUtility.GetEfficacyStatusTotalParam(title?.MasterPassiveSkillId ?? 0, checkType, basis)
            + character.GetEquipmentTotalParam(checkType, basis)
            + character.GetEquipmentSetSeriesEffectsTotalParam(checkType, basis)
            + character.GetWeaponPassiveSkillTotalParam(checkType, basis)
            + (gem?.GetTotalValueWithPassiveSkill(statusType, basis) ?? 0);
    }

    public XIUISortieInfo.Entity CreateSortieInfoEntity(ModelCharacter? character, PartyFormationCommand command)
    {
        if (abysses.GetSync(command.MasterAbyssId) is not { } abyss) return new();
        var most = abyss.DefaultCharacterUseCount + (character?.GetAbyssDifferenceValue ?? 0);
        var isBarred = character is null || abyssCharacters.ConfirmUsedCharacter(character);
        return new() { sortieMax = most, sortieAmountLeft = isBarred ? 0 : most - character!.GetAbyssUseCount };
    }

    private static int BaseStatus(ModelCharacter character, ModelMemoryGem? gem, StatusType type) =>
        character.GetCurrentStatusParamValue(type) + (gem?.GetCurrentStatusParamValue(type) ?? 0);

    private static CombatPowerState PowerState(PartyFormationCommand command) =>
        command.RecommendCombatPower < 1 ? CombatPowerState.STAY
        : command.CombatPower < command.RecommendCombatPower ? CombatPowerState.DOWN
        : CombatPowerState.UP;
}
