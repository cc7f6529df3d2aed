/*
 * Converts between dates and Unix seconds and reads the present from ServerTime.
 */
namespace VkoUI;

/// <summary>Unix times and the server's clock, in whole seconds.</summary>
public static class TimeUtility
{
    public static DateTime UtcNow => ServerTime.serverTime;

    public static long GetTimeInEpochSeconds() => ServerTime.UnixSeconds;

    /// <summary>
    /// The cast drops fractions of a second. ToUniversalTime takes a value of unspecified kind as
    /// local time.
    /// </summary>
    public static long DateTimeToUnixTime(DateTime value) =>
        (long)(value.ToUniversalTime() - DateTime.UnixEpoch).TotalSeconds;

    public static DateTime UnixTimeToDateTime(long unixTime) => DateTime.UnixEpoch.AddSeconds(unixTime);

    public static TimeSpan LastPlayedToSpan(long lastPlayedAt) => UtcNow - UnixTimeToDateTime(lastPlayedAt);
}
