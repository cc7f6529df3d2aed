namespace Tarnel;

public sealed class CharacterSortState : SortModalState<UICharacterSortModal, UICharacterSortModal.Entity>
{
    [Inject] private readonly CharacterCollectionConfig _config = null!;

    protected override void Show()
    {
        var entity = new UICharacterSortModal.Entity
        {
            title = LocalizeTranslator.Translate("Character.Sort"),
            modal = { onClickBackground = Close },
            closeButton = { onClick = Close },
        };
        Open(
            entity, _config.Sort, () => _config.CollectionState?.OnUpdateSortKey(),
            () => _config.CollectionState?.OnUpdateSortOrder());
    }

    protected override void OnLoadFailed(Exception error) => Close();

    private void Close()
    {
        if (_config.CollectionState is { } list) list.RemoveSortState();
        else Exit();
    }
}
