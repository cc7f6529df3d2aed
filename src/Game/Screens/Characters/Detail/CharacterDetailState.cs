using static Tarnel.CharacterDetailConfig;
using static VkoUI.UICharacterDetailsView;
using static VkoUI.XIUILoadCardEffectRender;

namespace Tarnel;

/// <summary>
/// The hub of one character, where the player looks at it and lets it grow. After every change all of it is built
/// anew from the repositories. Locks are saved when it is left.
/// </summary>
public sealed class CharacterDetailState : CharacterCardScreenState
{
    [Field] private readonly StateLink backState = null!;
    [Field] private readonly GraphTemplate itemDetailsModalState = null!;
    [Field] private readonly CharacterSheetTab sheet = new();
    [Field] private readonly CharacterRefineTab refine = new();
    [Field] private readonly CharacterBoardTab board = new();
    [Field] private readonly CharacterStarsTab stars = new();
    [Field] private readonly CharacterWaterTab water = new();
    [Field] private readonly CharacterGemPanel gem = new();
    [Field] private readonly CharacterFittingPanel fitting = new();

    [Inject] private readonly CharacterRepository _characterRepository = null!;
    [Inject] private readonly DefineValueRepository _defineValueRepository = null!;
    [Inject] private readonly EquipmentRepository _equipmentRepository = null!;
    [Inject] private readonly ItemRepository _itemRepository = null!;
    [Inject] private readonly MemoryGemRepository _memoryGemRepository = null!;
    [Inject] private readonly TutorialRepository _tutorialRepository = null!;
    [Inject] private readonly PointRepository _pointRepository = null!;
    [Inject] private readonly CharacterDomainService _characterDomainService = null!;
    [Inject] private readonly PartyMembership _parties = null!;
    [Inject] private readonly PartyDomainService _partyDomainService = null!;
    [Inject] private readonly FeatureLockService _featureLockService = null!;
    [Inject] private readonly CharacterDetailConfig _characterDetailConfig = null!;
    [Inject] private readonly CharacterCollectionConfig _config = null!;

    /// <summary>
    /// Those that the arrows step through. Their order holds for the visit, whatever grows meanwhile.
    /// </summary>
    private string[] _characterIds = [];
    private bool _needResetFilter;
    private IDisposable? _jumps;

    internal ModelCharacter Selected => _characterRepository.Require(_characterDetailConfig.SelectedCharacterId ?? "");

    /// <summary>What of it the player looks at.</summary>
    internal ViewType View { get; set; }

    /// <summary>Whether the next visit begins where this one has left for a screen of growth.</summary>
    internal bool BackToEvolve { get; set; }

    internal CharacterStarsTab Stars => stars;
    internal CharacterFittingPanel Fitting => fitting;

    private CharacterDetailPart[] Parts => [sheet, refine, board, stars, water, gem, fitting];
    private TabType Tab => (TabType)Details.GetSelectedTab();
    private bool IsReadOnly => _characterDetailConfig.FirstViewType == ViewType.DetailOnly;

    protected override IRepository[] Needs =>
    [
        _characterRepository, _defineValueRepository, _equipmentRepository, _itemRepository, _memoryGemRepository,
        _messageRepository, _tutorialRepository, _pointRepository, .. _parties.Repositories,
    ];

    protected override IStateModule[] Modules => [.. base.Modules, .. Parts, .. Parts.SelectMany(part => part.Views)];

    protected override async Task RunAsync(CancellationToken visit)
    {
        if (_characterRepository.GetSync(_characterDetailConfig.SelectedCharacterId ?? "") is null)
        {
            Follow(backState);
            return;
        }
        _jumps = World.Messages.Subscribe<OutGameTransition>(OnReceiveOutGameTransitionRequest);
        ArrangeViews();
        FindCharacters();
        Details.SelectedTab((int)(BackToEvolve ? TabType.Evolve : _characterDetailConfig.FirstSelectedTab));
        BackToEvolve = false;
        UpdateCharacter(Selected);
        ShowFirstView();
        await UncoverAsync(Back, visit, BackgroundOf(Selected));
    }

    protected override void OnStateEnd()
    {
        _jumps?.Dispose();
        base.OnStateEnd();
    }

    private void ShowFirstView()
    {
        ShowDetailsView(Transition.DEFAULT);
        if (_characterDetailConfig.FirstViewType == ViewType.MemoryGem) gem.Show();
        if (_characterDetailConfig.FirstViewType == ViewType.Equipment)
            fitting.ShowEquipmentChangeView(EquipmentType.Head);
    }

