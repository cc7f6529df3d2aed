/*
 * Works out how often the player can still take a line in the current period. Period turns the
 * reset type into a start and an end; ExchangedCount uses the start, and GetLeftTimeDisplayData
 * the end. All of it is computed on reading, so a new period takes effect without a new row from
 * the server, and With makes a new model when a row does arrive.
 */
namespace Tarnel.Models;

/// <summary>One line of an exchange shop, and how often the player has taken it.</summary>
public sealed class ModelExchangeItem(MasterExchangeItem master, Struct.Exchange row, ModelRelease release)
{
    /// <summary>
    /// Start and end of the weekly period both take this day and must go on sharing it, or they
    /// would no longer bound the same week.
    /// </summary>
    public const DayOfWeek FirstDayOfWeek = DayOfWeek.Friday;

    public long MasterExchangeItemId => master.MasterExchangeItemId;
    public ExchangeConsumeType ExchangeConsumeType => master.ExchangeConsumeType;
    public long ExchangeConsumeItemId => master.ExchangeComsumeItemId;
    public int ExchangeConsumeAmount => master.ExchangeAmount;
    public long MasterRewardGroupId => master.MasterRewardGroupId;
    public ExchangeResetType ExchangeResetType => master.ExchangeResetType;
    public int ExchangeLimitCount => master.ExchangeLimitCount;
    public int Priority => master.Priority;
    public bool IsActive => release.IsActive();

    /// <summary>The line that must be sold out first.</summary>
    public long UnlockTargetExchangeItemId => master.UnlockTargetMasterExchangeItemId;

    /// <summary>
    /// A line that never resets has no period; the earliest possible time then stands as its start,
    /// so no reset cuts the count off.
    /// </summary>
    public int ExchangedCount => PeriodCount.Since(Period?.Start ?? DateTimeOffset.MinValue, row.count, row.countedAt);
    public bool IsUnlimited => ExchangeLimitCount == 0;
    /// <summary>
    /// With a limit of 5 and 3 taken, 2 remain. A limit of 0 gives 0 here although the line is
    /// unlimited, so ask IsUnlimited before showing this number.
    /// </summary>
    public int RemainingCount => Math.Max(ExchangeLimitCount - ExchangedCount, 0);
    public bool CanExchange => IsUnlimited || RemainingCount > 0;

    /// <summary>
    /// Null for each reset type without a case of its own, which the other members read as "never
    /// filled up again".
    /// </summary>
    private (DateTimeOffset Start, DateTimeOffset End)? Period => ExchangeResetType switch
    {
        ExchangeResetType.Daily => (DateTimeService.ThisDay(), DateTimeService.NextDay()),
        ExchangeResetType.Weekly =>
            (DateTimeService.ThisWeek(FirstDayOfWeek), DateTimeService.NextWeek(FirstDayOfWeek)),
        ExchangeResetType.Monthly => (DateTimeService.ThisMonth(), DateTimeService.NextMonth()),
        _ => null,
    };

    /// <summary>Until it is filled up again or, where it never is, until it closes.</summary>
    public (string Label, int Count, bool IsReset) GetLeftTimeDisplayData()
    {
        // Read once, so that the time left and IsReset speak of the same period.
        var period = Period;
        var (label, count) = period is { End: var end }
            ? DateTimeService.GetLeftTimeDisplayData(end - DateTimeService.CurrentLocalTime())
            : release.LeftTimeDisplayData();
        return (label, count, period is not null);
    }

    internal ModelExchangeItem With(Struct.Exchange exchange) => new(master, exchange, release);
}
