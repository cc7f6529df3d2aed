using static VkoUI.UIConstant;
using Cell = VkoUI.XIUICharacterSelectableCell.Entity;

namespace Tarnel;

/// <summary>A character at its level cap wins a star, for as many others of its rarity as it has stars.</summary>
public sealed class CharacterEvolveState : CharacterGrowthScreenState
{
    [Field] private readonly GraphTemplate characterEvolveConfirmState = null!, characterEvolveResultState = null!;
    [Inject] private readonly CharacterEvolveStateConfig _config = null!;

    private readonly ViewModule<UICharacterEvolutionView> _view = new();
    private readonly SortConfig _sortConfig = new("", SortKey.SORT_BY_RARITY, SortOrder.ORDER_BY_DESCENDING);

    /// <summary>In the order in which they were chosen.</summary>
    private readonly List<string> _selectedMaterials = [];
    private string? _targetId;

    /// <summary>Where the player was among those who could evolve, before he chose one.</summary>
    private float _placeOfTarget;
    private bool _backFromCharacterDetail;

    protected override MasterTutorialIds Tips => MasterTutorialIds.DoneTutorialCharacterEvolve;

    private UICharacterEvolutionView View => _view.View;
    private ModelCharacter Target => _characterRepository.Require(_targetId!);
    private Cell[] Cells => View.entity.materials ?? [];

    protected override IStateModule[] Modules => [_view];
    protected override IScrolledList MainList => View.materials;

    protected override bool Show()
    {
        View.Initialize(new() { autoSelectButton = { onClick = AutoSelect }, evolutionButton = { onClick = Confirm } });
        var wanted =
            _characterRepository.GetSync((_backFromCharacterDetail ? _targetId : _config.SelectedCharacterId) ?? "");
        if (wanted?.CanEvolve() == true) OnSelectedTargetCharacter(wanted);
        else RemoveTargetCharacter();
        if (wanted?.CanEvolve() == false && !_backFromCharacterDetail) Refuse();
        _backFromCharacterDetail = true;
        return true;
    }

    private void Refuse() => Alert("General.ChoiceConfirm", "Character.DisableEvolution");

    /// <summary>Lists those who could evolve; one below its level cap is grey, and says so.</summary>
    private void RemoveTargetCharacter()
    {
        var (entity, members) = (View.entity, _parties.FindMemberIds());
        _targetId = null;
        _selectedMaterials.Clear();
        (entity.targetCharacter, entity.selectedMaterials) = (new(), []);
        (entity.requiredAmount, entity.isEnoughRequiredAmount, entity.canEvolution) = (0, true, false);
        var targets = _characterRepository.FindForEvolveTargetCollection(_sortConfig);
        entity.materials = [.. targets.Select((character, index) =>
        {
            var thumbnail = _spares.ToThumbnail(character, members);
            (thumbnail.overlay, thumbnail.disabledLabel) = character.CanEvolve()
                ? (ThumbnailOverlay.NONE, "")
                : (ThumbnailOverlay.DISABLED, LocalizeTranslator.Translate("Growth.LevelTooLow"));
            return CreateCell(
                thumbnail, index, character.CanEvolve() ? _ => OnSelectedTargetCharacter(character) : _ => Refuse());
        })];
        View.UpdateMaterials();
        MainList.scrollPositionY = _placeOfTarget;
        View.Reset();
    }