    private void ShowDetailsView(Transition transition)
    {
        SetVisibleCard(true);
        ShowDetails(true, transition);
        View = IsReadOnly ? ViewType.DetailOnly : ViewType.Detail;
    }

    private void FindCharacters()
    {
        var selected = Selected.CharacterId;
        _characterIds = _characterDetailConfig.SelectedListType switch
        {
            ListType.Collection =>
                Array.ConvertAll(_characterRepository.Find(_config.Sort, _config.Filter), it => it.CharacterId),
            ListType.Optional =>
            [
                .. (_characterDetailConfig.OptionalCharacterIds ?? []).OfType<string>()
                    .Where(id => _characterRepository.GetSync(id) is not null),
            ],
            _ => [selected],
        };
        if (_characterIds.Contains(selected)) return;
        _characterIds = [.. _characterIds, selected];
        _needResetFilter = _characterDetailConfig.SelectedListType == ListType.Collection;
    }

    private void ChangeSelectedModelCharacter(int step)
    {
        if (IsActing || IsReadOnly) return;
        var index = Array.IndexOf(_characterIds, Selected.CharacterId) + step + _characterIds.Length;
        ShowAnew(_characterRepository.Require(_characterIds[index % _characterIds.Length]));
    }

    /// <summary>After the selected character has changed.</summary>
    internal void Refresh() => ShowAnew(Selected);

    /// <summary>The waters are the same for everybody, and many are drunk one after the other.</summary>
    private void ShowAnew(ModelCharacter character) =>
        Details.statusWaterContainer.statusWaterList.KeepPlace(() => UpdateCharacter(character));

    private void UpdateCharacter(ModelCharacter character)
    {
        _characterDetailConfig.SelectedCharacterId = character.CharacterId;
        _userInfo.SelectCharacter(character.CharacterId, character.MasterIdentityId);
        var entity = CreateCharacterDetailsEntity(character);
        entity.selectedTab = (int)(IsOpen(Tab, character) ? Tab : TabType.Detail);
        SetCard(character, PositionType.CharacterDetail);
        var figure = Details.detailsContainer.status.unitPreview;
        figure.onComplete = () => figure.Arm(character.GetEquippedMasterWeapon());
        Details.ResetInitialize();
        Details.Set(entity);
        figure.Arm(character.GetEquippedMasterWeapon());
        Host.SwitchBackgroundUI(BackgroundOf(character));
        board.SetLockBulkUnlockButton(character);
        water.UpdateLocks();
        EnableButtons(character);
        OnSelectTab();
    }

    private UICharacterDetailsView.Entity CreateCharacterDetailsEntity(ModelCharacter character)
    {
        var entity = new UICharacterDetailsView.Entity
        {
            detailsContainer = sheet.CreateDetailsContainerEntity(character),
            refineContainer = refine.CreateRefineContainerEntity(character),
            aumraBoardContainer = board.CreateAumraBoardContainerEntity(character),
            evolutionContainer = stars.CreateEvolutionContainerEntity(character),
            statusWaterContainer = water.CreateStatusWaterContainerEntity(character),
            aumraBoardTab = { badge = board.CreateBadge(character) },
            characterCount = _characterIds.Length,
            isSwipe = !IsReadOnly,
            isMemoryGemSet = !character.IsMaterialCharacter(),
            isAbyss = character.IsSortieAbyss,
        };
        entity.memoryGem.Fill(_memoryGemRepository.GetSync(character.MemoryGemId));
        entity.memoryGem.button.onClick = gem.Show;
        entity.swipeLeftAction = entity.rightButton.onClick = () => ChangeSelectedModelCharacter(+1);
        entity.swipeRightAction = entity.leftButton.onClick = () => ChangeSelectedModelCharacter(-1);
        entity.detailsTab.onClick = entity.refineTab.onClick = entity.aumraBoardTab.onClick =
            entity.evolutionTab.onClick = entity.statusWaterTab.onClick = OnSelectTab;
        return entity;
    }

    private void OnSelectTab()
    {
        Card.SetCardEffectPosition(Tab == TabType.AumraBoard ? PositionType.AumraBoard : PositionType.CharacterDetail);
        Details.SetEnableMemoryGem(Tab == TabType.Detail && !Selected.IsMaterialCharacter() && !IsReadOnly);
        if (Tab == TabType.AumraBoard) board.FocusFirstLockPanel();
    }

