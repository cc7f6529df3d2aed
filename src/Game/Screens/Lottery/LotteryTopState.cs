/*
 * Shows the open shops as pages and leads from them to draws, web pages, the exchange shop and the
 * trial. RunAsync fetches the shops, fills the view and uncovers it; then it either tells that
 * there is no lottery or, outside the tutorial, lets GreetAsync show a forced notice and settle
 * ended points. _shops and _pageIndex say which shop is in front, and the rate, character and
 * trial buttons look it up when pressed. Info carries the wish for a page from one screen to the
 * next.
 */
using Tarnel.ApiSchema.Struct.Enum;

namespace Tarnel;

/// <summary>The lottery's shops, their rates and points, and the way to a trial battle.</summary>
public sealed partial class LotteryTopState : LotteryBaseState
{
    [Field] private readonly StateLink backState = null!, exchangeShopState = null!;
    [Field] private readonly GraphTemplate lotteryPointExchangeModalState = null!, uiWebViewModalState = null!;

    [Inject] private readonly ExchangeShopRepository _exchangeShopRepository = null!;
    [Inject] private readonly ReleaseRepository _releaseRepository = null!;
    [Inject] private readonly ReadStateService _readStateService = null!;

    private readonly ViewModule<UILotteryTopView> _view = new();
    private List<ModelLotteryShop> _shops = [];
    private int _pageIndex;

    /// <summary>
    /// Once DoneTutorial12 is read, this screen behaves as usual even if the tutorial is still
    /// playing.
    /// </summary>
    private bool IsTutorial =>
        _userInfo.IsTutorialPlaying
            && !container.Resolve<TutorialRepository>().IsRead(MasterTutorialIds.DoneTutorial12);
    /// <summary>
    /// Valid only while there is a shop. With none, RunAsync neither fills the view nor starts
    /// GreetAsync, so nothing here asks for it.
    /// </summary>
    private ModelLotteryShop Shop => _shops[_pageIndex];
    private RootState Root => Object.GetAbove<RootState>()!;

    protected override IRepository[] Needs => [.. base.Needs, _exchangeShopRepository, _releaseRepository];
    protected override IStateModule[] Modules => [_view];

    protected override async Task RunAsync(CancellationToken visit)
    {
        await _readStateService.Prepare().During(visit);
        _shops = _lotteryShopRepository.FindForTop(IsTutorial);
        if (_shops.Count > 0)
        {
            _view.View.Initialize(CreateEntity());
            _view.View.rateButton.isLock = _view.View.characterButton.isLock = IsTutorial;
        }
        SoundManager.Instance.PlayLotteryBGM();
        if (Root.IsShowingLoading()) Root.CloseLoading();
        await UncoverAsync(OnBack, visit);
        if (_shops.Count == 0) _notices.TellExpired(this, "Error.LotteryNotExist", UIIndex.Home);
        else if (!IsTutorial) Act(GreetAsync);
    }

    private void OnBack() =>
        Leave(backState, () => _userInfo.currentUIInfo.StandAt(UIIndex.Lottery));

    /// <summary>
    /// Building the entity has side effects: it uses up the wish in Info and sets _pageIndex.
    /// Whoever builds it again must renew the wish first to stay on the page.
    /// </summary>
    private UILotteryTopView.Entity CreateEntity()
    {
        // The view has room for two tickets, taken in the repository's order. A missing one gives
        // no icon and an amount of 0.
        var tickets = _itemRepository.GetsSync(item => item.ItemCategory == ItemCategory.LotteryTicket).ToList();
        return new()
        {
            shops = [.. _shops.Select(ToShopEntity)],
            currentPageIndex = _pageIndex = TakeWantedPage(),
            ticketIcon1 = tickets.ElementAtOrDefault(0)?.Icon,
            ticketPossessionAmount1 = tickets.ElementAtOrDefault(0)?.Quantity ?? 0,
            ticketIcon2 = tickets.ElementAtOrDefault(1)?.Icon,
            ticketPossessionAmount2 = tickets.ElementAtOrDefault(1)?.Quantity ?? 0,
            rateButton = { onClick = () => ShowPage(AnnouncementService.GetLotteryRatesUrl(Shop.MasterLotteryShopId)) },
            characterButton =
                { onClick = () => ShowPage(AnnouncementService.GetLotteryNoticeUrl(Shop.MasterLotteryShopId)) },
            trialButton = { onClick = () => Act(TrialAsync) },
            OnSlideFinished = page => _readStateService.SetAlreadyReadLotteryShop(_shops[_pageIndex = page]),
        };
    }

