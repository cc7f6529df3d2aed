namespace VkoUI;

/// <summary>The menu over every screen: five ways to play, the banners of the day, and tiles for the rest.</summary>
public sealed partial class UIGlobalMenuModal : UIModalBase
{
    [Part] private readonly XIUIButtonExtends closeButton;
    [Part] public readonly XIUIGlobalMenuSubFuncCellVirtualScrollView subFuncCells;
    [Part] public readonly XIUIGlobalMenuAdBannerCellCarouselRect adBannerCells;
    [Part] public readonly XIUIGlobalMenuMainFuncBanner multiBanner, towerBanner, expeditionBanner;
    [Part] public readonly XIUIGlobalMenuMainFuncBanner questBanner, eventBanner;
    [Field] private readonly CanvasGroup _addBannerCanvasGroup;

    public override void OnSet()
    {
        var banners = entity.adBannerCells?.Length ?? 0;
        adBannerCells.AutoMove = banners > 1;
        _addBannerCanvasGroup.BlocksTouches = banners > 0;
    }
}
