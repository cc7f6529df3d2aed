namespace Tarnel;

/// <summary>The sort modal of every list of characters. Each choice applies at once, and it stays open.</summary>
public sealed class CharacterSortState : ModalState<UICharacterSortModal>
{
    [Inject] private readonly CharacterCollectionConfig _config = null!;

    protected override void Show() => view.Initialize(new UICharacterSortModal.Entity
    {
        title = LocalizeTranslator.Translate("Character.Sort"),
        selectedSortKey = _config.Sort.Key,
        selectedSortOrder = _config.Sort.Order,
        onSelectSortKey = SelectKey,
        onSelectSortOrder = SelectOrder,
        modal = { onClickBackground = Close },
        closeButton = { onClick = Close },
    });

    protected override void OnLoadFailed(Exception error) => Close();

    private void SelectKey(UIConstant.SortKey key)
    {
        _config.Sort.Key = view.entity.selectedSortKey = key;
        view.Set(view.entity);
        _config.CollectionState?.OnUpdateSortKey();
    }

    private void SelectOrder(UIConstant.SortOrder order)
    {
        _config.Sort.Order = view.entity.selectedSortOrder = order;
        view.Set(view.entity);
        _config.CollectionState?.OnUpdateSortOrder();
    }

    private void Close()
    {
        if (_config.CollectionState is { } list) list.RemoveSortState();
        else Exit();
    }
}
