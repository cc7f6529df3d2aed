using static VkoUI.XIUILotteryDrawButton;

namespace Tarnel;

/// <summary>A screen with buttons that draw: the checks, the questions and the draw itself.</summary>
public abstract class LotteryBaseState : OutGameScreenState
{
    private const string GemIcon = "Item_0001_HardCurrency-GemStone";
    private const float ToShowSeconds = 0.3f;

    [Field] private readonly StateLink lotteryState = null!;
    [Field] private readonly GraphTemplate drawConfirmState = null!, gemPurchaseConfirmState = null!,
        hcShopState = null!;

    [Inject] protected readonly ItemRepository _itemRepository = null!;
    [Inject] protected readonly LotteryShopRepository _lotteryShopRepository = null!;
    [Inject] protected readonly LotteryService _lotteryService = null!;
    [Inject] protected readonly ShopNotices _notices = null!;
    [Inject] private readonly PointRepository _pointRepository = null!;

    protected LotteryInfo Info => _userInfo.currentLotteryInfo;

    protected override IRepository[] Needs => [_itemRepository, _pointRepository, _lotteryShopRepository];

    protected int Held(long itemId) => _itemRepository.GetSync(itemId)?.Quantity ?? 0;

    protected Entity CreateDrawButton(ModelLotteryShop shop, ModelLottery lottery, bool isTutorial, bool isRetry)
    {
        var label = isTutorial && isRetry ? "Lottery.RetryDraw"
            : lottery.IsDailySingle ? "Lottery.DrawButtonDaily"
            : "Lottery.DrawButton";
        var isTicket = lottery.ConsumeType == LotteryConsumeType.Ticket;
        return new()
        {
            label = _messageRepository.GetMessage(label, lottery.RewardCount),
            balloonText = isTutorial && isRetry
                ? _messageRepository.GetMessage("Lottery.StillFree")
                : lottery.GetDescription(),
            balloonType = isTicket && lottery.GetCost() == 1 ? BalloonType.POSSESSION_AMOUNT : BalloonType.DEFAULT,
            consumeAmount = lottery.GetCost(),
            possessionAmount = Held(lottery.ConsumeItemId),
            consumeType = (ConsumeType)lottery.ConsumeType,
            consumeIcon = isTicket ? _itemRepository.GetSync(lottery.ConsumeItemId)?.Icon : GemIcon,
            buttonType = lottery.ConsumeType == LotteryConsumeType.ChargeGem ? ButtonType.CHARGE : ButtonType.FREE,
            enableButton = !lottery.IsClosed,
            isFinal = isTutorial && isRetry,
            onClick = () => Act(visit => isTutorial ? DrawTutorial(lottery, visit) : Draw(shop, lottery, visit)),
        };
    }

    private bool Expired(ModelLotteryShop shop, ModelLottery lottery)
    {
        var isOpen = shop.IsActive(false) && lottery.IsActive();
        if (!isOpen) _notices.TellExpired(this, "Error.LotteryExpired", UIIndex.Lottery);
        return !isOpen;
    }

    private async Task Draw(ModelLotteryShop shop, ModelLottery lottery, CancellationToken visit)
    {
        if (Expired(shop, lottery)) return;
        var gems = _pointRepository.GetGemSync()!;
        var purse = lottery.ConsumeType switch
        {
            LotteryConsumeType.Ticket => Held(lottery.ConsumeItemId),
            LotteryConsumeType.ChargeGem => gems.ChargeAmount,
            _ => gems.CurrentQuantity,
        };
        if (purse < lottery.GetCost() && lottery.ConsumeType != LotteryConsumeType.Ticket)
            await GemPurchaseConfirm(lottery, gems, visit);
        else if (await DrawConfirm(lottery, shop, gems, purse, visit) && !Expired(shop, lottery))
            await DrawAsync(lottery, visit);
    }

