using static VkoUI.UIConstant;

namespace Tarnel;

// The records of the places and of the two lists. A tap changes the lists' records in place, so they keep their order.
public sealed partial class PartyBuildState
{
    private ModelAbyss? Abyss => _abyssRepository.GetByMasterEpisodeId(_config.SelectedQuestEpisodeId);

    private XIUIPartyBuildTeam.Entity[] CreateTeams() =>
    [
        .. _draft.Members.Select(CreateMember).Chunk(_draft.TeamSize)
            .Select((members, team) => new XIUIPartyBuildTeam.Entity { teamId = team, members = members }),
    ];

    private XIUIPartyBuildTeamMember.Entity CreateMember(ModelCharacter? character, int memberId)
    {
        var gem = _draft.GemOf(character);
        return new()
        {
            memberId = memberId,
            characterSlot =
            {
                character = character is null ? new() : ToCharacterCellEntity(character, Abyss),
                button = ActionEntityFactory.Create(
                    Choose,
                    onLongTap: character is null ? null : () => TransitionCharacterDetail(character.CharacterId)),
            },
            memoryGemSlot =
            {
                isEnabled = character is not null,
                memoryGem = gem is null ? new() : ToMemoryGemCellEntity(gem),
                button = ActionEntityFactory.Create(
                    Choose, onLongTap: gem is null ? null : () => TransitionMemoryGemDetail(gem.MemoryGemId)),
            },
        };

        void Choose()
        {
            if (IsActing) return;
            Select(memberId);
            View.memoryGemStatus.Set(StatusOf(gem));
            UpdateCells();
        }
    }

    /// <summary>Members come first, and in the abyss those who may still go in before the others.</summary>
    private XIUICharacterThumbnail.Entity[] CreateCharacterCells()
    {
        var abyss = Abyss;
        return
        [
            .. _characterRepository
                .FindWithoutMaterialCharacter(_characterCollectionConfig.Sort, _characterCollectionConfig.Filter)
                .OrderBy(_draft.GetMemberIdByCharacter).ThenBy(character => IsBarred(character, abyss))
                .Select(CreateCell),
        ];

        XIUICharacterThumbnail.Entity CreateCell(ModelCharacter character, int index)
        {
            var cell = ToCharacterCellEntity(character, abyss);
            cell.entityIndex = index;
            cell.button.onClick = () => SetPartyCharacter(character, cell.overlay);
            cell.button.onLongTap = () => TransitionCharacterDetail(character.CharacterId);
            SetOverlayCharacterCell(cell, character, abyss);
            return cell;
        }
    }

    private XIUIMemoryGemThumbnail.Entity[] CreateMemoryGemCells()
    {
        return
        [
            .. _memoryGemRepository.FindForCollection(_memoryGemListConfig.Sort, _memoryGemListConfig.Filter)
                .OrderBy(_draft.GetMemberIdByMemoryGem).Select(CreateCell),
        ];

        XIUIMemoryGemThumbnail.Entity CreateCell(ModelMemoryGem gem, int index)
        {
            var cell = ToMemoryGemCellEntity(gem);
            cell.entityIndex = index;
            cell.button.onClick = () => SetPartyMemoryGem(gem, cell.overlay);
            cell.button.onLongTap = () => TransitionMemoryGemDetail(gem.MemoryGemId);
            SetOverlayMemoryGemCell(cell, gem);
            return cell;
        }
    }

    private XIUICharacterThumbnail.Entity ToCharacterCellEntity(ModelCharacter character, ModelAbyss? abyss)
    {
        var cell = character.ToThumbnail(_characterCollectionConfig.Sort.Key);
        cell.isLock = character.IsLocked;
        cell.epPercentage =
            _questBonusRepository.GetCharacterBonusPercentage(_config.SelectedQuestEpisodeId, character);
        (cell.isDisplayEpInfo, cell.isDisplaySortieInfo) = (cell.epPercentage > 0, abyss is not null);
        if (abyss is null) return cell;
        var most = cell.sortieInfo.sortieMax = abyss.DefaultCharacterUseCount + character.GetAbyssDifferenceValue;
        cell.sortieInfo.sortieAmountLeft =
            _abyssCharacterRepository.ConfirmUsedCharacter(character) ? 0 : most - character.GetAbyssUseCount;
        return cell;
    }

