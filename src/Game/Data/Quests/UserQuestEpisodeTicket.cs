/*
 * Combines the player's ticket row with the play limits of its master episode to tell how many
 * plays and purchases remain. The two period counts pass through InThisPeriod, which picks the
 * start of the current day or week from the episode's reset type. The remaining counts and CanPlay
 * and CanCharge build on those, so they change with the clock even when the row doesn't.
 */
namespace Tarnel.Models;

/// <summary>
/// How often an episode may still be played. Its counts fall to 0 by themselves when their period ends.
/// </summary>
public sealed class UserQuestEpisodeTicket(
    Struct.QuestEpisodeTicket row, MasterQuestEpisode episode, ModelRelease release)
{
    /// <summary>
    /// Decides when weekly counts start over, since ThisWeek is asked with it.
    /// </summary>
    public const DayOfWeek FirstDayOfWeek = DayOfWeek.Monday;

    public long MasterQuestEpisodeId => episode.MasterQuestEpisodeId;
    public int DefaultPlayCount => episode.DefaultPlayCount;
    public int MaxChargePlayCount => episode.MaxChargePlayCount;
    public int ChargePlayCountGemAmount => episode.ChargePlayCountGemAmount;
    public long ChargePlayCountMasterItemId => episode.ChargePlayCountMasterItemId;
    public int ChargePlayCountItemQuantity => episode.ChargePlayCountItemQuantity;
    public int PlayableTime => episode.PlayableTime;
    public QuestEpisodePlayCountResetType PlayCountResetType => episode.PlayCountResetType;
    public QuestEpisodeUnlockType EpisodeUnlockType => episode.EpisodeUnlockType;
    public long EpisodeUnlockValue => episode.EpisodeUnlockValue;
    [Spare] public bool IsActive => release.IsActive();

    public int ConsumedTicketCount => InThisPeriod(row.consumedTicketCount, row.lastConsumedAt);
    public int ChargedCount => InThisPeriod(row.chargedCount, row.lastChargedAt);

    /// <summary>Plays that were bought: they outlast the period.</summary>
    public int ChargedTicketCount => row.chargedTicketCount;

    public bool IsPlayUnlimited => DefaultPlayCount == 0;
    /// <summary>
    /// With 3 default plays, 2 bought and 4 consumed, 1 is left; when the period ends the consumed
    /// count drops to 0 and it becomes 5. Held at 0 if more was consumed than granted.
    /// </summary>
    public int RemainingPlayCount => Math.Max(0, DefaultPlayCount + ChargedTicketCount - ConsumedTicketCount);
    public int RemainingChargeCount => Math.Max(0, MaxChargePlayCount - ChargedCount);
    /// <summary>
    /// The unlimited case is asked first because a default of 0 would otherwise read as no plays
    /// left.
    /// </summary>
    public bool CanPlay => IsPlayUnlimited || RemainingPlayCount > 0;
    public bool CanCharge => RemainingPlayCount < 1 && RemainingChargeCount > 0;

    /// <summary>Of the text that says that no plays are left.</summary>
    public string UsedUpLabel => PlayCountResetType == QuestEpisodePlayCountResetType.Weekly
        ? "Quest.PlayCountLimitReachedWeekly"
        : "Quest.PlayCountLimitReached";

    public override string ToString() => $"{episode.Name}, {RemainingPlayCount} plays left";

    private int InThisPeriod(int count, long lastAt)
    {
        // Types other than daily and weekly begin at the earliest possible date, so no recorded
        // use lies before the start and their counts don't run out with time.
        var start = PlayCountResetType switch
        {
            QuestEpisodePlayCountResetType.Daily => DateTimeService.ThisDay(),
            QuestEpisodePlayCountResetType.Weekly => DateTimeService.ThisWeek(FirstDayOfWeek),
            _ => DateTimeOffset.MinValue,
        };
        return PeriodCount.Since(start, count, lastAt);
    }
}