    private async Task GemPurchaseConfirm(ModelLottery lottery, ModelPoint gems, CancellationToken visit)
    {
        var buys = false;
        await OpenWith(gemPurchaseConfirmState, new UILotteryGemPurchaseConfirmModal.Entity
        {
            title = lottery.RewardCount,
            message = _messageRepository.GetMessage(lottery.ConsumeType == LotteryConsumeType.ChargeGem
                ? "Lottery.TooFewBoughtGems" : "Lottery.TooFewGems"),
            gemAmount = gems.FreeAmount, chargeGemAmount = gems.ChargeAmount,
            purchaseButton = { onClick = () => buys = true },
        }).ClosedAsync(visit);
        if (buys)
            await OpenWith(hcShopState, new HcShopTopStateParam { DefaultTab = ProductType.Gem }).ClosedAsync(visit);
    }

    private async Task<bool> DrawConfirm(
        ModelLottery lottery, ModelLotteryShop shop, ModelPoint gems, int purse, CancellationToken visit)
    {
        var (cost, ticket, agrees) = (lottery.GetCost(), _itemRepository.GetSync(lottery.ConsumeItemId), false);
        var currency = lottery.ConsumeType switch
        {
            LotteryConsumeType.Ticket => ticket?.Name,
            LotteryConsumeType.ChargeGem => _messageRepository.GetMessage("General.ChargePrefix", gems.Name),
            _ => gems.Name,
        };
        await OpenWith(drawConfirmState, new UILotteryDrawConfirmModal.Entity
        {
            title = _messageRepository.GetMessage("Lottery.DrawButton", lottery.RewardCount),
            message = _messageRepository.GetMessage(
                purse < cost ? "Lottery.TooFewTickets" : "Lottery.AskDraw", currency, cost, lottery.RewardCount),
            consumeType = lottery.ConsumeType == LotteryConsumeType.Ticket
                ? UILotteryDrawConfirmModal.ConsumeType.TICKET
                : UILotteryDrawConfirmModal.ConsumeType.GEM,
            beforeGemAmount = purse, afterGemAmount = Math.Max(purse - cost, 0),
            beforeTicketAmount = purse, afterTicketAmount = Math.Max(purse - cost, 0), ticketIcon = ticket?.Icon,
            hasExchangePoint = shop.HasExchangePoint, exchangePoint = Held(shop.MasterLotteryPointItemId),
            lotteryName = shop.LotteryName, lotteryEndDate = shop.CloseAtText,
            lockOkButton = purse < cost,
            okButton = { onClick = () => agrees = true },
        }).ClosedAsync(visit);
        return agrees;
    }

    private async Task DrawAsync(ModelLottery lottery, CancellationToken visit)
    {
        var answer = await _lotteryService.DrawAsync(lottery.MasterLotteryId).During(visit);
        List<(RewardType Type, long MasterId, string Id)> made =
        [
            .. (answer.reward?.characters ?? [])
                .Select(row => (RewardType.Character, row.masterCharacterId, row.characterId!)),
            .. (answer.reward?.memoryGems ?? [])
                .Select(row => (RewardType.MemoryGem, row.masterMemoryGemId, row.memoryGemId!)),
        ];
        Info.ResultList = [.. (answer.lotteryResults ?? []).Select(result =>
        {
            // A prize that has become nothing is in the present box.
            var instance = made.Find(one =>
                (one.Type, one.MasterId) == ((RewardType)result.lotteryRewardType, result.lotteryRewardId));
            return new LotteryResult(instance.Id ?? "", result, isGift: !made.Remove(instance));
        })];
        Info.MasterLotteryBonusId = answer.masterZidLotteryBonusId;
        await OnLottery(lottery, visit);
    }

    /// <summary>Made on the device, as often as the player likes; the result screen reports the one he keeps.</summary>
    private Task DrawTutorial(ModelLottery lottery, CancellationToken visit)
    {
        Info.TutorialResultCharacterId = World.Current.Chance.GetItems([.. lottery.GetRewards()], 1)[0].LotteryRewardId;
        return OnLottery(lottery, visit);
    }

    private async Task OnLottery(ModelLottery lottery, CancellationToken visit)
    {
        Info.MasterLotteryId = lottery.MasterLotteryId;
        await VisitWaits.Until(done => uiFade.FadeOut(ToShowSeconds, done), visit);
        Follow(lotteryState);
    }
}
