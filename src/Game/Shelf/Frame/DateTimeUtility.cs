/*
 * Turns dates into whole seconds since the epoch, and such seconds back into text by way of Write.
 */
using System.Globalization;

namespace Tarnel;

/// <summary>Seconds since 1970 and their texts. No time zone is applied, in either direction.</summary>
public static class DateTimeUtility
{
    public static DateTime GetUnixEpoch() => DateTime.UnixEpoch;

    /// <summary>
    /// The division cuts toward zero: 1.5 seconds before the epoch gives -1, not -2. The Kind of
    /// the date plays no part.
    /// </summary>
    public static long GetUnixTimeStamp(DateTime dateTime) =>
        (dateTime - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerSecond;

    /// <summary>
    /// Reads by the current culture, whereas Write uses the invariant one; text that is no date
    /// throws.
    /// </summary>
    public static long GetUnixTimeStamp(string dateTimeStr) =>
        GetUnixTimeStamp(DateTime.Parse(dateTimeStr, CultureInfo.CurrentCulture));

    public static long GetUnixTimeStampNow() => TimeProvider.System.GetUtcNow().ToUnixTimeSeconds();

    public static string GetDateString(long time) => Write(time, "yyyy-MM-dd");
    public static string GetTimeString(long time) => Write(time, "HH:mm:ss");
    public static string GetDateTimeString(long time) => $"{GetDateString(time)} {GetTimeString(time)}";

    private static string Write(long time, string format) =>
        DateTime.UnixEpoch.AddSeconds(time).ToString(format, CultureInfo.InvariantCulture);
}