    private XIUIMemoryGemThumbnail.Entity ToMemoryGemCellEntity(ModelMemoryGem gem)
    {
        var cell = new XIUIMemoryGemThumbnail.Entity { isLock = gem.IsLocked };
        cell.Fill(gem);
        cell.displayStatus = UIConstantConverter.ConvertToStatusType(_memoryGemListConfig.Sort.Key);
        if (cell.displayStatus != UIConstant.StatusType.LEVEL)
            cell.parameterValue = gem.GetCurrentStatusParamValue(_memoryGemListConfig.Sort.Key);
        return cell;
    }

    private bool IsBarred(ModelCharacter character, ModelAbyss? abyss) =>
        abyss is not null
            && !_abyssCharacterRepository.CanSortieAbyssCharacter(character, abyss.DefaultCharacterUseCount);

    private void SetOverlayCharacterCell(
        XIUICharacterThumbnail.Entity cell, ModelCharacter character, ModelAbyss? abyss)
    {
        var place = _draft.GetMemberIdByCharacter(character);
        cell.isPartyMember = place < PartyDraft.NoMember;
        cell.disabledLabel = _messageRepository.GetMessage("Caption.LEADER");
        cell.overlay = place == _draft.Selected ? place == 0 ? ThumbnailOverlay.DISABLED : ThumbnailOverlay.REMOVE
            : IsBarred(character, abyss) ? ThumbnailOverlay.NOT_ABLE_SORTIE
            : _draft.GetMemberIdByMasterCharacter(character) < PartyDraft.NoMember ? ThumbnailOverlay.CHANGE
            : ThumbnailOverlay.NONE;
    }

    /// <summary>Whoever has been into the abyss keeps the gem that it went in with.</summary>
    private void SetOverlayMemoryGemCell(XIUIMemoryGemThumbnail.Entity cell, ModelMemoryGem gem)
    {
        var holder = _draft.HolderOf(gem);
        var isInAbyss = _characterRepository.GetSync(gem.EquippingCharacterId)?.IsSortieAbyss == true;
        cell.isPartyMember = holder != "";
        cell.equippingCharacter = _characterRepository.GetCharacterThumbnail(holder);
        cell.disabledLabel = isInAbyss ? _messageRepository.GetMessage("Abyss.Used") : "";
        cell.overlay = isInAbyss || _draft.SelectedMember?.IsSortieAbyss == true ? ThumbnailOverlay.DISABLED
            : _draft.GetMemberIdByMemoryGem(gem) == _draft.Selected ? ThumbnailOverlay.REMOVE
            : ThumbnailOverlay.NONE;
    }

    private void SetPartyCharacter(ModelCharacter character, ThumbnailOverlay overlay)
    {
        if (IsActing || overlay is ThumbnailOverlay.DISABLED or ThumbnailOverlay.NOT_ABLE_SORTIE) return;
        if (_draft.SetPartyCharacter(character))
            SoundManager.Instance.PlayPartyBuildCharacterSetVoice(character.SoundId);
        UpdatePartyMember();
    }

    private void SetPartyMemoryGem(ModelMemoryGem gem, ThumbnailOverlay overlay)
    {
        View.memoryGemStatus.Set(StatusOf(gem));
        if (IsActing || overlay == ThumbnailOverlay.DISABLED) return;
        _draft.SetPartyMemoryGem(gem);
        UpdatePartyMember();
    }

    private void UpdatePartyMember()
    {
        View.entity.teams = CreateTeams();
        View.UpdateTeams();
        UpdateCells();
    }

    private void UpdateCells()
    {
        var abyss = Abyss;
        foreach (var cell in View.characters.dataList)
            SetOverlayCharacterCell(cell, _characterRepository.Require(cell.characterId!), abyss);
        foreach (var cell in View.memoryGems.dataList)
            SetOverlayMemoryGemCell(cell, _memoryGemRepository.Require(cell.memoryGemId!));
        View.characters.Refresh();
        View.memoryGems.Refresh();
        View.SelectMember(_draft.Selected);
    }

    private static XIUIPartyBuildMemoryGemStatus.Entity StatusOf(ModelMemoryGem? gem) => gem is null ? new() : new()
    {
        name = gem.Name,
        skillDescription = gem.SkillDescription,
        limitBreakCount = gem.CurrentLimitBreakCount,
        elementAttackLevel = gem.CurrentSpiritMagicLevel,
        elementAttackMaxLevel = gem.MaxSpiritMagicLevel,
        hp = { value = gem.CurrentHp },
        mp = { value = gem.CurrentMp },
        physicalAttack = { value = gem.CurrentPhyAtk },
        physicalDefence = { value = gem.CurrentPhyDef },
        magicalAttack = { value = gem.CurrentMagAtk },
        magicalDefence = { value = gem.CurrentMagDef },
        luck = { value = gem.CurrentLuck },
    };
}
