namespace VkoUI;

/// <summary>A banner of the global menu. Its picture holds no words, so it has a title.</summary>
public sealed partial class XIUIGlobalMenuAdBannerCell : XIUICustomBase
{
    [Part] private readonly XIUILoadAssetImage image;
    [Part] private readonly XIUIButtonExtends button;
    [Part] private readonly XIUIText title;
}

public sealed class XIUIGlobalMenuAdBannerCellCarouselRect
    : XIUICarouselRect<XIUIGlobalMenuAdBannerCell.Entity, XIUIGlobalMenuAdBannerCell>;
