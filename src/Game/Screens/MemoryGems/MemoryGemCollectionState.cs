namespace Tarnel;

/// <summary>What the lists of memory gems share: order, filter, room, and the way to one gem and back.</summary>
public abstract class MemoryGemCollectionState<TView> : CollectionState where TView : UICollectionView
{
    [Field] protected readonly StateLink? backState = null;
    [Field] private readonly StateLink? memoryGemDetailState = null;
    [Field] private readonly GraphTemplate possessionLimitExtendModalState = null!;

    [Inject] protected readonly CharacterRepository _characterRepository = null!;
    [Inject] protected readonly MemoryGemRepository _memoryGemRepository = null!;
    [Inject] protected readonly DefineValueRepository _defineValueRepository = null!;
    [Inject] private readonly UserStatusRepository _userStatusRepository = null!;

    private readonly ViewModule<TView> _view = new();
    private bool _isFiltered;

    protected TView View => _view.View;
    protected MemoryGemListConfig ListConfig { get; private set; } = null!;

    public override void OnUpdateSortKey() => UpdateMemoryGems();
    public override void OnUpdateSortOrder() => UpdateMemoryGems();

    public override void OnUpdateFilter(bool isFiltered)
    {
        _isFiltered = isFiltered;
        UpdateMemoryGems();
    }

    protected abstract void UpdateMemoryGems();

    protected override void OnStateAwake()
    {
        container.RebindInstance(ListConfig = new(this));
        AddModule(_view);
        AddModule(new LoadRepositoryModule(
            _characterRepository, _defineValueRepository, _memoryGemRepository, _userStatusRepository));
    }

    protected TEntity WithHeader<TEntity>(TEntity entity) where TEntity : UICollectionView.Entity
    {
        (entity.displaySortKey, entity.displaySortOrder) = (ListConfig.Sort.Key, ListConfig.Sort.Order);
        (entity.sortButton.onClick, entity.filterButton.onClick) = (AddSortState, AddFilterState);
        entity.isFiltered = _isFiltered;
        entity.addButton.onClick = () => OpenWith(
            possessionLimitExtendModalState,
            new PossessionLimitExtendModalConfig { RewardType = RewardType.MemoryGem, OnExpandComplete = ShowRoom });
        return entity;
    }

    /// <summary>All gems take room, also those that the filter hides.</summary>
    protected void ShowRoom()
    {
        var status = _userStatusRepository.GetUserStatus();
        View.ShowRoom(
            _memoryGemRepository.GetsSync().Count, status.GetLimitMemoryGemHasCount(),
            status.CanExtendMemoryGemPossessionCount());
    }

    protected XIUIMemoryGemThumbnail.Entity ThumbnailOf(ModelMemoryGem gem, int index)
    {
        var cell = MemoryGemRecords.ThumbnailOf(gem);
        cell.entityIndex = index;
        cell.equippingCharacter = _characterRepository.GetSync(gem.EquippingCharacterId)?.Thumbnail;
        cell.button.onLongTap = () => OpenDetail(gem, UIMemoryGemDetailsView.StoryTab);
        if (ListConfig.Sort.Key.SortedStatus() is not { } status) return cell;
        cell.displayStatus = (UIConstant.StatusType)status;
        cell.parameterValue = gem.GetCurrentStatusParamValue(status);
        return cell;
    }

    protected virtual void OpenDetail(ModelMemoryGem gem, int tabNumber) => Leave(memoryGemDetailState, () =>
        container.RebindInstance(new MemoryGemDetailConfig
        {
            MemoryGemId = gem.MemoryGemId, TabNumber = tabNumber,
            DisplayRefine = !gem.IsMaterialMemoryGem, DisplayLimitBreak = !gem.IsMaterialMemoryGem,
        }));
}
