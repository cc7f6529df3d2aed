namespace Tarnel.Models;

/// <summary>A window in time, both ends included, perhaps narrowed to certain hours of each day.</summary>
public sealed class ModelRelease(MasterRelease row, MasterReleasePeriod[] periods)
{
    public string ReleaseLabel { get; } = row.ReleaseLabel ?? "";

    /// <summary>Whether the two times are the region's wall clock rather than UTC.</summary>
    public bool IsLocal { get; } = row.IsLocal;

    public string OpenAt { get; } = row.OpenAt ?? "";
    public string CloseAt { get; } = row.CloseAt ?? "";

    public DateTimeOffset OpenDateTimeOffset() => OpenAt == "" ? DateTimeOffset.MinValue : Read(OpenAt, IsLocal);
    public DateTimeOffset CloseDateTimeOffset() => CloseAt == "" ? DateTimeOffset.MaxValue : Read(CloseAt, IsLocal);

    public bool IsWithinPeriod()
    {
        var now = Now(IsLocal);
        return OpenDateTimeOffset() <= now && now <= CloseDateTimeOffset();
    }

    public bool IsExpired() => CloseDateTimeOffset() < Now(IsLocal);
    public bool IsActive() => IsWithinPeriod() && (periods.Length == 0 || periods.Any(ContainsNow));

    public string OpenAtText() => OpenAt == "" ? "" : UtcText(OpenDateTimeOffset());
    public string CloseAtText() => CloseAt == "" ? "" : UtcText(CloseDateTimeOffset()) + " (UTC)";
    public string PeriodText() => OpenAt == "" || CloseAt == "" ? "" : $"{OpenAtText()} ~ {CloseAtText()}";

    /// <summary>No label and 0 for a window that never closes.</summary>
    public (string Label, int Count) LeftTimeDisplayData() =>
        CloseAt == "" ? ("", 0) : DateTimeService.GetLeftTimeDisplayData(CloseDateTimeOffset() - Now(IsLocal));

    /// <summary>Hours lie within one calendar day: those that end before they start never match.</summary>
    private static bool ContainsNow(MasterReleasePeriod period)
    {
        var now = Now(period.IsLocal);
        return Today(period.StartTime) <= now && now <= Today(period.EndTime);

        DateTimeOffset Today(string? time) => Read($"{now.Year}/{now.Month}/{now.Day} {time}", period.IsLocal);
    }

    private static DateTimeOffset Now(bool isLocal) =>
        isLocal ? DateTimeService.CurrentLocalTime() : DateTimeService.CurrentLocalTime().ToUniversalTime();

    private static DateTimeOffset Read(string time, bool isLocal) => isLocal
        ? DateTimeExtends.ConvertDateTimeStringToDateTimeOffset(time)
        : DateTimeExtends.ConvertStringToUtcDateTimeOffset(time);

    private static string UtcText(DateTimeOffset time) => DateTimeService.ToDateTimeString(time.ToUniversalTime());
}
