/*
 * These two modals frame a limit break: one asks before it, the other shows what it brought. The
 * first works out the result in advance from the target and the number of materials, and its
 * button runs the opener's callback and then closes. The second compares the count that the
 * character records from before the break with its present one, so it must open after the request
 * has updated the character.
 */
namespace Tarnel;

public sealed class CharacterLimitBreakConfirmModalState
    : CharacterGrowthConfirmState<UICharacterLimitBreakConfirmModal>
{
    [Inject] private readonly CharacterLimitBreakConfirmModalConfig _config = null!;

    protected override void Show()
    {
        var (target, materials) =
            (_characterRepository.Require(_config.TargetCharacterId!), Find(_config.MaterialCharacterIds));
        // The forecast is written only to this thumbnail entity. A target at 1 with two materials
        // shows 3, and is marked as full if its maximum is 3 or less.
        var after = target.ToThumbnail();
        after.limitBreakCount += materials.Length;
        after.isMaxLimitBreakCount = after.limitBreakCount >= target.MaxLimitBreakCount;
        // Only one message fits, so the order ranks them: a material with limit breaks of its own
        // outweighs one that has merely grown.
        var message = materials.Any(it => it.CurrentLimitBreakCount > 0) ? "Character.LimitBreak.WarningText"
            : materials.Any(it => it.HasGrown) ? "Character.LimitBreak.GrownText"
            : "Character.LimitBreak.ConfirmText";
        // The delegates run in the order of the addition, so the opener's callback starts the
        // request before Exit closes the modal.
        var entity = new UICharacterLimitBreakConfirmModal.Entity
        {
            resultCharacter = after,
            limitBreakCount = target.CurrentLimitBreakCount,
            resultLimitBreakCount = after.limitBreakCount,
            isMaxResultLimitBreakCount = after.isMaxLimitBreakCount,
            materials = Array.ConvertAll(materials, material => material.ToThumbnail()),
            requiredAmount = target.Growth.LimitBreakCost(materials.Length),
            confirmMessage = _messageRepository.GetMessage(message),
            limitBreakButton = { onClick = _config.OnLimitBreakConfirmed + Exit },
        };
        view.Initialize(Complete(entity, "Character.LimitBreak.ConfirmModalTitle", target));
    }
}

public sealed class CharacterLimitBreakResultModalState : CharacterResultState<UICharacterLimitBreakResultModal>
{
    [Inject] private readonly CharacterLimitBreakResultModalConfig _config = null!;

    protected override string? CharacterId => _config.TargetCharacterId;

    protected override void Show(ModelCharacter character)
    {
        // The range of skills below needs the count after to be no smaller than the one before,
        // since a negative length makes Enumerable.Range throw.
        var (before, after) = (character.BeforeLimitBreakCount, character.CurrentLimitBreakCount);
        // Both levels here are caps, not the character's own level, and the statuses further down
        // read them from the entity. The skills follow the enum's order rather than the breaks':
        // going from 1 to 3 lists break 3, a released passive, before break 2, a levelled skill.
        var entity = new UICharacterLimitBreakResultModal.Entity
        {
            unitPreview = character.UnitPreviewAssetPath,
            currentLevel = character.Growth.CapOf(character.CurrentRarity, before),
            resultLevel = character.CurrentMaxLevelByRarityAndLimitBreak(),
            limitBreakCount = before,
            resultLimitBreakCount = after,
            isMaxResultLimitBreakCount = character.IsMaxLimitBreakCount,
            skillList = [.. Enumerable.Range(before + 1, after - before).OrderBy(LimitBreakGains.GetSkillCellType)
                .Select(CreateSkillCellEntity)],
        };
        (entity.hp, entity.mp, entity.physicalAttack, entity.physicalDefence, entity.magicAttack, entity.magicDefence,
            entity.luck) =
            SevenStatuses.Of(type => CreateStatusParameterEntity(type, entity.currentLevel, entity.resultLevel));
        view.Initialize(entity);
    }

    protected override void OnOpened(ModelCharacter character)
    {
        _config.OnOpen?.Invoke();
        SoundManager.Instance.PlayCharacterLimitBreakVoice(character.SoundId);
    }

    private XIUICharacterLimitBreakResultStatusParameter.Entity CreateStatusParameterEntity(
        StatusType type, int beforeMaxLevel, int afterMaxLevel)
    {
        // The gain is the value at the new cap less the value at the old one, whatever level the
        // character has now.
        var most = Character.GetMaxStatusParamValueForLimitBreakResult(afterMaxLevel, type);
        return new() { value = most, addition =
            most - Character.GetMaxStatusParamValueForLimitBreakResult(beforeMaxLevel, type) };
    }

    private XIUICharacterLimitBreakResultSkillCell.Entity CreateSkillCellEntity(int limitBreakCount) => new()
    {
        skillTitle = LimitBreakGains.GetSkillOption(limitBreakCount),
        limitBreakSkill = LimitBreakGains.CreateLimitBreakSkillEntity(Character, limitBreakCount, isAfter: true),
    };
}
