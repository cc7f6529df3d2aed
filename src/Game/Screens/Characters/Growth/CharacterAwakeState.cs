namespace Tarnel;

/// <summary>A character that has grown in every way wins its last star, for awakening items and gold.</summary>
public sealed class CharacterAwakeState : CharacterGrowthScreenState
{
    [Field] private readonly GraphTemplate characterAwakeConfirmState = null!, characterAwakeResultState = null!;
    [Field] private readonly GraphTemplate itemDetailsModalState = null!;
    [Inject] private readonly CharacterAwakeStateConfig _config = null!;
    [Inject] private readonly ItemRepository _itemRepository = null!;

    private readonly ViewModule<UICharacterAwakeningView> _view = new();
    private string? _selectedCharacterId;

    protected override MasterTutorialIds Tips => MasterTutorialIds.DoneTutorialCharacterAwakening;

    private UICharacterAwakeningView View => _view.View;

    /// <summary>As it will be once it is awake.</summary>
    public static XIUICharacterThumbnail.Entity ToAwakenedThumbnail(ModelCharacter character)
    {
        var thumbnail = character.ToThumbnail();
        (thumbnail.rarity, thumbnail.parameterValue, thumbnail.isAwakening) =
            (character.MaxAwakeRarity, character.CurrentLevel + 1, true);
        return thumbnail;
    }

    protected override IRepository[] Needs => [.. base.Needs, _itemRepository];
    protected override IStateModule[] Modules => [_view];
    protected override IScrolledList MainList => View.characters;

    protected override void OnStateAwake() => _selectedCharacterId = _config.SelectedCharacterId;

    protected override bool Show()
    {
        UpdateView();
        View.In();
        return true;
    }

    private void UpdateView()
    {
        var item = _itemRepository.GetSync(item => item.ItemCategory == ItemCategory.CharacterAwake)!;
        var required = _defineValueRepository.GetInt("CHARACTER_AWAKE_REQUIRED_ITEM_VALUE");
        var ready = _characterRepository.GetsCanAwaken();
        View.Set(new()
        {
            material = item.Icon,
            materialAmount = [item.Quantity, required],
            materialButton = { onClick = () =>
                OpenWith(itemDetailsModalState, new ItemDetailsModalConfig { ItemId = item.MasterId }) },
            isEnoughMaterialAmount = item.Quantity >= required,
            isSatisfyRequirements = ready.Count > 0,
            characters =
            [
                .. ready.Select((character, index) =>
                    CreateCell(character.ToThumbnail(), index, cell => Select(cell.isSelect ? null : character))),
                .. OnTheWay().Select((character, index) => CreateGreyCell(character, ready.Count + index)),
            ],
            awakeningButton = { onClick = Confirm },
        });
        Select(ready.FirstOrDefault(character => character.CharacterId == _selectedCharacterId));
    }

    /// <summary>Those who have all stars but the last, the furthest first.</summary>
    private IEnumerable<ModelCharacter> OnTheWay() => _characterRepository
        .GetsSync(character => character.CurrentRarity == character.MaxRarity && !character.IsMaterialCharacter()
            && !character.CanAwaken())
        .OrderByDescending(character => character.CurrentLevel);

    private XIUICharacterSelectableCell.Entity CreateGreyCell(ModelCharacter character, int index)
    {
        var thumbnail = character.ToThumbnail();
        (thumbnail.overlay, thumbnail.disabledLabel) =
            (UIConstant.ThumbnailOverlay.DISABLED, LocalizeTranslator.Translate("Growth.NotYet"));
        return CreateCell(thumbnail, index, _ => Alert("Feature.Awake", GrowthRecords.LackToAwaken(character)));
    }

