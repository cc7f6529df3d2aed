namespace VkoUI;

/// <summary>The two buttons above a list, which say how it is sorted and whether it is filtered.</summary>
public sealed class UISortGroupButton : Component, INeedsParts
{
    [Field] private readonly SortLabelTable _sortLabelTable = new();
    [Field] private readonly XIUIButtonExtends _sortButton = null!, _filterButton = null!;

    /// <summary>Labels both buttons, and hides one that has nothing to do.</summary>
    public void Show(UIConstant.SortKey key, UIConstant.SortOrder order, bool isFiltered)
    {
        UpdateSortButton(key, order);
        UpdateFilterButton(isFiltered);
        _sortButton.SetActive(_sortButton.OnClick is not null);
        _filterButton.SetActive(_filterButton.OnClick is not null);
    }

    public void UpdateSortButton(UIConstant.SortKey key, UIConstant.SortOrder order) =>
        _sortButton.SetLabel(_sortLabelTable.LabelOf(key, order));

    /// <param name="label">A message that stands before the state.</param>
    public void UpdateFilterButton(bool isFiltered, string? label = null)
    {
        _filterButton.SetLabel(Filters.Caption(isFiltered, label));
        _filterButton.SetSelected(isFiltered);
    }
}
