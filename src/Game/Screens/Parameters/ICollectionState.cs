namespace Tarnel;

/// <summary>A list screen, as its sort modal and its filter modal see it.</summary>
public interface ICollectionState
{
    void RemoveSortState();
    void RemoveFilterState();
    void OnUpdateSortKey();
    void OnUpdateSortOrder();
    void OnUpdateFilter(bool isFiltered);
}
