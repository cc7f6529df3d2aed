using static VkoUI.UIConstant;
using static VkoUI.UIMemoryGemDetailsView;
using Purpose = Tarnel.MemoryGemSelectionConfig.MemoryGemSelectionType;

namespace Tarnel;

/// <summary>The list of memory gems. What a tap does depends on the <see cref="MemoryGemSelectionConfig"/>.</summary>
public sealed class MemoryGemListState : CollectionState
{
    [Field] private readonly StateLink backState = null!, memoryGemDetailState = null!;
    [Field] private readonly GraphTemplate possessionLimitExtendModalState = null!;
    [Inject] private readonly CharacterRepository _characterRepository = null!;
    [Inject] private readonly MemoryGemRepository _memoryGemRepository = null!;
    [Inject] private readonly ReadStateService _readStateService = null!;
    [Inject] private readonly UITutorialModalPresenter _tutorialModalPresenter = null!;
    [Inject] private readonly MemoryGemSelectionConfig _config = null!;

    private MemoryGemShelf<UIMemoryGemCollectionView> Shelf =>
        field ??= new(memoryGemDetailState, possessionLimitExtendModalState);

    [Spare] internal MemoryGemSelectionConfig Config => _config;

    private UIMemoryGemCollectionView View => Shelf.View;

    public override void OnUpdateSortKey() => UpdateMemoryGems();
    public override void OnUpdateSortOrder() => UpdateMemoryGems();

    public override void OnUpdateFilter(bool isFiltered)
    {
        Shelf.IsFiltered = isFiltered;
        UpdateMemoryGems();
    }

    protected override IStateModule[] Modules => [Shelf];
    protected override IScrolledList MainList => View.memoryGems;

    protected override async Task RunAsync(CancellationToken visit)
    {
        await _readStateService.Prepare().During(visit);
        UpdateMemoryGems();
        View.In();
        _readStateService.SetAlreadyReadAllMemoryGem();
        await UncoverAsync(() => Leave(backState), visit);
        if (_config.SelectionType == Purpose.Refine)
            await _tutorialModalPresenter.ShowIfNeedAsync(MasterTutorialIds.DoneTutorialMemoryGemRefine, this);
    }

    private void UpdateMemoryGems()
    {
        var gems = _config.SelectionType == Purpose.Support
            ? _memoryGemRepository.FindForCollection(Shelf.Config.Sort, Shelf.Config.Filter)
            : _memoryGemRepository.Find(Shelf.Config.Sort, Shelf.Config.Filter);
        View.Set(Shelf.WithHeader(
            new UIMemoryGemCollectionView.Entity { memoryGems = [.. gems.Select(CreateCellEntity)] }));
        Shelf.ShowRoom();
    }

    private XIUIMemoryGemThumbnail.Entity CreateCellEntity(ModelMemoryGem gem, int index)
    {
        var cell = Shelf.ThumbnailOf(gem, index);
        cell.overlay = OverlayOf(gem);
        if (_config.SelectionType == Purpose.Support)
        {
            cell.isPartyMember = false;
            if (IsInAbyss(gem.EquippingCharacterId)) cell.disabledLabel = LocalizeTranslator.Translate("Abyss.Used");
        }
        if (cell.overlay != ThumbnailOverlay.DISABLED) cell.button.onClick = () => Choose(gem);
        return cell;
    }

    private ThumbnailOverlay OverlayOf(ModelMemoryGem gem) => _config.SelectionType switch
    {
        Purpose.LimitBreak when gem.IsLimitBreakCountMax => ThumbnailOverlay.DISABLED,
        not Purpose.Support => ThumbnailOverlay.NONE,
        _ when IsInAbyss(_config.CurrentSupportCharacterId) => ThumbnailOverlay.DISABLED,
        _ when IsInAbyss(gem.EquippingCharacterId) => ThumbnailOverlay.DISABLED,
        _ when gem.MemoryGemId == _config.CurrentSupportMemoryGemId => ThumbnailOverlay.REMOVE,
        _ => gem.EquippingCharacterId == "" ? ThumbnailOverlay.NONE : ThumbnailOverlay.CHANGE,
    };

    private bool IsInAbyss(string? characterId) =>
        _characterRepository.GetSync(characterId ?? "")?.IsSortieAbyss == true;

    private void Choose(ModelMemoryGem gem)
    {
        switch (_config.SelectionType)
        {
            case Purpose.Detail: Shelf.OpenDetail(gem, StoryTab); break;
            case Purpose.Refine: Shelf.OpenDetail(gem, RefineTab); break;
            case Purpose.LimitBreak: Shelf.OpenDetail(gem, LimitBreakTab); break;
            case Purpose.Support: Act(visit => HandToSupporterAsync(gem, visit)); break;
        }
    }

    private async Task HandToSupporterAsync(ModelMemoryGem gem, CancellationToken visit)
    {
        if (_config.OnChangedSupportMemoryGem is { } change) await change(gem.MemoryGemId).During(visit);
        await LeaveAsync(backState, visit);
    }
}

/// <summary>Where the way to a gem's level-up begins.</summary>
public sealed class MemoryGemRefineRootState : VkoStateBehaviour
{
    [Field] private readonly StateLink memoryGemListState = null!;
    [Inject] private readonly CommonListRootInfo _lists = null!;

    protected override Task RunAsync(CancellationToken visit)
    {
        _lists.SelectedListMode = ListMode.MemoryGemListRefine;
        Follow(memoryGemListState);
        return Task.CompletedTask;
    }
}
