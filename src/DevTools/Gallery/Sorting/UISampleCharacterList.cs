namespace VkoUI;

/// <summary>A grid of characters with all that can order, narrow and mark it.</summary>
public sealed partial class UISampleCharacterList : UIClassBase
{
    [Part] public readonly XIUIText count;
    [Part] public readonly XIUIButtonExtends sortButton, filterButton;
    [Part] public readonly XIUIAttributeSelector element;
    [Part] public readonly XIUICharacterCollectionVirtualScrollView characters;
    [Field] public readonly UICollectionBehaviour collection;
    [Field] public readonly UIAttributeTypeMultiCheckBox marks;
}
