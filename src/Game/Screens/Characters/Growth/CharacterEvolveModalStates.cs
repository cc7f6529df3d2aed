namespace Tarnel;

/// <summary>Asks before a growth that uses something up. It closes as soon as the player has agreed.</summary>
public abstract class CharacterGrowthConfirmState<TView> : ModalState<TView> where TView : UIGrowthConfirmModal
{
    [Inject] protected readonly CharacterRepository _characterRepository = null!;

    /// <summary>Adds what all such records have.</summary>
    protected TEntity Complete<TEntity>(TEntity entity, string title, ModelCharacter target)
        where TEntity : UIGrowthConfirmModal.Entity
    {
        (entity.title, entity.character) = (_messageRepository.GetMessage(title), target.ToThumbnail());
        entity.cancelButton.onClick = entity.modal.onClickBackground = Exit;
        return entity;
    }

    protected ModelCharacter[] Find(IEnumerable<string>? characterIds) =>
        [.. (characterIds ?? []).Select(_characterRepository.Require)];
}

public sealed class CharacterEvolveConfirmState : CharacterGrowthConfirmState<UICharacterEvolutionConfirmModal>
{
    [Inject] private readonly CharacterEvolveConfirmConfig _config = null!;

    protected override void Show()
    {
        var (target, materials) =
            (_characterRepository.Require(_config.TargetCharacterId!), Find(_config.MaterialCharacterIds));
        var entity = new UICharacterEvolutionConfirmModal.Entity
        {
            resultCharacter = target.ToThumbnail(),
            materials = Array.ConvertAll(materials, material => material.ToThumbnail()),
            requiredAmount = target.Growth.EvolveCost(materials.Length),
            confirmMessage = _messageRepository.GetMessage("Character.Evolve.ConfirmModal"),
            evolutionButton = { onClick = _config.OnConfirmModalClickEvolve + Exit },
        };
        entity.resultCharacter.rarity++;
        view.Initialize(Complete(entity, "Character.Evolve.ConfirmModalTitle", target));
    }
}

public sealed class CharacterEvolveResultState : CharacterResultState<UICharacterEvolutionResultModal>
{
    [Inject] private readonly CharacterEvolveResultConfig _config = null!;

    protected override string? CharacterId => _config.TargetCharacterId;

    protected override void Show(ModelCharacter character)
    {
        var entity = new UICharacterEvolutionResultModal.Entity
        {
            currentLevel =
                [character.BeforeLevel, character.CurrentMaxLevelByRarityAndLimitBreak(character.BeforeRarity)],
            resultLevel = [character.CurrentLevel, character.CurrentMaxLevelByRarityAndLimitBreak()],
            isMaterial = character.IsMaterialCharacter(),
            unitAnimationNameList = GrowthRecords.Cheer,
            sequentialAnimation = true,
        };
        view.Initialize(entity.WithNewStar(character));
    }

    protected override void OnOpened(ModelCharacter character)
    {
        _config.OnAddCharacterEvolutionResultState?.Invoke();
        SoundManager.Instance.PlayCharacterEvolveVoice(character.SoundId);
    }
}
