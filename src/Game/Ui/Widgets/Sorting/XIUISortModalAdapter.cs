namespace VkoUI;

/// <summary>The body of every sort modal: the keys that its document offers, and the two orders.</summary>
public sealed partial class XIUISortModalAdapter : XIUICustomBase
{
    [Field] public readonly XIUISortKeyCellList keyList;
    [Field] public readonly XIUISortOrderCell ascending, descending;

    private Action<UIConstant.SortKey>? _onSelectedSortKey;
    private Action<UIConstant.SortOrder>? _onSelectedSortOrder;

    /// <summary>A tap only reports: the marks move when this is called again.</summary>
    public void OnSetSortModalEntity(UISortModalEntity selection)
    {
        foreach (var cell in keyList.list) cell.button.SetSelected(cell.sortKey == selection.selectedSortKey);
        var isAscending = selection.selectedSortOrder == UIConstant.SortOrder.ORDER_BY_ASCENDING;
        ascending.button.SetSelected(isAscending);
        descending.button.SetSelected(!isAscending);
        (_onSelectedSortKey, _onSelectedSortOrder) = (selection.onSelectSortKey, selection.onSelectSortOrder);
    }

    [Spare] public void PlayTapSe() => UISoundPlayer.Play(UISoundPlayer.SEList.SYS_TAP_DECISION);

    protected override void OnFirstSet()
    {
        foreach (var cell in keyList.list) cell.button.OnClick += () => _onSelectedSortKey?.Invoke(cell.sortKey);
        ascending.button.OnClick += () => _onSelectedSortOrder?.Invoke(ascending.sortOrder);
        descending.button.OnClick += () => _onSelectedSortOrder?.Invoke(descending.sortOrder);
    }

    public partial class Entity;
}