    private void Select(ModelCharacter? character)
    {
        var entity = View.entity;
        _selectedCharacterId = character?.CharacterId;
        foreach (var cell in entity.characters!) cell.isSelect = cell.character.characterId == _selectedCharacterId;
        entity.requiredAmount = character?.Growth.AwakeCost ?? 0;
        entity.isEnoughRequiredAmount = Gold >= entity.requiredAmount;
        if (character is not null)
        {
            (entity.targetCharacter, entity.resultCharacter) =
                (character.ToThumbnail(), ToAwakenedThumbnail(character));
            entity.unitPreview = character.UnitPreviewAssetPath;
        }
        View.UpdateResult();
        if (character is not null) Arm(View.unitPreview, character);
    }

    private void Confirm()
    {
        var config = new CharacterAwakeConfig
        {
            CharacterAwakeInfo = new()
            {
                ModelCharacter = _characterRepository.Require(_selectedCharacterId!),
                Thumbnail = View.entity.targetCharacter,
                resultThumbnail = View.entity.resultCharacter,
            },
        };
        config.OnCharacterAwakeningModalAwakeClick = () =>
            Act(visit => OnClickCharacterAwakeningModalAwake(config, visit));
        OpenWith(characterAwakeConfirmState, config);
    }

    private async Task OnClickCharacterAwakeningModalAwake(CharacterAwakeConfig config, CancellationToken visit)
    {
        await _characterDomainService.RequestCharacterAwakeAsync(_selectedCharacterId!).During(visit);
        MainList.KeepPlace(UpdateView);
        OpenWith(characterAwakeResultState, config);
    }
}

public sealed class CharacterAwakeningConfirmState : CharacterGrowthConfirmState<UICharacterAwakeningConfirmModal>
{
    [Inject] private readonly CharacterAwakeConfig _config = null!;
    [Inject] private readonly ItemRepository _itemRepository = null!;

    protected override void Show()
    {
        var character = _config.CharacterAwakeInfo!.ModelCharacter!;
        var item = _itemRepository.GetSync(item => item.ItemCategory == ItemCategory.CharacterAwake)!;
        int[] amounts = [item.Quantity, character.Growth.AwakeItemCount];
        var entity = new UICharacterAwakeningConfirmModal.Entity
        {
            resultCharacter = _config.CharacterAwakeInfo.resultThumbnail!,
            cell = { thumb = item.Icon, possessionAmount = amounts },
            possessionAmount = amounts,
            requiredAmount = character.Growth.AwakeCost,
            awakeningButton = { onClick = _config.OnCharacterAwakeningModalAwakeClick + Exit },
        };
        view.Initialize(Complete(entity, "Character.Awakening.ConfirmModalTitle", character));
    }

    protected override void OnClosed() => _config.OnRemoveCharacterAwakeningConfirm?.Invoke();
}

public sealed class CharacterAwakeningResultState : CharacterResultState<UICharacterAwakeningResultModal>
{
    [Inject] private readonly CharacterAwakeConfig _config = null!;

    private ModelCharacter Before => _config.CharacterAwakeInfo!.ModelCharacter!;
    protected override string? CharacterId => Before.CharacterId;

    protected override void Show(ModelCharacter character)
    {
        var entity = new UICharacterAwakeningResultModal.Entity
        {
            level = [character.CurrentLevel, character.CurrentMaxLevelByRarityAndLimitBreak()],
        };
        (entity.hp, entity.mp, entity.physicalAttack, entity.physicalDefence, entity.magicAttack, entity.magicDefence,
            entity.luck) =
            SevenStatuses.Of(type => new XIUICharacterEvolutionResultStatusParameter.Entity
            {
                value = Before.GetCurrentStatusParamValue(type),
                afterValue = character.GetCurrentStatusParamValue(type),
            });
        view.Initialize(entity.WithNewStar(character));
    }

    protected override void OnOpened(ModelCharacter character) =>
        SoundManager.Instance.PlayCharacterAwakeVoice(character.SoundId);
    protected override void OnClosed() => _config.OnRemoveCharacterAwakeningResult?.Invoke();
}
