/*
 * Lists equipment under a label; a null or empty list counts as empty.
 */
namespace VkoUI;

public sealed partial class UIEquipmentCollectionView : UICollectionView
{
    [Part] public readonly XIUIText label;
    [Part] public readonly XIUIEquipmentThumbnailVirtualScrollView equipments;

    protected override bool IsEmpty => entity.equipments is null or [];
}
