using static Tarnel.CharacterDetailConfig;
using static VkoUI.UIMemoryGemDetailsView;

namespace Tarnel;

/// <summary>
/// The panel of memory gems: which one the character carries, and the work on whichever is chosen.
/// </summary>
public sealed class CharacterGemPanel : CharacterDetailPart
{
    [Field] private readonly StateLink memoryGemDetailState = null!;
    [Field] private readonly GraphTemplate memoryGemSortModalState = null!, memoryGemFilterModalState = null!;
    [Field] private readonly GraphTemplate memoryGemRefineResultState = null!,
        memoryGemLimitBreakConfirmModalState = null!;
    [Field] private readonly GraphTemplate memoryGemLimitBreakResultModalState = null!;
    [Field] private readonly GraphTemplate memoryGemPerfectLimitBreakResultModalState = null!;

    [Inject] private readonly MemoryGemDomainService _memoryGemDomainService = null!;
    [Inject] private readonly UITutorialModalPresenter _tutorialModalPresenter = null!;

    private readonly ViewModule<UIMemoryGemDetailsCardView> _gemCard = new();
    private readonly ViewModule<UIMemoryGemDetailsView> _gemDetails = new();
    private string _selectedMemoryGemId = "";
    private bool _areGemsFiltered;

    private ModelMemoryGem? SelectedGem => _memoryGemRepository.GetSync(_selectedMemoryGemId);
    private UIMemoryGemDetailsView GemDetails => _gemDetails.View;

    private MemoryGemListConfig GemList => field ??= new(null)
    {
        OnUpdateSortKey = UpdateMemoryGem,
        OnUpdateSortOrder = UpdateMemoryGem,
        OnUpdateFilter = isFiltered =>
        {
            _areGemsFiltered = isFiltered;
            UpdateMemoryGem();
        },
    };

    private MemoryGemWorkbench Workbench => field ??= new(Screen, container!, new(
        () => GemDetails, UpdateEquippingMemoryGemStatus, OnLongTapMemoryGemCell, memoryGemRefineResultState,
        memoryGemLimitBreakConfirmModalState, memoryGemLimitBreakResultModalState,
        memoryGemPerfectLimitBreakResultModalState));

    public override IStateModule[] Views => [_gemCard, _gemDetails];

    public override void OnStateEnd()
    {
        if (_gemCard.HasView && !Screen.World.IsClosing) _gemCard.View.Unzoom();
    }

    public void Show()
    {
        if (Screen.IsActing) return;
        (Screen.View, _selectedMemoryGemId) = (ViewType.MemoryGem, Selected.MemoryGemId);
        Screen.SetVisibleCard(false);
        Screen.ShowDetails(false);
        _gemCard.Handler.MoveFront();
        _gemDetails.Handler.MoveFront();
        GemDetails.SelectedTab(DetailsTab);
        UpdateMemoryGem();
        GemDetails.storyContainer.SetLockButtonEnabled(true);
        SetVisibleMemoryGemDetail(true);
    }

    public void Hide()
    {
        SetVisibleMemoryGemCard(false);
        SetVisibleMemoryGemDetail(false);
    }

    private void SetVisibleMemoryGemCard(bool isVisible)
    {
        if (isVisible) _gemCard.Handler.FadeIn(0);
        else _gemCard.Handler.FadeOut(0);
        _gemCard.View.SetTouchEnable(false);
    }

    private void SetVisibleMemoryGemDetail(bool isVisible)
    {
        if (isVisible) _gemDetails.Handler.FadeIn(0);
        GemDetails.SetTouchEnable(isVisible);
        if (isVisible) GemDetails.PlayInAnimation();
        else GemDetails.PlayOutAnimation();
    }

    private void ZoomMemoryGemCard(bool zoomsIn)
    {
        if (_gemCard.View.IsAnimating || Screen.IsActing) return;
        SetVisibleMemoryGemDetail(!zoomsIn);
        Screen.Zoom(_gemCard.View, zoomsIn);
    }

    /// <summary>After a request: the hub behind the panel shows the gem that is carried, whichever is chosen.</summary>
    private void UpdateEquippingMemoryGemStatus()
    {
        Screen.Refresh();
        UpdateInPlace();
    }

    private void UpdateInPlace() => GemDetails.detailsContainer.materials.KeepPlace(UpdateMemoryGem);

    private void UpdateMemoryGem()
    {
        var gem = SelectedGem;
        _gemCard.View.Set(
            new() { card = gem?.ImagePath, rarity = (int?)gem?.Rarity ?? 0, onClick = () => ZoomMemoryGemCard(false) });
        GemDetails.Set(CreateMemoryGemDetailEntity(gem));
        GemDetails.detailsContainer.memoryGemChangeButton.isLock = (gem?.MemoryGemId ?? "") == Selected.MemoryGemId;
        SetVisibleMemoryGemCard(GemDetails.GetSelectedTab() == StoryTab);
    }

