namespace Tarnel;

public sealed record HcShopPackPurchaseConfirmModalStateParam(ModelProduct ModelProduct, Action? OnBuy);

/// <summary>Shows a product and asks. Buying it is the shop's business.</summary>
public sealed class HcShopPackPurchaseConfirmModalState : ModalState<UIHcShopPackPurchaseConfirmModal>
{
    [Field] private readonly GraphTemplate webViewModalState = null!;

    [Inject] private readonly HcShopPackPurchaseConfirmModalStateParam _param = null!;
    [Inject] private readonly MultiStampRepository _multiStampRepository = null!;
    [Inject] private readonly RewardLoader _rewardLoader = null!;

    protected override IRepository[] Needs => [_multiStampRepository];
    protected override IStateModule[] Modules => [.. base.Modules, new LoadTaskModule(_rewardLoader.LoadMasterData)];

    protected override void Show()
    {
        var product = _param.ModelProduct;
        view.Initialize(new UIHcShopPackPurchaseConfirmModal.Entity
        {
            itemName = product.GetName(),
            itemImage = product.GetThumbnailPath(),
            limitPeriod = product.DeadlineText(_messageRepository),
            limitCount = product.CountText(_messageRepository),
            price = product.GetFormattedPrice(),
            scrollContainer =
            {
                noPayAmount = product.GetFree(),
                payAmount = product.GetCharge(),
                rewardContainer = [.. _rewardLoader.LoadRewards(product.GetRewardGroupId()).SelectMany(CreateCells)],
                description = product.IsPack ? product.GetDescription() : "",
            },
            specificTransactionButton = { onClick = () => ShowPage(AnnouncementService.GetSpecialCommercialCodeUrl) },
            fundingPaymentButton = { onClick = () => ShowPage(AnnouncementService.GetFundSettlementUrl) },
            modal = { onClickBackground = Exit },
            noButton = { onClick = Exit },
            buyButton = { onClick = ExitAfter(_param.OnBuy) },
        });
        view.specificTransactionButton.Object.ActiveSelf = view.fundingPaymentButton.Object.ActiveSelf = false;
    }

    private void ShowPage(string url) => this.OpenWebModal(webViewModalState, url);

    /// <summary>A group of stamps shows each of them. The gems have a line of their own above.</summary>
    private IEnumerable<XIUIHcShopPackPurchaseConfirmItemCell.Entity> CreateCells(RewardInfo reward)
    {
        if (reward.RewardType == RewardType.Gem) return [];
        var thumbnails = reward.AssetType != UIConstant.ThumbnailAssetType.STAMP
            ? [reward.ToThumbnailEntity()]
            : _multiStampRepository.GetsSync(stamp => stamp.MasterMultiStampGroupId == reward.RewardItemId)
                .Select(stamp => new XIUIThumbnail.Entity { thumb = stamp.ImagePath, assetType = reward.AssetType });
        return thumbnails.Select(thumbnail =>
        {
            thumbnail.parameterValue = 0;
            return new XIUIHcShopPackPurchaseConfirmItemCell.Entity
                { reward = thumbnail, amount = Wording.Culture.Number(reward.Quantity) };
        });
    }
}

/// <summary>Shows the gems at hand. No screen opens it, and its offer leads nowhere.</summary>
public sealed class HcShopGemPurchaseConfirmModalState : ModalState<UIHcShopGemPurchaseConfirmModal>
{
    [Inject] private readonly PointRepository _pointRepository = null!;

    protected override IRepository[] Needs => [_pointRepository];

    protected override void Show() => view.Initialize(new UIHcShopGemPurchaseConfirmModal.Entity
    {
        paidGemAmount = _pointRepository.GetGemSync()!.ChargeAmount,
        freeGemAmount = _pointRepository.GetGemSync()!.FreeAmount,
        modal = { onClickBackground = Exit },
        cancelButton = { onClick = Exit },
    });
}
