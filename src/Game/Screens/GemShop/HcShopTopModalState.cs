namespace Tarnel;

/// <summary>The gem shop, over whichever screen has opened it.</summary>
public sealed partial class HcShopTopModalState : StoreModalState<UIHcShopTopModal>
{
    [Field] private readonly GraphTemplate useHistoryModalState = null!, webViewModalState = null!;

    [Inject] private readonly HcShopTopStateParam _param = null!;
    [Inject] private readonly ReleaseRepository _releaseRepository = null!;
    [Inject] private readonly RewardLoader _rewardLoader = null!;

    private List<ModelProduct> _products = [];

    protected override IRepository[] Needs => [.. base.Needs, _releaseRepository, _ignored];
    protected override IStateModule[] Modules => [.. base.Modules, new LoadTaskModule(_rewardLoader.LoadMasterData)];

    protected override async Task<int> OpenAsync()
    {
        var prevGem = Gems;
        var (restored, isNotPermitted) = await _paymentService.RestoreOrder();
        if (isNotPermitted) return PaymentService.PaymentNotPermitted;
        if (await _paymentService.VerifyAge() is > 0 and var ageCode) return ageCode;
        var (isChanged, code) = await UpdateGem(prevGem);
        if (code > 0) return code;
        if (restored) await FetchGiftsAsync();
        (var list, code) = await _paymentService.GetProductList();
        StopIfClosed();
        if (list is null) return code;

        view.Object.ActiveSelf = true;
        _pointRepository.OnModelUpdate += ShowGems;
        _products = [.. CreateModelProductList(list).OrderBy(product => product.GetPriority())];
        view.Initialize(CreateEntity(_products));
        await HideSoldOutAsync();
        StopIfClosed();
        view.subscribeButton.isLock = view.battlePassButton.isLock = true;
        view.specificTransactionButton.Object.ActiveSelf = view.fundingPaymentButton.Object.ActiveSelf = false;
        view.SelectTab((UIHcShopTopModal.TabType)_param.DefaultTab);
        if (restored && isChanged)
            view.AddInAnimationFinishCallBack(() => ShowResult(_messageRepository.GetMessage("HcShop.RestoreOrder")));
        return PaymentService.NoError;
    }

    protected override void OnStateEnd()
    {
        base.OnStateEnd();
        _pointRepository.OnModelUpdate -= ShowGems;
        if (!World.IsClosing) _param.OnClose?.Invoke();
    }

    private void ShowGems(ModelPoint? before, ModelPoint? after) => view.amount.Set(Gems);

    private IEnumerable<ModelProduct> CreateModelProductList(PelkKestLib.ProductList list)
    {
        foreach (var product in list.mProducts)
        {
            var row = _masters.KestlibProduct.DataList.FirstOrDefault(row => row.ProductId == product.mProductId);
            if (row is null) DefaultLogger.LogError($"No MasterKestlibProduct productId:{product.mProductId}");
            else if (_releaseRepository.Of(row.ReleaseLabel).IsActive()) yield return new(product, row);
        }
    }

    private UIHcShopTopModal.Entity CreateEntity(List<ModelProduct> products) => new()
    {
        amount = Gems,
        consumeIcon = _pointRepository.GetGemSync()?.IconPath,
        hcShopProductContainer = CreateHcShopProductContainer(products.FindAll(product => product.IsPack)),
        gemHcShopProductContainer = CreateHcShopProductContainer(products.FindAll(product => product.IsGem)),
        battlePassProductContents = CreateHcShopProductContents(products.FindAll(product => product.IsBattlePass)),
        modal = { onClickBackground = Exit },
        closeButton = { onClick = Exit },
        specificTransactionButton = { onClick = () => ShowPage(AnnouncementService.GetSpecialCommercialCodeUrl) },
        fundingPaymentButton = { onClick = () => ShowPage(AnnouncementService.GetFundSettlementUrl) },
        purchaseHistoryButton = { onClick = () => Open(useHistoryModalState) },
    };

    private XIUIHcShopProductCell.Entity[] CreateHcShopProductContainer(List<ModelProduct> products) =>
    [
        .. products.Where(product => product.IsPickup)
            .Select(product => new XIUIHcShopProductCell.Entity { productPickUp = ToEntity(product, isWide: true) }),
        .. products.Where(product => !product.IsPickup).Select(product => ToEntity(product, isWide: false)).Chunk(2)
            .Select(two => new XIUIHcShopProductCell.Entity { productNormalList = two }),
    ];

    private XIUIHcShopProductContents.Entity CreateHcShopProductContents(List<ModelProduct> products) =>
        products is [var only]
            ? new() { productSpecial = ToEntity(only, isWide: true) }
            : new() { productSpecialTwoList = [.. products.Select(product => ToEntity(product, isWide: false))] };

    private XIUIHcShopProduct.Entity ToEntity(ModelProduct product, bool isWide)
    {
        var (sale, deadline) = (product.GetSaleDetails(_messageRepository), product.DeadlineText(_messageRepository));
        var notice = AnnouncementService.GetNoticeUrlByAnnouncementId(product.GetAnnouncementId());
        return new()
        {
            item = isWide ? product.GetBannerPath() : product.GetThumbnailPath(),
            productName = product.GetName(),
            gems = product.GetCharge() + product.GetFree(),
            contents = product.IsPack ? ContentsOf(product) : [],
            label = product.GetFormattedPrice(),
            saleDetails = sale,
            purchasesDeadline = deadline,
            purchasesCount = product.CountText(_messageRepository),
            isRecommendLabel = product.IsPickup,
            isLimitTimeLabel = deadline != "",
            isSale = product.IsBattlePass && isWide ? product.IsCampaign : sale != "",
            isSaleDetails = sale != "",
            purchaseButton = { onClick = () => Purchase(product) },
            productDetailButton = { onClick = () => ShowPage(notice) },
        };
    }

    private XIUIThumbnailAmount.Entity[] ContentsOf(ModelProduct product) =>
    [
        .. _rewardLoader.LoadRewards(product.GetRewardGroupId()).Select(reward => new XIUIThumbnailAmount.Entity
            { reward = reward.ToThumbnailEntity(), amount = reward.GetDisplayQuantity() }),
    ];

    private void ShowPage(string url) => this.OpenWebModal(webViewModalState, url);
}
