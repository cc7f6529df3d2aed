namespace Tarnel;

/// <summary>Each choice applies at once, and it stays open.</summary>
public sealed class SupporterSortModalState : ModalState<UISupporterSortModal>
{
    [Inject] private readonly QuestSupporterConfig _config = null!;

    protected override void Show() => view.Initialize(new UISupporterSortModal.Entity
    {
        selectedSortKey = _config.Sort.Key,
        selectedSortOrder = _config.Sort.Order,
        onSelectSortKey = key => Select(key, _config.Sort.Order, _config.CollectionState.OnUpdateSortKey),
        onSelectSortOrder = order => Select(_config.Sort.Key, order, _config.CollectionState.OnUpdateSortOrder),
        closeButton = { onClick = _config.CollectionState.RemoveSortState },
        modal = { onClickBackground = _config.CollectionState.RemoveSortState },
    });

    private void Select(UIConstant.SortKey key, UIConstant.SortOrder order, Action tell)
    {
        (_config.Sort.Key, _config.Sort.Order) = (key, order);
        (view.entity.selectedSortKey, view.entity.selectedSortOrder) = (key, order);
        view.Set(view.entity);
        tell();
    }
}