    private UIMemoryGemDetailsView.Entity CreateMemoryGemDetailEntity(ModelMemoryGem? gem)
    {
        var entity = new UIMemoryGemDetailsView.Entity
        {
            detailsContainer = CreateGemChoiceEntity(gem),
            selectedTab = gem is null ? DetailsTab : GemDetails.GetSelectedTab(),
            character = Selected.ToThumbnail(UIConstant.SortKey.SORT_BY_LEVEL),
            isCharacterSet = true,
        };
        if (gem is not null) Workbench.Fill(entity, gem);
        entity.storyTab.isLock = entity.refineTab.isLock = entity.limitBreakTab.isLock = gem is null;
        entity.storyContainer.cardButton.onClick = () => ZoomMemoryGemCard(true);
        entity.detailsTab.onClick = entity.refineTab.onClick = () => SetVisibleMemoryGemCard(false);
        entity.storyTab.onClick = () => SetVisibleMemoryGemCard(true);
        entity.limitBreakTab.onClick = () =>
        {
            SetVisibleMemoryGemCard(false);
            _tutorialModalPresenter.ShowIfNeedAsync(MasterTutorialIds.DoneTutorialMemoryGemLimitBreak, Screen).Forget();
        };
        return entity;
    }

    private XIUIMemoryGemDetailsContainer.Entity CreateGemChoiceEntity(ModelMemoryGem? gem)
    {
        var it = gem is null ? new() : MemoryGemRecords.SheetOf<XIUIMemoryGemDetailsContainer.Entity>(gem);
        it.materials = [.. _memoryGemRepository.FindForCollection(GemList.Sort, GemList.Filter).Select(CreateGemCell)];
        (it.displaySortKey, it.displaySortOrder, it.isFiltered) =
            (GemList.Sort.Key, GemList.Sort.Order, _areGemsFiltered);
        it.detailsSortButton.onClick = () => Screen.OpenWith(memoryGemSortModalState, GemList);
        it.detailsFilterButton.onClick = () => Screen.OpenWith(memoryGemFilterModalState, GemList);
        it.memoryGemChangeButton.onClick = () => Screen.UnlessInAbyss(() => Screen.Act(EquipMemoryGemAsync));
        if (gem is null) return it;
        (it.memoryGem, it.exp, it.expGauge) =
            (MemoryGemRecords.ThumbnailOf(gem), gem.NextLevelExp(), MemoryGemRecords.ExpGaugeOf(gem));
        (it.hp, it.mp, it.physicalAttack, it.physicalDefence, it.magicAttack, it.magicDefence, it.luck) =
            SevenStatuses.Of(
                type => new XIUIMemoryGemParameter.Entity { value = gem.GetCurrentStatusParamValue(type) });
        return it;
    }

    private XIUIMemoryGemLimitBreakMaterialCell.Entity CreateGemCell(ModelMemoryGem gem, int index)
    {
        var cell = MemoryGemRecords.CellOf(gem, index, _characterRepository.GetSync(gem.EquippingCharacterId));
        var thumbnail = cell.memoryGem;
        if (GemList.Sort.Key.SortedStatus() is { } status)
            (thumbnail.displayStatus, thumbnail.parameterValue) =
                ((UIConstant.StatusType)status, gem.GetCurrentStatusParamValue(status));
        if (Selected.IsSortieAbyss)
        {
            var isOwn = gem.MemoryGemId == Selected.MemoryGemId;
            thumbnail.overlay = isOwn ? UIConstant.ThumbnailOverlay.NONE : UIConstant.ThumbnailOverlay.DISABLED;
            thumbnail.disabledLabel = "";
        }
        cell.isSelect = gem.MemoryGemId == _selectedMemoryGemId;
        (cell.button.onClick, cell.button.onLongTap) =
            (() => OnClickMemoryGemCell(gem), () => OnLongTapMemoryGemCell(gem));
        return cell;
    }

    private void OnClickMemoryGemCell(ModelMemoryGem gem)
    {
        if (Selected.IsSortieAbyss || _characterRepository.GetSync(gem.EquippingCharacterId)?.IsSortieAbyss == true)
        {
            if (gem.MemoryGemId != Selected.MemoryGemId) Screen.ShowAbyssSortieModal();
            return;
        }
        _selectedMemoryGemId = gem.MemoryGemId == _selectedMemoryGemId ? "" : gem.MemoryGemId;
        UpdateInPlace();
    }

    private void OnLongTapMemoryGemCell(ModelMemoryGem gem)
    {
        if (memoryGemDetailState is null) return;
        var config = new MemoryGemDetailConfig
        {
            MemoryGemId = gem.MemoryGemId, TabNumber = UIMemoryGemDetailsView.RefineTab,
            DisplayRefine = !gem.IsMaterialMemoryGem, DisplayLimitBreak = false,
        };
        Screen.Act(visit => Screen.SaveAndFadeOutTransition(memoryGemDetailState, visit, () => Screen.HandOn(config)));
    }

    /// <summary>With none chosen it takes its own off; one that another carries is swapped for its own.</summary>
    private async Task EquipMemoryGemAsync(CancellationToken visit)
    {
        var wanted = new Dictionary<string, ModelMemoryGem?> { [Selected.CharacterId] = SelectedGem };
        if (_characterRepository.GetSync(SelectedGem?.EquippingCharacterId ?? "") is { } carrier)
            wanted.TryAdd(carrier.CharacterId, GemOf(Selected));
        if (await _memoryGemDomainService.RequestMemoryGemEquipAsync(wanted).During(visit))
            UpdateEquippingMemoryGemStatus();
    }
}
