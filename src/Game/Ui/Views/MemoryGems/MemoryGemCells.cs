/*
 * Holds the cells and list types that show memory gems, their status values and the materials for
 * a limit break.
 */
namespace VkoUI;

public sealed class XIUIMemoryGemThumbnailVirtualScrollView
    : XIUIVirtualScrollView<XIUIMemoryGemThumbnail.Entity, XIUIMemoryGemThumbnail>;

public sealed partial class XIUIMemoryGemParameter : XIUICustomBase
{
    [Part<int>] public readonly XIUIText value;
}

/// <summary>A gem that can be ticked in a list.</summary>
public sealed partial class XIUIMemoryGemLimitBreakMaterialCell : XIUICustomBase
{
    [Part] public readonly XIUIMemoryGemThumbnail memoryGem;
    [Part] public readonly XIUIButtonExtends button;

    [Field] private readonly SceneObject _checkBox;

    public override void OnSet() => SetSelected(entity.isSelect);

    /// <summary>
    /// Changes only the picture, the check box and the thumbnail together. The record's own flag
    /// stays as it was, so the caller must change that too, or the next set record brings the old
    /// state back.
    /// </summary>
    public void SetSelected(bool isSelected)
    {
        _checkBox.ActiveSelf = isSelected;
        memoryGem.SetSelected(isSelected);
    }

    public partial class Entity
    {
        public int entityIndex;
        public bool isSelect;
    }
}

public sealed class XIUIMemoryGemLimitBreakMaterialCellVirtualScrollView
    : XIUIVirtualScrollView<XIUIMemoryGemLimitBreakMaterialCell.Entity, XIUIMemoryGemLimitBreakMaterialCell>;
