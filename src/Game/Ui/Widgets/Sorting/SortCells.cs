namespace VkoUI;

public sealed partial class XIUISortKeyCell : XIUICustomBase
{
    [Field] public readonly XIUIButtonExtends button;

    [Field] public UIConstant.SortKey sortKey { get; set; } = UIConstant.SortKey.SORT_BY_LEVEL;

    public partial class Entity;
}

public sealed partial class XIUISortOrderCell : XIUICustomBase
{
    [Field] public readonly XIUIButtonExtends button;

    [Field] public UIConstant.SortOrder sortOrder { get; set; }

    public partial class Entity;
}

public sealed class XIUISortKeyCellList : XIUIDataListBase<XIUISortKeyCell, XIUISortKeyCell.Entity>;
