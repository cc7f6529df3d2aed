namespace VkoUI;

/// <summary>The kinds of equipment of one slot, and how many of each are owned.</summary>
public sealed partial class UIEquipmentFindView : UIClassBase
{
    [Part] public readonly XIUITabButton
        tabHeadButton, tabBodyButton, tabArmButton, tabRingButton, tabNecklaceButton, tabSpecialButton;
    [Part] public readonly XIUIEquipmentPossessionNumCellVirtualScrollView cells;
    [Part] public readonly XIUIPullDown orderBy, sortBy;
}

public sealed partial class XIUIEquipmentPossessionNumCell : XIUICustomBase
{
    [Part] public readonly XIUIEquipmentThumbnail equipment;
    [Part] public readonly XIUIText possessionNumText;
}

public sealed class XIUIEquipmentPossessionNumCellVirtualScrollView
    : XIUIVirtualScrollView<XIUIEquipmentPossessionNumCell.Entity, XIUIEquipmentPossessionNumCell>;

/// <summary>One kind of equipment, and the quests in which it can be found.</summary>
public sealed partial class UIEquipmentFindModal : UIClassBase
{
    [Part] public readonly XIUIEquipmentPortrait equipment;
    [Part] public readonly XIUIText possessionNum, setOption;
    [Part] public readonly XIUIQuestCellVirtualScrollView cells;
    [Part] public readonly XIUIButtonExtends closeButton;

    [Field] private readonly TextLabel _series;
    [Field] private readonly SceneObject _emptyMessage;

    public override void OnSet()
    {
        _series.Text = EquipmentUtils.SeriesLabel(entity.equipment.equipmentType, entity.seriesName);
        _emptyMessage.ActiveSelf = entity.cells is null or [];
    }

    public partial class Entity
    {
        public string seriesName = "";
    }
}
