namespace Tarnel.Models;

/// <summary>The selected piece of equipment, and how its lists are filtered and sorted.</summary>
public sealed class SelectedEquipmentInfo
{
    public SelectedEquipmentInfo() => ClearChangeEquipmentDictionary();

    public string? EquipmentId { get; set; }

    public bool IsFilterd { get; set; }
    public bool IsPrimarySortOnly { get; set; }
    public List<UIConstant.Rarity> FilterRarity { get; set; } = [];
    public List<UIConstant.EquipmentType> FilterEquipmentType { get; set; } = [];
    public UIConstant.SortKey SortKey { get; set; } = UIConstant.SortKey.SORT_BY_RARITY;
    public UIConstant.SortOrder SortOrder { get; set; } = UIConstant.SortOrder.ORDER_BY_DESCENDING;
    public (UIConstant.SortKey, UIConstant.SortOrder) Order => (SortKey, SortOrder);
    public int FilterSetOptionIndex { get; set; }
    public long MasterEquipmentFilterId { get; set; }

    /// <summary>Run when a change of equipment has been made.</summary>
    public Action? OnUpdateState { get; set; }

    /// <summary>Run when the piece itself has changed.</summary>
    public Action? OnUpdateDetail { get; set; }

    /// <summary>Run when order or filter have changed.</summary>
    public Action? OnUpdateEquipmentList { get; set; }

    /// <summary>The piece chosen for each slot of the character at hand; empty for "as it is".</summary>
    public Dictionary<EquipmentType, string> ChangeEquipmentDictionary { get; } = [];

    public void ClearFilter()
    {
        FilterRarity = Filters.AllButNone<UIConstant.Rarity>();
        FilterEquipmentType = Filters.AllButNone<UIConstant.EquipmentType>();
        (FilterSetOptionIndex, MasterEquipmentFilterId, IsFilterd) = (0, 0, false);
    }

    public void ClearChangeEquipmentDictionary()
    {
        for (var slot = EquipmentType.Head; slot <= EquipmentType.Special; slot++) ChangeEquipmentDictionary[slot] = "";
    }
}
