namespace Tarnel;

/// <summary>The filter modal of every list of gems. The filter changes only when the player applies it.</summary>
public sealed class MemoryGemFilterState : ModalState<UIMemoryGemFilterModal>
{
    [Inject] private readonly MemoryGemListConfig _config = null!;

    protected override void Show() => view.Initialize(new UIMemoryGemFilterModal.Entity
    {
        rarities = view.rarities.CreateEntities(_config.Filter.IsRarityEnabled),
        allSelectButton = { onClick = view.AllSelect },
        resetButton = { onClick = view.Reset },
        applyButton = { onClick = Apply },
        cancelButton = { onClick = Exit },
        modal = { onClickBackground = Exit },
    });

    private void Apply()
    {
        _config.Filter.Rarities = view.rarities.FilteredList;
        _config.OnUpdateFilter?.Invoke(view.rarities.IsFiltering);
        Exit();
    }
}

/// <summary>The sort modal of every list of gems. Each choice applies at once, and it stays open.</summary>
public sealed class MemoryGemSortState : ModalState<UIMemoryGemSortModal>
{
    [Inject] private readonly MemoryGemListConfig _config = null!;

    protected override void Show() => view.Initialize(new UIMemoryGemSortModal.Entity
    {
        title = LocalizeTranslator.Translate("MemoryGem.Sort"),
        selectedSortKey = _config.Sort.Key,
        selectedSortOrder = _config.Sort.Order,
        onSelectSortKey = key => Choose(key, _config.Sort.Order, _config.OnUpdateSortKey),
        onSelectSortOrder = order => Choose(_config.Sort.Key, order, _config.OnUpdateSortOrder),
        modal = { onClickBackground = Exit },
        closeButton = { onClick = Exit },
    });

    private void Choose(UIConstant.SortKey key, UIConstant.SortOrder order, Action? tell)
    {
        _config.Sort.Key = view.entity.selectedSortKey = key;
        _config.Sort.Order = view.entity.selectedSortOrder = order;
        view.Set(view.entity);
        tell?.Invoke();
    }
}
