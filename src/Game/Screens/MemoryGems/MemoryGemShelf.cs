namespace Tarnel;

/// <summary>What the lists of memory gems share: order, filter, room, and the way to one gem and back.</summary>
public sealed class MemoryGemShelf<TView>(StateLink detail, GraphTemplate extension)
    : ViewModule<TView> where TView : UICollectionView
{
    [Inject] private readonly CharacterRepository _characterRepository = null!;
    [Inject] private readonly DefineValueRepository _defineValueRepository = null!;
    [Inject] private readonly MemoryGemRepository _memoryGemRepository = null!;
    [Inject] private readonly UserStatusRepository _userStatusRepository = null!;

    public MemoryGemListConfig Config { get; private set; } = null!;
    public bool IsFiltered { get; set; }

    /// <summary>Runs before one of them is looked at.</summary>
    public Action<ModelMemoryGem>? Leaving { get; set; }

    private CollectionState Screen => (CollectionState)parent;

    public override void Init(VkoStateBehaviour state)
    {
        base.Init(state);
        state.HandOn(Config = new(Screen));
        state.AddModule(new LoadRepositoryModule(
            _characterRepository, _defineValueRepository, _memoryGemRepository, _userStatusRepository));
    }

    public TEntity WithHeader<TEntity>(TEntity entity) where TEntity : UICollectionView.Entity
    {
        (entity.displaySortKey, entity.displaySortOrder) = (Config.Sort.Key, Config.Sort.Order);
        (entity.sortButton.onClick, entity.filterButton.onClick) = (Screen.AddSortState, Screen.AddFilterState);
        entity.isFiltered = IsFiltered;
        entity.addButton.onClick = () => Screen.OpenWith(
            extension,
            new PossessionLimitExtendModalConfig { RewardType = RewardType.MemoryGem, OnExpandComplete = ShowRoom });
        return entity;
    }

    /// <summary>All gems take room, also those that the filter hides.</summary>
    public void ShowRoom()
    {
        var status = _userStatusRepository.GetUserStatus();
        View.ShowRoom(
            _memoryGemRepository.GetsSync().Count, status.GetLimitMemoryGemHasCount(),
            status.CanExtendMemoryGemPossessionCount());
    }

    public XIUIMemoryGemThumbnail.Entity ThumbnailOf(ModelMemoryGem gem, int index)
    {
        var cell = MemoryGemRecords.ThumbnailOf(gem);
        cell.entityIndex = index;
        cell.equippingCharacter = _characterRepository.GetSync(gem.EquippingCharacterId)?.Thumbnail;
        cell.button.onLongTap = () => OpenDetail(gem, UIMemoryGemDetailsView.StoryTab);
        if (Config.Sort.Key.SortedStatus() is not { } status) return cell;
        cell.displayStatus = (UIConstant.StatusType)status;
        cell.parameterValue = gem.GetCurrentStatusParamValue(status);
        return cell;
    }

    public void OpenDetail(ModelMemoryGem gem, int tabNumber)
    {
        Leaving?.Invoke(gem);
        Screen.Leave(detail, () => Screen.HandOn(new MemoryGemDetailConfig
        {
            MemoryGemId = gem.MemoryGemId, TabNumber = tabNumber,
            DisplayRefine = !gem.IsMaterialMemoryGem, DisplayLimitBreak = !gem.IsMaterialMemoryGem,
        }));
    }
}