    internal bool IsOpen(TabType tab, ModelCharacter character) => tab == TabType.Detail || (!IsReadOnly && tab switch
    {
        TabType.AumraBoard => !character.IsMaterialCharacter() && !_featureLockService.IsAumraBoardLocked(),
        TabType.StatusWater => character.CanUsedStatusWater,
        _ => !character.IsLimitBreakMaterialCharacter() && !character.IsMaxRarityEvolveMaterialCharacter(),
    });

    private void EnableButtons(ModelCharacter character)
    {
        var page = Details.detailsContainer;
        SetEditable(!IsReadOnly && !character.IsMaterialCharacter());
        page.SetLockButtonEnabled(true);
        Details.refineTab.SetEnabled(IsOpen(TabType.Refine, character));
        Details.aumraBoardTab.SetEnabled(IsOpen(TabType.AumraBoard, character));
        Details.evolutionTab.SetEnabled(IsOpen(TabType.Evolve, character));
        Details.statusWaterTab.SetEnabled(IsOpen(TabType.StatusWater, character));
        UpdateFeatureLock();
    }

    private void UpdateFeatureLock()
    {
        var (status, ways) = (Details.detailsContainer.status, Details.evolutionContainer);
        Details.aumraBoardTab.uiButton.onRefusedClick =
            () => TellOpening(_featureLockService.TrainingTabLockQuest(), "Feature.AumraBoard");
        ways.evolutionCell.button.uiButton?.onRefusedClick =
            () => TellOpening(_featureLockService.CharacterEvolveLockQuest(), "Feature.Evolve");
        ways.awakeningCell.button.uiButton?.onRefusedClick =
            () => TellOpening(_featureLockService.HardLockQuest(), "Feature.Awake");
        status.equipmentButton.uiButton?.onRefusedClick = TellEquipmentOpening;
        if (_featureLockService.IsCharacterEvolveLocked()) Shut(ways.evolutionCell);
        if (_featureLockService.IsHardTabLocked()) Shut(ways.awakeningCell);
        if (_featureLockService.IsEquipmentChangeLocked()) status.equipmentButton.isLock = true;
    }

    /// <summary>What isn't open yet doesn't say that it can be done.</summary>
    private static void Shut(XIUICharacterDetailsEvolutionCell way)
    {
        way.button.isLock = true;
        way.SetActiveMessageLabel(false);
    }

    private void Back()
    {
        if (IsActing) return;
        if (View == ViewType.Equipment && Selected.IsEquipmentsDirty())
            Ask("General.Confirm", "Growth.Gear.LeaveWithout", GoBack);
        else GoBack();
    }

    private void GoBack()
    {
        switch (View)
        {
            case ViewType.MemoryGem:
                gem.Hide();
                ShowDetailsView(Transition.DEFAULT);
                break;
            case ViewType.Equipment when _characterDetailConfig.OnBackTransitionType != BackType.PreviousState:
                fitting.Hide();
                ShowDetailsView(Transition.EQUIPMENT_CHANGE_VIEW);
                break;
            default:
                Act(visit =>
                    SaveAndFadeOutTransition(backState, visit, _needResetFilter ? _config.Filter.Reset : null));
                break;
        }
    }

    /// <summary>It saves first, so that a failure leaves the screen as it is.</summary>
    internal async Task SaveAndFadeOutTransition(StateLink link, CancellationToken visit, Action? beforeTransition)
    {
        await _characterDomainService.RequestCharacterSetsAsync().During(visit);
        await LeaveAsync(link, visit, beforeTransition);
    }

    private void OnReceiveOutGameTransitionRequest(OutGameTransition jump)
    {
        // An error that leads to the title may be that of this very save.
        if (jump.index == UIIndex.Init || ErrorManager.Instance.IsBusy) return;
        _partyDomainService.LetFinish(_characterDomainService.RequestCharacterSetsAsync());
    }

    internal void ShowItemDetailsModal(long itemId) =>
        OpenWith(itemDetailsModalState, new ItemDetailsModalConfig { ItemId = itemId });

    /// <summary>One that is in the abyss keeps its gear as it is.</summary>
    internal void UnlessInAbyss(Action change)
    {
        if (Selected.IsSortieAbyss) ShowAbyssSortieModal();
        else change();
    }

    internal void ShowAbyssSortieModal() => Alert("General.Caution", "Abyss.CharacterLockedMessage");
}
