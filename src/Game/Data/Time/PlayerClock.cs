using System.Globalization;

namespace Tarnel.Services;

/// <summary>
/// Every time that a player reads is the one on his own clock, and is written here. The game reckons in its region's time.
/// </summary>
public static class PlayerClock
{
    /// <summary>The device's; a run that is stepped by hand has none and takes UTC.</summary>
    public static TimeZoneInfo Zone
    {
        get => World.Current.Only<Choice>().Zone ??=
            World.Current.IsSteppedByHand ? TimeZoneInfo.Utc : TimeProvider.System.LocalTimeZone;
        set => World.Current.Only<Choice>().Zone = value;
    }

    public static string DateAndTime(DateTimeOffset time) => Write(time, TPLanguage.CurrentLanguage.Code switch
    {
        TPLanguage.FrenchCode => "dd/MM/yyyy HH:mm",
        TPLanguage.GermanCode => "dd.MM.yyyy HH:mm",
        _ => "yyyy/MM/dd HH:mm",
    });

    /// <summary>The time of day at which the game's day begins in a region.</summary>
    public static string DayChange(TPRegion.Region region) => Write(
        GameDay.Start(new DateTimeOffset(DateTimeService.ServerTime()).ToOffset(
            TimeSpan.FromHours(region.TimeZoneOffset))), "H:mm");

    private static string Write(DateTimeOffset time, string format) =>
        TimeZoneInfo.ConvertTime(time, Zone).ToString(format, CultureInfo.InvariantCulture);

    private sealed class Choice
    {
        public TimeZoneInfo? Zone;
    }
}
