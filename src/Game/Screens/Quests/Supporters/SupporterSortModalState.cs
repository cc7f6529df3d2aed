namespace Tarnel;

public sealed class SupporterSortModalState : SortModalState<UISupporterSortModal, UISupporterSortModal.Entity>
{
    [Inject] private readonly QuestSupporterConfig _config = null!;

    protected override void Show()
    {
        var list = _config.CollectionState;
        var entity = new UISupporterSortModal.Entity
        {
            closeButton = { onClick = list.RemoveSortState },
            modal = { onClickBackground = list.RemoveSortState },
        };
        Open(entity, _config.Sort, list.OnUpdateSortKey, list.OnUpdateSortOrder);
    }
}
