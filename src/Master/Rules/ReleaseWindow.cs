using System.Globalization;

namespace Tarnel.Master;

/// <summary>When a release is open, both ends included. "Now" carries the offset of the player's region.</summary>
public static class ReleaseWindow
{
    /// <summary>What a row without a label is released by.</summary>
    public const string DefaultLabel = "release.default";

    public static DateTimeOffset OpensAt(this MasterRelease row, TimeSpan region) =>
        Read(row.OpenAt, row.IsLocal, region) ?? DateTimeOffset.MinValue;

    public static DateTimeOffset ClosesAt(this MasterRelease row, TimeSpan region) =>
        Read(row.CloseAt, row.IsLocal, region) ?? DateTimeOffset.MaxValue;

    public static bool Contains(this MasterRelease row, DateTimeOffset now) =>
        row.OpensAt(now.Offset) <= now && now <= row.ClosesAt(now.Offset);

    /// <param name="hours">Where there are any, it is open only within one of them.</param>
    public static bool IsOpen(this MasterRelease row, IEnumerable<MasterReleasePeriod> hours, DateTimeOffset now) =>
        row.Contains(now) && (!hours.Any() || hours.Any(period => Contains(period, now)));

    /// <summary>Hours lie within one calendar day: those that end before they start never match.</summary>
    private static bool Contains(MasterReleasePeriod period, DateTimeOffset now)
    {
        var time = (period.IsLocal ? now : now.ToUniversalTime()).TimeOfDay;
        return Hour(period.StartTime) <= time && time <= Hour(period.EndTime);
    }

    private static TimeSpan Hour(string? text) =>
        string.IsNullOrEmpty(text) ? TimeSpan.Zero : TimeSpan.Parse(text, CultureInfo.InvariantCulture);

    private static DateTimeOffset? Read(string? text, bool isLocal, TimeSpan region) =>
        string.IsNullOrEmpty(text) ? null : At(text, isLocal ? region : TimeSpan.Zero);

    /// <summary>Reads a table's time as the clocks at that offset show it, whatever the device's zone is.</summary>
    public static DateTimeOffset At(string text, TimeSpan offset) => new(
        DateTime.SpecifyKind(
            DateTime.Parse(text, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal),
            DateTimeKind.Unspecified),
        offset);
}
