namespace Tarnel.Services;

/// <summary>Server time as the player's region sees it, and the game day, which begins at 04:00 there.</summary>
public sealed class DateTimeService
{
    public const int SECONDS_MINUTE = 60;
    public const int SECONDS_HOUR = 3600;
    public const int SECONDS_DAY = 86400;
    public const int DAYS_MONTH = 30;
    public const int DAYS_WEEK = 7;
    [Spare] public const int DAY_CHANGE_OFFSET = GameDay.StartSecond;

    [Spare] public static readonly DateTimeOffset UnixTimeZero = DateTimeOffset.UnixEpoch;

    [Inject] private readonly UserInfo _userInfo = null!;

    /// <summary>In UTC.</summary>
    public static DateTime ServerTime() => HTTPComm.ServerTime.serverTime;

    public static long CurrentUnixTime() => ServerTime().ToUnixTime();
    public static DateTimeOffset CurrentLocalTime() => ToDateTimeOffset(CurrentUnixTime());

    /// <summary>In the region's time.</summary>
    public static DateTimeOffset ToDateTimeOffset(long unixTime) =>
        DateTimeOffset.FromUnixTimeSeconds(unixTime).ToOffset(DateTimeExtends.RegionOffset);

    [Spare] public static long ToUnixTime(DateTimeOffset dateTimeOffset) =>
        dateTimeOffset.Offset.Hours == TPRegion.CurrentRegion.TimeZoneOffset
            ? dateTimeOffset.UtcDateTime.ToUnixTime()
            : throw new ArgumentException("現在の Region と異なる時差の時刻を変換しようとしています");

    [Spare]
    public static bool IsSameDay(DateTimeOffset left, DateTimeOffset right) => left.Offset.Hours == right.Offset.Hours
        ? left.Date == right.Date
        : throw new ArgumentException("異なる Region の時刻を比較しようとしています");

    /// <summary>Whether the last call to the server was made on another game day.</summary>
    public bool IsDateChanged() => IsOtherGameDay(_userInfo.LastUpdatedAt);

    public static bool IsLastAnnouncedDateChanged(long announcedAt) => IsOtherGameDay(announcedAt);

    /// <summary>In seconds.</summary>
    public static int GetLeftTimeUntilDateChange() => (int)(NextDay() - CurrentLocalTime()).TotalSeconds;

    public static DateTimeOffset ThisDay() => GameDay.Start(CurrentLocalTime());
    public static DateTimeOffset NextDay() => ThisDay().AddDays(1);

    public static DateTimeOffset ThisWeek(DayOfWeek firstDayOfWeek = DayOfWeek.Sunday) =>
        GameDay.StartOfWeek(CurrentLocalTime(), firstDayOfWeek);

    public static DateTimeOffset NextWeek(DayOfWeek firstDayOfWeek = DayOfWeek.Sunday) =>
        ThisWeek(firstDayOfWeek).AddDays(DAYS_WEEK);

    public static DateTimeOffset ThisMonth() => GameDay.StartOfMonth(CurrentLocalTime());
    [Spare] public static DateTimeOffset NextMonth() => ThisMonth().AddMonths(1);

    /// <summary>The label of a text such as "3 hours", and the number that goes into it.</summary>
    public static (string Label, int Count) GetLeftTimeDisplayData(int seconds) =>
        GetLeftTimeDisplayData(TimeSpan.FromSeconds(seconds));

    public static (string Label, int Count) GetLeftTimeDisplayData(TimeSpan leftTime) => leftTime switch
    {
        { Days: >= 1 } => ("Other.Days", leftTime.Days),
        { Hours: >= 1 } => ("Other.Hours", leftTime.Hours),
        { Minutes: >= 1 } => ("Other.Minutes", leftTime.Minutes),
        _ => ("Other.WithinMinute", 1),
    };

    /// <summary>For a span of seconds; the form with a 64-bit number takes a point in time.</summary>
    public static (string Label, int Count) GetSinceTimeDisplayData(int seconds) => seconds switch
    {
        >= SECONDS_DAY => ("Other.DaysAgo", seconds / SECONDS_DAY),
        >= SECONDS_HOUR => ("Other.HoursAgo", seconds / SECONDS_HOUR),
        >= SECONDS_MINUTE => ("Other.MinutesAgo", seconds / SECONDS_MINUTE),
        _ => ("Other.WithinMinute", 1),
    };

    public static (string Label, int Count) GetSinceTimeDisplayData(long unixTime)
    {
        var span = CurrentLocalTime() - ToDateTimeOffset(unixTime);
        return span switch
        {
            { Days: >= DAYS_MONTH } => ("Other.MonthsAgo", span.Days / DAYS_MONTH),
            { Days: >= DAYS_WEEK } => ("Other.WeeksAgo", span.Days / DAYS_WEEK),
            { Days: >= 1 } => ("Other.DaysAgo", span.Days),
            { Hours: >= 1 } => ("Other.HoursAgo", span.Hours),
            _ => ("Other.WithinHours", 1),
        };
    }

    /// <param name="unixTime">
    /// 0 stands for "never", which is no other day. The settings may hold a number that is no date at all.
    /// </param>
    private static bool IsOtherGameDay(long unixTime) => unixTime != 0
        && (unixTime < ThisDay().ToUnixTimeSeconds() || unixTime >= NextDay().ToUnixTimeSeconds());
}
