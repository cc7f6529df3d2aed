namespace VkoUI;

/// <summary>The characters with the slots that they have filled, to choose whom to equip.</summary>
public sealed partial class UIEquipmentChangeCollectionView : UICollectionView
{
    [Part] public readonly XIUICharacterCollectionVirtualScrollView characters;

    protected override bool IsEmpty => entity.characters is null or [];
}
