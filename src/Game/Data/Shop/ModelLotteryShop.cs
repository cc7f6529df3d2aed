/*
 * Holds one shop's lotteries and decides whether it is open, until when, and which lotteries it
 * offers. IsActive rests on the release, on the player's own end time and on at least one active
 * lottery, so a shop disappears once its last lottery reaches a limit. UpdateLottery exchanges a
 * single entry of the list, and the checks take the new row into account from the next read on.
 */
namespace Tarnel.Models;

/// <summary>One banner of the lottery screen.</summary>
/// <param name="registeredAt">Of the player: some shops are only there for a while from then on.</param>
public sealed class ModelLotteryShop(
    MasterLotteryShop master, List<ModelLottery> lotteries, Masters masters, ModelRelease release, long registeredAt)
{
    public long MasterLotteryShopId => master.MasterLotteryShopId;
    public int Priority => master.Priority;
    public string LotteryName => master.LotteryName;
    public string Description => master.Description;
    public string BannerPath => master.BannerPath ?? "";
    public string MoviePath => master.MoviePath ?? "";
    public string LogoPath => master.LogoPath ?? "";
    public string AdText1 => master.AdText1 ?? "";
    [Spare] public string AdText2 => master.AdText2 ?? "";
    public bool IsTutorial => master.IsTutorial;

    /// <summary>Seconds from the player's registration; 0 sets no such end.</summary>
    public int DisplayTime => master.DisplayTime;

    public bool HasExchangePoint => masters.LotteryPointItem.Find(master.MasterLotteryPointItemId) is not null;
    /// <summary>
    /// An id that the master table doesn't know is given as 0, so callers never get one that leads
    /// nowhere.
    /// </summary>
    public long MasterLotteryPointItemId => HasExchangePoint ? master.MasterLotteryPointItemId : 0;

    public bool HasTrialParty =>
        masters.LotteryTrialParty.DataList.Any(party => party.MasterLotteryShopId == MasterLotteryShopId);

    /// <summary>
    /// With a DisplayTime of at least 1 the end depends on the player, so the text comes from the
    /// registration and not from the release.
    /// </summary>
    public string CloseAtText => DisplayTime < 1 ? release.CloseAtText() : GetDisplayTimeString();

    /// <summary>
    /// In Unix seconds: registered at 1000000 with a DisplayTime of 86400 gives 1086400. IsActive
    /// compares with &lt;=, so the shop is already gone in that very second.
    /// </summary>
    private long CloseAt => registeredAt + DisplayTime;

    /// <summary>In the tutorial only its own shops are, and outside it those never.</summary>
    public bool IsActive(bool isTutorial)
    {
        // Once either flag is set both must be, and release, end time and draw limits are not
        // asked.
        if (IsTutorial || isTutorial) return IsTutorial && isTutorial;
        var hasRunOut = DisplayTime > 0 && CloseAt <= DateTimeService.CurrentUnixTime();
        return release.IsActive() && !hasRunOut && GetActiveModelLotteries().Any();
    }

    /// <summary>
    /// Evaluated lazily, so each pass checks the clock and the limits again.
    /// </summary>
    public IEnumerable<ModelLottery> GetActiveModelLotteries() => lotteries.Where(lottery => lottery.IsActive());
    public ModelLottery? GetLottery(long masterLotteryId) =>
        lotteries.Find(one => one.MasterLotteryId == masterLotteryId);
    public bool HasUserLottery(long masterLotteryId) => GetLottery(masterLotteryId) is not null;

    /// <summary>
    /// Looks at closed lotteries as well, unlike GetActiveModelLotteries.
    /// </summary>
    public bool CanUseLotteryTicketItem(long masterLotteryTicketItemId) =>
        lotteries.Exists(lottery => lottery.ConsumeItemId == masterLotteryTicketItemId);

    /// <summary>False when the lottery is not this shop's.</summary>
    public bool UpdateLottery(Struct.Lottery lottery)
    {
        var place = lotteries.FindIndex(held => held.MasterLotteryId == lottery.masterLotteryId);
        // The entry is replaced, not changed: this shop stays the same object, but a ModelLottery
        // fetched earlier is out of date and must be fetched again.
        if (place >= 0) lotteries[place] = lotteries[place].With(lottery);
        return place >= 0;
    }

    public string GetDisplayTimeString() => PlayerClock.DateAndTime(DateTimeOffset.FromUnixTimeSeconds(CloseAt));

    public string GetPeriodText() => release.PeriodText();

    public override string ToString() => LotteryName;
}