    private void ShowPage(string url) => this.OpenWebModal(uiWebViewModalState, url);

    /// <summary>Another screen may have asked for a shop or a lottery; the wish holds once.</summary>
    private int TakeWantedPage()
    {
        // Both ids are copied before the wish is cleared, and a shop id outranks a lottery id. If
        // no shop matches, FindIndex gives -1 and Max makes it 0, the first page.
        var (shopId, lotteryId) = (Info.MasterLotteryShopId, Info.MasterLotteryId);
        if (shopId != 0) Info.OpenAt(0);
        else Info.MasterLotteryId = 0;
        return Math.Max(0, _shops.FindIndex(
            shop => shopId != 0 ? shop.MasterLotteryShopId == shopId : shop.HasUserLottery(lotteryId)));
    }

    private XIUILotteryShop.Entity ToShopEntity(ModelLotteryShop shop)
    {
        var page = new XIUILotteryShop.Entity
        {
            name = shop.LotteryName,
            logo = shop.LogoPath,
            openAt = shop.DisplayTime < 1
                ? shop.GetPeriodText()
                : _messageRepository.GetMessage("Other.Until", shop.GetDisplayTimeString()),
            adText = shop.AdText1 == "" ? shop.Description : shop.AdText1,
            bannerAssetPath = shop.BannerPath,
            movie = { videoPath = shop.MoviePath, videoVolume = SoundManager.Instance.GetSystemVolume(MainGroup.BGM) },
            backgroundType = shop.MoviePath == "" ? default : XIUILotteryShop.BackgroundType.MOVIE,
            drawButtons =
                [.. shop.GetActiveModelLotteries().Select(one => CreateDrawButton(shop, one, IsTutorial, false))],
            isTrialButtonEnabled = shop.HasTrialParty && !IsTutorial,
            isExchangePoint = shop.HasExchangePoint,
            exchangePoint = Held(shop.MasterLotteryPointItemId),
        };
        // The page is complete for a shop without points. The badge and the two exchange buttons
        // also need an exchange shop that takes this shop's point item.
        if (!shop.HasExchangePoint) return page;
        if (_exchangeShopRepository.GetByConsumeItemId(shop.MasterLotteryPointItemId) is not { } exchange) return page;
        // The badge says that at least one item is affordable: with 300 points a price of 300
        // counts, one of 301 doesn't.
        if (exchange.ExchangeItems.Exists(line => line.ExchangeConsumeAmount <= page.exchangePoint))
            page.exchangePointBadge.badgeType = XIUIBadge.BadgeType.EXCLAMATION_MARK;
        page.exchangeHelpButton.onClick = () => ShowPage(AnnouncementService.LotteryExchangeNoticeUrl);
        page.exchangeShopButton.onClick = () => Leave(exchangeShopState, () =>
        {
            // The first call picks the exchange shop to show, the second makes this page the one
            // to come back to.
            _userInfo.SelectExchangeShop(exchange.MasterExchangeShopId);
            Info.OpenAt(shop.MasterLotteryShopId);
        });
        return page;
    }

    /// <summary>
    /// The notice is awaited until it closes, so that the exchange modal doesn't open over it.
    /// </summary>
    private async Task GreetAsync(CancellationToken visit)
    {
        if (_notices.TakeForcedPage(ForceDisplayType.LotteryTop) is { } page)
            await ShowNotice(uiWebViewModalState, page).ClosedAsync(visit);
        await PointClose(visit);
    }

    private async Task PointClose(CancellationToken visit)
    {
        // The points are noted before the service call, because afterwards the exchanged ones can
        // no longer be read. Items of another kind fail the cast and drop out.
        var ended = (
            from held in _itemRepository.GetsSync(item => item.Quantity > 0)
            let row = held.Master as MasterLotteryPointItem
            where row is not null && _releaseRepository.Of(row.AutoExchangeReleaseLabel).IsActive()
            select (Item: row, Points: held.Quantity)).ToList();
        if (ended.Count == 0) return;
        await _lotteryService.PointCloseAsync().During(visit);
        // Points still held were not exchanged and are left out. An item with 250 before and 0 now
        // stays in the list, with its 250.
        ended.RemoveAll(one => Held(one.Item.MasterLotteryPointItemId) > 0);
        if (ended.Count == 0) return;
        // Without this wish CreateEntity would go to the first page instead of the shop in front.
        Info.OpenAt(Shop.MasterLotteryShopId);
        // The entity is built anew because the points on the pages were read before the exchange.
        _view.View.Set(CreateEntity());
        OpenWith(lotteryPointExchangeModalState, new LotteryPointExchangeModalParam(ended));
    }
}
