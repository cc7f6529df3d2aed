/*
 * Tracks which exchange shops, their items and the lotteries are new to the player. Each Fetch
 * method lists what is offered now and leaves out the ids already recorded; the Exists members ask
 * those lists, and the setters add to the record. Shops and items are recorded apart, so marking a
 * shop leaves its items new.
 */
namespace Tarnel.Services;

public sealed partial class ReadStateService
{
    [Inject] private readonly ExchangeShopRepository _exchangeShops = null!;
    [Inject] private readonly LotteryShopRepository _lotteryShops = null!;

    /// <summary>Whether the player has never looked into a shop: then nothing there should be marked as new.</summary>
    public bool IsFirst => _record.ExchangeItemIdList.Value is not { Count: > 0 };

    [Spare] public bool ExistsNewExchangeShop => FetchExchangeShopIds().Count > 0;
    public bool ExistsNewExchangeItem => FetchExchangeItemIds().Count > 0;
    public bool ExistsNewLottery => _lotteryShops.FindForTop(isTutorial: false).SelectMany(NewLotteriesOf).Any();

    public List<long> FetchExchangeShopIds() =>
    [
        .. _exchangeShops.FindForTop().Select(shop => shop.MasterExchangeShopId)
            .Where(id => !_record.ExchangeShopIdList.Has(id)),
    ];

    public List<long> FetchExchangeItemIds() =>
    [
        .. _exchangeShops.FindForTop().SelectMany(shop => shop.ExchangeItems).Select(line => line.MasterExchangeItemId)
            .Where(id => !_record.ExchangeItemIdList.Has(id)),
    ];

    public bool ExistNewExchangeShop(long masterExchangeShopId) =>
        FetchExchangeShopIds().Contains(masterExchangeShopId);
    public bool ExistNewExchangeItem(long masterExchangeItemId) =>
        FetchExchangeItemIds().Contains(masterExchangeItemId);

    public void SetAlreadyReadExchangeShop(long masterExchangeId)
    {
        // An id that is already recorded or not on offer is passed over, which spares a write of
        // the whole record.
        if (ExistNewExchangeShop(masterExchangeId)) MarkShops([masterExchangeId]);
    }

    public void SetAlreadyReadExchangeItem(long masterExchangeItemId)
    {
        if (ExistNewExchangeItem(masterExchangeItemId)) MarkLines([masterExchangeItemId]);
    }

    public void SetAlreadyReadAllExchangeShop() => MarkShops(FetchExchangeShopIds());
    public void SetAlreadyReadAllExchangeItem() => MarkLines(FetchExchangeItemIds());

    public void SetAlreadyReadLotteryShop(ModelLotteryShop modelLotteryShop)
    {
        // The pattern matches a list with at least one id, so nothing is written when the shop has
        // no new lottery.
        if (NewLotteriesOf(modelLotteryShop) is [_, ..] ids) Mark(_record.LotteryIdList, "LotteryReadState", ids);
    }

    /// <summary>
    /// Looks at the lotteries active now, so one that opens later makes a shop new again after it
    /// was marked.
    /// </summary>
    private List<long> NewLotteriesOf(ModelLotteryShop shop) =>
    [
        .. shop.GetActiveModelLotteries().Select(lottery => lottery.MasterLotteryId)
            .Where(id => !_record.LotteryIdList.Has(id)),
    ];

    private void MarkShops(List<long> ids) => Mark(_record.ExchangeShopIdList, "ExchangeShopReadState", ids);
    /// <summary>
    /// The first id recorded here ends IsFirst; MarkShops has no effect on it.
    /// </summary>
    private void MarkLines(List<long> ids) => Mark(_record.ExchangeItemIdList, "ExchangeItemReadState", ids);
}
