namespace VkoUI;

/// <summary>What the records of all sort modals have.</summary>
public class UISortModalEntity
{
    public UIConstant.SortKey selectedSortKey = UIConstant.SortKey.SORT_BY_LEVEL;
    public UIConstant.SortOrder selectedSortOrder = UIConstant.SortOrder.ORDER_BY_ASCENDING;
    public Action<UIConstant.SortKey>? onSelectSortKey;
    public Action<UIConstant.SortOrder>? onSelectSortOrder;
}
