namespace VkoUI;

public sealed class XIUIThumbnailAmountList : XIUIDataListBase<XIUIThumbnailAmount, XIUIThumbnailAmount.Entity>;

public sealed class XIUIThumbnailVirtualScrollView : XIUIVirtualScrollView<XIUIThumbnail.Entity, XIUIThumbnail>;

public sealed class XIUICharacterThumbnailList
    : XIUIDataListBase<XIUICharacterThumbnail, XIUICharacterThumbnail.Entity>;
