namespace Tarnel.Models;

/// <summary>One line of an exchange shop, and how often the player has taken it.</summary>
public sealed class ModelExchangeItem(MasterExchangeItem master, Struct.Exchange row, ModelRelease release)
{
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

    public int ExchangedCount => master.TakenInPeriod(row.count, row.countedAt, DateTimeService.CurrentLocalTime());
    public bool IsUnlimited => ExchangeLimitCount == 0;
    public int RemainingCount => Math.Max(ExchangeLimitCount - ExchangedCount, 0);
    public bool CanExchange => IsUnlimited || RemainingCount > 0;

    /// <summary>Until it is filled up again or, where it never is, until it closes.</summary>
    public (string Label, int Count, bool IsReset) GetLeftTimeDisplayData()
    {
        var period = master.Period(DateTimeService.CurrentLocalTime());
        var (label, count) = period is { End: var end }
            ? DateTimeService.GetLeftTimeDisplayData(end - DateTimeService.CurrentLocalTime())
            : release.LeftTimeDisplayData();
        return (label, count, period is not null);
    }

    internal ModelExchangeItem With(Struct.Exchange exchange) => new(master, exchange, release);
}
