namespace VkoUI;

/// <summary>The list of memory gems, whatever it is opened for.</summary>
public sealed partial class UIMemoryGemCollectionView : UICollectionView
{
    [Part] public readonly XIUIMemoryGemThumbnailVirtualScrollView memoryGems;

    protected override bool IsEmpty => entity.memoryGems is null or [];
}
