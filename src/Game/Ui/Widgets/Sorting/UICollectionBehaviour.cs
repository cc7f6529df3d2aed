namespace VkoUI;

/// <summary>The header of a collection: its order, whether it is filtered, and a message while it is empty.</summary>
public sealed class UICollectionBehaviour : Component, INeedsParts
{
    [Field] private readonly SortLabelTable _sortLabelTable = new();
    [Field] private readonly TextLabel _sortLabel = null!, _filterLabel = null!;
    [Field] private readonly UIButton? _filterButton = null;
    [Field] private readonly SceneObject? _notes = null;
    [Field] private readonly TextLabel? _emptyMessage = null;

    /// <summary>What its document says. A filter that hides all is a reason of its own.</summary>
    private string? _reasonWithoutFilter;

    public void OnChangeSortLabel(UIConstant.SortKey sortKey, UIConstant.SortOrder orderKey, bool isSorted = true) =>
        _sortLabel.Text = isSorted
            ? _sortLabelTable.LabelOf(sortKey, orderKey)
            : LocalizeTranslator.Translate("List.SortBy");

    public void OnChangeFilterLabel(bool isFiltered, string? label = null)
    {
        _filterLabel.Text = Filters.Caption(isFiltered, label);
        _filterButton?.IsSelected = isFiltered;
        if (_emptyMessage?.Get<Localize>() is not { } reason) return;
        _reasonWithoutFilter ??= reason.Term;
        reason.SetTerm(isFiltered ? "List.Empty" : _reasonWithoutFilter);
    }

    public void OnChangeEmptyMessage(bool isEmpty)
    {
        _notes?.ActiveSelf = !isEmpty;
        _emptyMessage?.Object.ActiveSelf = isEmpty;
    }
}
