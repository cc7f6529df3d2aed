/*
 * Binds the generic virtual scroll view to character thumbnails and their entities.
 */
namespace VkoUI;

public sealed class XIUICharacterCollectionVirtualScrollView
    : XIUIVirtualScrollView<XIUICharacterThumbnail.Entity, XIUICharacterThumbnail>;
