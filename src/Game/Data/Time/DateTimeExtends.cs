namespace Tarnel;

/// <summary>Reads the times in master tables, whatever the device's own zone is.</summary>
public static class DateTimeExtends
{
    internal static TimeSpan RegionOffset => TimeSpan.FromHours(TPRegion.CurrentRegion.TimeZoneOffset);

    [Spare]
    public static DateTimeOffset ConvertStringToUtcDateTimeOffset(string time) => ReleaseWindow.At(time, TimeSpan.Zero);

    /// <summary>Reads the text as the wall clock of the current region.</summary>
    public static DateTimeOffset ConvertDateTimeStringToDateTimeOffset(string time) =>
        ReleaseWindow.At(time, RegionOffset);

    /// <summary>Reads the text as the wall clock of the current region and gives that instant in UTC.</summary>
    [Spare] public static DateTimeOffset ConvertStringToLocalTime(string time) =>
        ConvertDateTimeStringToDateTimeOffset(time).ToUniversalTime();

    [Spare] public static DateTimeOffset ConvertStringToOtherTimeZone(
        DateTimeOffset datetime, TPRegion.Region destinationRegion) =>
        datetime.ToOffset(TimeSpan.FromHours(destinationRegion.TimeZoneOffset));

    /// <param name="time">In UTC.</param>
    public static long ToUnixTime(this DateTime time) => (time - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerSecond;
}
