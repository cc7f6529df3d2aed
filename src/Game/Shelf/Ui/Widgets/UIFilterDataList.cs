namespace VkoUI;

public sealed class UIFilterData<T> where T : struct, Enum
{
    [Field] public T type { get; set; }
    [Field] public XIUICheckBox? checkBox { get; set; }
}

/// <summary>Plain check boxes, found by the values that their document gives them.</summary>
public abstract class UIFilterDataList<T> : Component where T : struct, Enum
{
    [Field] private readonly List<UIFilterData<T>> _filters = [];

    /// <summary>The first entry of a value counts.</summary>
    public IReadOnlyDictionary<T, UIFilterData<T>> table =>
        field ??= _filters.DistinctBy(filter => filter.type).ToDictionary(filter => filter.type);

    public UIFilterData<T>? GetData(T type) => table.GetValueOrDefault(type);
}

public sealed class UIFilterRarityDataList : UIFilterDataList<UIConstant.Rarity>;

public sealed class UIFilterAttributeDataList : UIFilterDataList<UIConstant.Filter.AttributeType>;

public sealed class UIFilterWeaponDataList : UIFilterDataList<UIConstant.Filter.WeaponType>;

public sealed class UIFiltersCheckBoxList : Component
{
    [Field] private readonly List<XIUICheckBox> _checkBoxList = [];

    /// <summary>All below it, unless its document names some.</summary>
    public List<XIUICheckBox> GetAllCheckBox()
    {
        if (_checkBoxList.Count == 0) _checkBoxList.AddRange(Object.GetBelow<XIUICheckBox>());
        return _checkBoxList;
    }
}
