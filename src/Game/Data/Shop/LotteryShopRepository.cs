/*
 * Builds the lottery shops from the master tables and the player's lottery rows, and answers which
 * can be shown or drawn from. Rows pairs each master shop with all of the player's rows, and Build
 * picks the one for each lottery. The models judge time and limits themselves, while this class
 * adds what needs other repositories: the ticket count from items and the registration time from
 * status.
 */
namespace Tarnel.Repositories;

public sealed class LotteryShopRepository(UserStatusRepository status, ItemRepository items)
    : UserRepository<long, (MasterLotteryShop Shop, Struct.Lottery[] Drawn), ModelLotteryShop>
{
    /// <summary>
    /// Build reads status; items is read only when CanDrawModelLotteryShop is asked, so ticket
    /// counts are those of that moment.
    /// </summary>
    protected override IEnumerable<IRepository> Needs => [status, items];

    /// <summary>
    /// Includes shops for whose tickets the player has none; FindForTop drops those.
    /// </summary>
    public IEnumerable<ModelLotteryShop> GetActiveModelLotteryShops(bool isTutorial) =>
        GetsSync(shop => shop.IsActive(isTutorial));

    /// <summary>Gems can always be bought; a lottery for tickets counts only while the player has one.</summary>
    public bool CanDrawModelLotteryShop(ModelLotteryShop shop) => shop.GetActiveModelLotteries().Any(lottery =>
        lottery.ConsumeType != LotteryConsumeType.Ticket || items.GetSync(lottery.ConsumeItemId)?.Quantity > 0);

    /// <summary>The lowest priority comes first, unlike in the exchange.</summary>
    public List<ModelLotteryShop> FindForTop(bool isTutorial) =>
        [.. GetActiveModelLotteryShops(isTutorial).Where(CanDrawModelLotteryShop).OrderBy(shop => shop.Priority)];

    /// <summary>
    /// Closed lotteries are found too, as the search covers all that a shop holds; null when no
    /// shop has the id.
    /// </summary>
    public ModelLottery? GetLotterySync(long masterLotteryId) =>
        GetSync(shop => shop.HasUserLottery(masterLotteryId))?.GetLottery(masterLotteryId);

    /// <summary>Raises no event.</summary>
    public void UpdateLottery(Struct.Lottery lottery) =>
        GetSync(shop => shop.HasUserLottery(lottery.masterLotteryId))?.UpdateLottery(lottery);

    protected override IEnumerable<(MasterLotteryShop, Struct.Lottery[])> Rows(Response.User.Gets payload) =>
        Masters.LotteryShop.DataList.Select(shop => (shop, payload.lotteries ?? []));

    protected override ModelLotteryShop Build((MasterLotteryShop Shop, Struct.Lottery[] Drawn) row)
    {
        var lotteries = Masters.Lottery.MasterLotteryShopIdIndexer[row.Shop.MasterLotteryShopId]
            .Select(one => new ModelLottery(one, Drawn(one.MasterLotteryId), Masters, Releases.Of(one.ReleaseLabel)));
        // Without a status row this is 0, so a shop with a DisplayTime of 86400 would end at Unix
        // second 86400, long past, and stay hidden outside the tutorial.
        var registeredAt = status.GetSync(0)?.RegisteredAt ?? 0;
        return new(row.Shop, [.. lotteries], Masters, Releases.Of(row.Shop.ReleaseLabel), registeredAt);

        // A lottery without a row in the payload gets a blank one with only its id.
        Struct.Lottery Drawn(long id) =>
            Array.Find(row.Drawn, drawn => drawn.masterLotteryId == id) ?? new() { masterLotteryId = id };
    }

    protected override long KeyOf(ModelLotteryShop model) => model.MasterLotteryShopId;
}
