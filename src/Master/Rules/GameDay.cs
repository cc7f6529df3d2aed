namespace Tarnel.Master;

/// <summary>Game days begin at 04:00 in the region's time, and weeks and months with their first day.</summary>
public static class GameDay
{
    public const int StartSecond = 4 * 3600;

    /// <summary>A number that grows by one a day.</summary>
    public static int Of(long unixTime, string region) =>
        DateOnly.FromDateTime(Start(In(unixTime, region)).Date).DayNumber;

    /// <summary>That instant as the region's clocks show it.</summary>
    public static DateTimeOffset In(long unixTime, string region) => DateTimeOffset.FromUnixTimeSeconds(unixTime)
        .ToOffset(TimeSpan.FromHours(TPRegion.GetRegion(region)!.TimeZoneOffset));

    public static DateTimeOffset Start(DateTimeOffset time) =>
        new(time.AddSeconds(-StartSecond).Date.AddSeconds(StartSecond), time.Offset);

    public static DateTimeOffset StartOfWeek(DateTimeOffset time, DayOfWeek first = DayOfWeek.Sunday)
    {
        var day = Start(time);
        return day.AddDays(-((day.DayOfWeek - first + 7) % 7));
    }

    public static DateTimeOffset StartOfMonth(DateTimeOffset time)
    {
        var day = Start(time);
        return day.AddDays(1 - day.Day);
    }
}
