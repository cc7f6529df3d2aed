/*
 * Computes a stamina gauge on demand from the quantity and time in the server's last row, so
 * nothing here ticks. Elapsed gives the seconds since that time, and StaminaRule turns them into
 * points at the pace it reads from masters. The properties ask for server time; the methods take a
 * UTC time.
 */
using System.Globalization;

namespace Tarnel.Models;

/// <summary>A gauge that grows by itself: the server only says what it held at a certain time.</summary>
public sealed class UserStamina(Struct.Stamina stamina, Masters? masters)
{
    public int RawQuantity => stamina.quantity;
    public int MaxQuantity => stamina.maxQuantity;
    public int RecoveryCountByGem => Math.Max(0, stamina.recoveryCountByGem);
    public int RecoveryCountByItem => Math.Max(0, stamina.recoveryCountByItem);

    public int Quantity => GetCurrentQuantity(DateTimeService.ServerTime());
    public string TimeToFullRecover => ClockText(GetTimeToFullRecover(DateTimeService.ServerTime()));
    public string TimeToNextRecover => ClockText(GetTimeToNextRecover(DateTimeService.ServerTime()));

    private long SecondsPerPoint => StaminaRule.SecondsPerPoint(masters);

    public int GetCurrentQuantity(DateTime utcNow) =>
        StaminaRule.After(Elapsed(utcNow), RawQuantity, MaxQuantity, masters);

    /// <summary>
    /// With 300 seconds a point, 7 of 10 held and 400 seconds gone, 3 * 300 - 400 leaves 500; the
    /// floor of 0 covers a gauge that has filled since.
    /// </summary>
    public TimeSpan GetTimeToFullRecover(DateTime utcNow) => RawQuantity >= MaxQuantity
        ? TimeSpan.Zero
        : TimeSpan.FromSeconds(Math.Max(0, (MaxQuantity - RawQuantity) * SecondsPerPoint - Elapsed(utcNow)));

    /// <summary>
    /// In the same case 400 % 300 = 100 seconds count towards the next point, so 200 remain.
    /// </summary>
    public TimeSpan GetTimeToNextRecover(DateTime utcNow) => Quantity >= MaxQuantity
        ? TimeSpan.Zero
        : TimeSpan.FromSeconds(Math.Round(SecondsPerPoint - Elapsed(utcNow) % SecondsPerPoint, 3));

    private static string ClockText(TimeSpan span) => span.ToString(@"hh\:mm\:ss", CultureInfo.InvariantCulture);

    private double Elapsed(DateTime utcNow) => (utcNow - DateTime.UnixEpoch).TotalSeconds - stamina.lastUpdatedTime;
}
