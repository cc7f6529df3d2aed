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
        _config.OnUpdateFilter?.Invoke(view.rarities.IsFiltered);
        Exit();
    }
}

public sealed class MemoryGemSortState : SortModalState<UIMemoryGemSortModal, UIMemoryGemSortModal.Entity>
{
    [Inject] private readonly MemoryGemListConfig _config = null!;

    protected override void Show()
    {
        var entity = new UIMemoryGemSortModal.Entity
        {
            title = LocalizeTranslator.Translate("MemoryGem.Sort"),
            modal = { onClickBackground = Exit },
            closeButton = { onClick = Exit },
        };
        Open(entity, _config.Sort, _config.OnUpdateSortKey, _config.OnUpdateSortOrder);
    }
}
