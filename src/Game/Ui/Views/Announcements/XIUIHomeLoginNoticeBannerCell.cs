namespace VkoUI;

public sealed partial class XIUIHomeLoginNoticeBannerCell : XIUICustomBase
{
    [Part] private readonly XIUILoadAssetImage image;
    [Part] private readonly XIUIText title;
    [Part] private readonly XIUITextExtends periodInfoText;
    [Part] private readonly XIUIButtonExtends button;
}

public sealed class XIUIHomeLoginNoticeBannerCellCarouselRect
    : XIUICarouselRect<XIUIHomeLoginNoticeBannerCell.Entity, XIUIHomeLoginNoticeBannerCell>;
