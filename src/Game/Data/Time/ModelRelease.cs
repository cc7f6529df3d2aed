namespace Tarnel.Models;

/// <summary>A window in time, both ends included, perhaps narrowed to certain hours of each day.</summary>
public sealed class ModelRelease(MasterRelease row, MasterReleasePeriod[] periods)
{
    public string ReleaseLabel => row.ReleaseLabel ?? "";

    /// <summary>Whether the two times are the region's wall clock rather than UTC.</summary>
    public bool IsLocal => row.IsLocal;

    public string OpenAt => row.OpenAt ?? "";
    public string CloseAt => row.CloseAt ?? "";

    private static DateTimeOffset Now => DateTimeService.CurrentLocalTime();

    public DateTimeOffset OpenDateTimeOffset() => row.OpensAt(DateTimeExtends.RegionOffset);
    public DateTimeOffset CloseDateTimeOffset() => row.ClosesAt(DateTimeExtends.RegionOffset);

    [Spare] public bool IsWithinPeriod() => row.Contains(Now);
    [Spare] public bool IsExpired() => CloseDateTimeOffset() < Now;
    public bool IsActive() => row.IsOpen(periods, Now);

    public string OpenAtText() => OpenAt == "" ? "" : PlayerClock.DateAndTime(OpenDateTimeOffset());
    public string CloseAtText() => CloseAt == "" ? "" : PlayerClock.DateAndTime(CloseDateTimeOffset());
    public string PeriodText() => OpenAt == "" || CloseAt == "" ? "" : $"{OpenAtText()} ~ {CloseAtText()}";

    /// <summary>No label and 0 for a window that never closes.</summary>
    public (string Label, int Count) LeftTimeDisplayData() =>
        CloseAt == "" ? ("", 0) : DateTimeService.GetLeftTimeDisplayData(CloseDateTimeOffset() - Now);
}
