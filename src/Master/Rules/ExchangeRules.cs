namespace Tarnel.Master;

/// <summary>When the lines of exchange shops are filled up again, and who may take them.</summary>
public static class ExchangeRules
{
    /// <summary>Each time may make a character or a piece of equipment.</summary>
    public const int MostAtOnce = 999;

    private const int Male = 1;

    /// <summary>None for a line that is never filled up.</summary>
    public static (DateTimeOffset Start, DateTimeOffset End)? Period(
        this MasterExchangeItem line, DateTimeOffset now) =>
        line.ExchangeResetType switch
        {
            ExchangeResetType.Daily => (GameDay.Start(now), GameDay.Start(now).AddDays(1)),
            ExchangeResetType.Weekly when GameDay.StartOfWeek(now, DayOfWeek.Friday) is var week =>
                (week, week.AddDays(7)),
            ExchangeResetType.Monthly => (GameDay.StartOfMonth(now), GameDay.StartOfMonth(now).AddMonths(1)),
            _ => null,
        };

    public static int TakenInPeriod(this MasterExchangeItem line, int count, long countedAt, DateTimeOffset now) =>
        PeriodCount.Since(line.Period(now)?.Start ?? DateTimeOffset.MinValue, count, countedAt);

    /// <summary>The card of the hero that the player hasn't chosen is on sale nowhere.</summary>
    public static long OtherHerosLine(Masters masters, int gender) => masters.Define(
        gender == Male ? "MASTER_EXCHANGE_ITEM_ID_QVX_HEROINE_4" : "MASTER_EXCHANGE_ITEM_ID_QVX_HERO_4");
}
