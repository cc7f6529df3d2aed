namespace Tarnel;

/// <summary>
/// A modal that celebrates what one character has gained. It has its voice speak when it has come in.
/// </summary>
public abstract class CharacterResultState<TView> : ModalState<TView> where TView : UIGrowthResultModal
{
    [Inject] private readonly CharacterRepository _characterRepository = null!;

    /// <summary>The one that the hub shows, unless another is given.</summary>
    protected virtual string? CharacterId => _userInfo.selectedCharacterId;

    /// <summary>As it is now; it remembers what it was.</summary>
    protected ModelCharacter Character => _characterRepository.Require(CharacterId ?? "");

    /// <summary>Fills the view and plays it in.</summary>
    protected abstract void Show(ModelCharacter character);
    protected abstract void OnOpened(ModelCharacter character);

    protected virtual void Close() => Exit();

    protected sealed override void Show()
    {
        var character = Character;
        foreach (var figure in view.Object.GetBelow<XIUILoadSceneObjectRender>())
            figure.onComplete = () => figure.Arm(character.GetEquippedMasterWeapon());
        Show(character);
        view.closeButton.OnClick = view.entity.modal.onClickBackground = Close;
        view.AddInAnimationFinishCallBack(() => OnOpened(character));
    }
}

public sealed class CharacterRefineResultState : CharacterResultState<UICharacterRefineResultModal>
{
    [Inject] private readonly CharacterRefineResult _result = null!;
    [Inject] private readonly FeatureLockService _featureLockService = null!;

    protected override string? CharacterId => _result.CharacterId;

    protected override void Show(ModelCharacter character)
    {
        var cap = character.CurrentMaxLevelByRarityAndLimitBreak();
        var entity = new UICharacterRefineResultModal.Entity
        {
            successTitle = _result.SuccessStatus,
            unitPreview = GrowthRecords.FigureOf(character),
            unitAnimationNameList = GrowthRecords.Cheer,
            sequentialAnimation = true,
            beforeLevel = [character.BeforeLevel, cap],
            afterLevel = [character.CurrentLevel, cap],
            canEvolution = character.CanEvolve(),
            isMaterial = character.IsMaterialCharacter(),
        };
        (entity.hp, entity.mp, entity.physicalAttack, entity.physicalDefence, entity.magicAttack, entity.magicDefence,
            entity.luck) =
            SevenStatuses.Of(type => GrowthRecords.GainOf(character, type));
        view.Initialize(entity);
    }

    protected override void OnOpened(ModelCharacter character)
    {
        if (character.BeforeLevel < character.CurrentLevel)
            SoundManager.Instance.PlayCharacterRefineVoice(character.SoundId);
    }

    protected override void Close()
    {
        Exit();
        _result.RemoveResultState?.Invoke();
        if (view.entity.canEvolution && !_featureLockService.IsCharacterEvolveLocked())
            _result.TransitionEvolveState?.Invoke();
    }
}

public sealed class CharacterStatusWaterResultModalState : CharacterResultState<UICharacterStatusWaterResultModal>
{
    [Inject] private readonly CharacterStatusWaterResultModalConfig _config = null!;
    [Inject] private readonly MemoryGemRepository _memoryGemRepository = null!;

    protected override string? CharacterId => _config.SelectedCharacterId;

    protected override void Show(ModelCharacter character)
    {
        var gem = _memoryGemRepository.GetSync(character.MemoryGemId);
        var entity = new UICharacterStatusWaterResultModal.Entity
        {
            unitPreview = character.UnitPreviewAssetPath, unitAnimationNameList = GrowthRecords.Cheer,
            sequentialAnimation = true,
        };
        (entity.hp, entity.mp, entity.physicalAttack, entity.physicalDefence, entity.magicAttack, entity.magicDefence,
            entity.luck) =
            SevenStatuses.Of(type => GrowthRecords.GainOf(character, type, gem?.GetCurrentStatusParamValue(type) ?? 0));
        view.Initialize(entity);
    }

    protected override void OnOpened(ModelCharacter character) =>
        SoundManager.Instance.PlayCharacterRefineVoice(character.SoundId);

    protected override void Close()
    {
        _config.OnClose?.Invoke();
        Exit();
    }
}
