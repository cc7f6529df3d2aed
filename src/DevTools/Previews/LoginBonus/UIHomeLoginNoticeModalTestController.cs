/*
 * Shows the login notice modal with eight banners made from two names in turn, and checks that the
 * right arrow leads to the second page. Page indexes start at zero, so the second page is 1.
 */
namespace VkoUI;

public sealed class UIHomeLoginNoticeModalTestController
    : VkoUITestControllerInOutBase<UIHomeLoginNoticeModal, UIHomeLoginNoticeModal.Entity>
{
    private const int NoticeBannerCreateNum = 8;
    private static readonly string[] NoticeBannerNames = ["LanternPond", "MemoryDrawer"];

    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Turn the page", "click rightArrow"),
        Check("The second is shown", () => view.noticeBannerCells.GetCurrentPageIndex() == 1),
    ];

    protected override UIHomeLoginNoticeModal.Entity CreateEntity() => new()
    {
        noticeBannerCells = CreateTable<XIUIHomeLoginNoticeBannerCell.Entity>(NoticeBannerCreateNum, (i, banner) =>
        {
            var name = NoticeBannerNames[i % NoticeBannerNames.Length];
            banner.image = $"LoginAnnouncement/{name}";
            banner.title = PlainLayout.Words(name);
            // The upper bounds are exclusive: months run 1 to 11 and days 1 to 28, so the date
            // exists in any month.
            banner.periodInfoText = $"Until 2021/{Random.Next(1, 12):00}/{Random.Next(1, 29):00} 03:59 (UTC)";
        }),
    };
}
