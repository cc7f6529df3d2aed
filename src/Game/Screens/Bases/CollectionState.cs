namespace Tarnel;

/// <summary>A list screen with a modal for its order and one for its filter.</summary>
public abstract class CollectionState : OutGameScreenState, ICollectionState
{
    [Field] private GraphTemplate? sortState = null, filterState = null;

    private SubStateModule? _sortModal, _filterModal;

    public void SetSortModalState(GraphTemplate graph) => sortState = graph;
    public void SetFilterModalState(GraphTemplate graph) => filterState = graph;
    public void AddSortState() => _sortModal ??= OpenOnce(sortState!, () => _sortModal = null);
    public void AddFilterState() => _filterModal ??= OpenOnce(filterState!, () => _filterModal = null);
    public virtual void RemoveSortState() => Close(_sortModal);
    public virtual void RemoveFilterState() => Close(_filterModal);

    public abstract void OnUpdateSortKey();
    public abstract void OnUpdateSortOrder();
    public abstract void OnUpdateFilter(bool isFiltered);

    private SubStateModule OpenOnce(GraphTemplate graph, Action ended)
    {
        var modal = Open(graph);
        modal.Ended += ended;
        return modal;
    }

    private void Close(SubStateModule? modal)
    {
        if (modal is not null) RemoveModule(modal);
    }
}