    private void OnSelectedTargetCharacter(ModelCharacter target)
    {
        var (entity, members) = (View.entity, _parties.FindMemberIds());
        if (_targetId is null) _placeOfTarget = MainList.scrollPositionY;
        _targetId = target.CharacterId;
        entity.targetCharacter = target.ToThumbnail();
        entity.targetCharacter.button.onLongTap = () => TransitionCharacterDetail(_targetId);
        entity.targetCharacter.button.onClick = () =>
        {
            if (_targetId != _config.SelectedCharacterId) RemoveTargetCharacter();
        };
        entity.unitPreview = target.UnitPreviewAssetPath;
        entity.currentLevel = [target.CurrentLevel, target.CurrentMaxLevelByRarityAndLimitBreak()];
        entity.resultLevel =
            [target.CurrentLevel, target.CurrentMaxLevelByRarityAndLimitBreak(target.CurrentRarity + 1)];
        (entity.resultRarity, entity.resultMaxRarity) = (target.CurrentRarity + 1, target.MaxRarityAwakeOrEvolve);
        entity.materials = [.. FindMaterials().Select((material, index) =>
            CreateCell(_spares.ToThumbnail(material, members), index, OnSelectedMaterialCharacter))];

        // One may have been locked during a look at it.
        _selectedMaterials.RemoveAll(id => CellOf(id) is not { character.overlay: ThumbnailOverlay.NONE });
        View.UpdateMaterials();
        View.UpdateTargetCharacter();
        Arm(View.unitPreview, target);
        UpdateEvolveResultStatus();
    }

    private IEnumerable<ModelCharacter> FindMaterials() =>
        _characterRepository.FindForEvolveMaterialCollection(_sortConfig)
        .Where(material => Target.CanUsedAsEvolveMaterial(material)
            // Whom the player came from is never used up for another.
            && material.CharacterId != _config.SelectedCharacterId);

    private Cell? CellOf(string id) => Array.Find(Cells, cell => cell.character.characterId == id);

    private void OnSelectedMaterialCharacter(Cell cell)
    {
        var material = _characterRepository.Require(cell.character.characterId!);
        if (_selectedMaterials.Remove(material.CharacterId)) UpdateEvolveResultStatus();
        else if (cell.character.overlay != ThumbnailOverlay.NONE || _selectedMaterials.Count >= Target.CurrentRarity)
            return;
        else AskToUse(material, () => Add([material]));
    }

    /// <summary>Takes the cheapest, without asking, and no person as long as there is a material.</summary>
    private void AutoSelect()
    {
        var free = Cells.Where(cell => cell is { isSelect: false, character.overlay: ThumbnailOverlay.NONE })
            .Select(cell => _characterRepository.Require(cell.character.characterId!));
        Add(free.OrderBy(material => !material.IsMaterialCharacter())
            .ThenBy(material => material.Rarity).ThenBy(material => material.CurrentLevel));
    }

    private void Add(IEnumerable<ModelCharacter> materials)
    {
        var ids = materials.Select(material => material.CharacterId).Except(_selectedMaterials);
        _selectedMaterials.AddRange([.. ids.Take(Target.CurrentRarity - _selectedMaterials.Count)]);
        UpdateEvolveResultStatus();
    }

    private void UpdateEvolveResultStatus()
    {
        var entity = View.entity;
        foreach (var cell in Cells.Where(it => it.isSelect != _selectedMaterials.Contains(it.character.characterId!)))
        {
            cell.isSelect = !cell.isSelect;
            cell.character.button.onClick = cell.button.onClick;
            View.UpdateMaterialCellAt(cell.entityIndex);
        }
        entity.selectedMaterials = [.. _selectedMaterials.Select(id => CellOf(id)!.character)];
        entity.requiredAmount = Target.Growth.EvolveCost(_selectedMaterials.Count);
        entity.isEnoughRequiredAmount = Gold >= entity.requiredAmount;
        entity.canEvolution = entity.isEnoughRequiredAmount && Target.CanEvolve(_selectedMaterials.Count);
        View.UpdateResult();
    }

    private void Confirm() => OpenWith(characterEvolveConfirmState, new CharacterEvolveConfirmConfig
    {
        TargetCharacterId = _targetId,
        MaterialCharacterIds = [.. _selectedMaterials],
        OnConfirmModalClickEvolve = () => Act(EvolveAsync),
    });

    private async Task EvolveAsync(CancellationToken visit)
    {
        var (target, materials) = (Target.CharacterId, _selectedMaterials.ToArray());
        await _spares.StripAsync(materials).During(visit);
        await _characterDomainService.RequestCharacterEvolveAsync(target, materials).During(visit);
        RemoveTargetCharacter();
        OpenWith(characterEvolveResultState, new CharacterEvolveResultConfig { TargetCharacterId = target });
    }
}
