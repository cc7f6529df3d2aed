using System.Globalization;

namespace Tarnel;

/// <summary>
/// Time that remains until a limit in the device's local time. The clock is the device's unless one is given.
/// </summary>
public static class TimerUtility
{
    public static TimeSpan GetRemainTimeSpan(DateTime limitTime, TimeProvider? clock = null) => limitTime - Now(clock);

    /// <summary>Days and minutes are rounded up.</summary>
    public static string GetRemainDayOrTime(DateTime limitTime, TimeProvider? clock = null)
    {
        var left = GetRemainTimeSpan(limitTime, clock);
        var (hours, minutes) = left.Minutes == 59 ? (left.Hours + 1, 0) : (left.Hours, left.Minutes + 1);
        if (left.Days >= 1) return $"あと{left.Days + 1}日";
        if (hours >= 1) return $"あと{hours}時間{minutes}分";
        if (left.Minutes >= 1) return $"あと{minutes}分";
        return left.Seconds < 1 ? "終了" : $"あと{left.Seconds}秒";
    }

    /// <summary>The moment that lies as far from now as the text's time of day lies from midnight.</summary>
    public static DateTime GetLimitDateTime(string limitTime, TimeProvider? clock = null)
    {
        clock ??= TimeProvider.System;
        var span = DateTime.Parse(limitTime, CultureInfo.CurrentCulture);
        var limit = clock.GetUtcNow() + new TimeSpan(span.Hour, span.Minute, span.Second);
        return TimeZoneInfo.ConvertTime(limit, clock.LocalTimeZone).DateTime;
    }

    /// <summary>The remaining hours, minutes and seconds written as a time of day; whole days are left out.</summary>
    public static string GetRemainTimeByFormat(string format, DateTime limitTime, TimeProvider? clock = null)
    {
        var left = GetRemainTimeSpan(limitTime, clock);
        var withinDay = new TimeSpan(left.Hours, left.Minutes, left.Seconds);
        var shown = withinDay < TimeSpan.Zero ? Now(clock).Date : limitTime.Date + withinDay;
        return shown.ToString(format, CultureInfo.CurrentCulture);
    }

    public static TimeSpan GetTimeSpanFromSeconds(float sec) => TimeSpan.FromMilliseconds(MathF.Floor(sec * 1000));

    /// <summary>As a stopwatch shows it: 03.07.45, with hours before that from the first hour on.</summary>
    public static string ConvertTimeSpanToString(TimeSpan ts)
    {
        var withinHour = $"{ts.Minutes:D2}.{ts.Seconds:D2}.{ts.Milliseconds / 10:D2}";
        return ts.TotalHours < 1 ? withinHour : $"{ts.Days * 24 + ts.Hours}.{withinHour}";
    }

    private static DateTime Now(TimeProvider? clock) => (clock ?? TimeProvider.System).GetLocalNow().DateTime;
}
