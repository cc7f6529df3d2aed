using System.Globalization;
using Tarnel.Master;

namespace Tarnel.Server.Rules;

/// <summary>Whether what a release label names is open for the players of a region.</summary>
public sealed class ReleaseWindows(MasterData master, string region, long now)
{
    private const string Default = "release.default";

    public bool IsOpen(string? label)
    {
        if (string.IsNullOrEmpty(label)) label = Default;
        if (!master.Table<MasterReleaseContainer>().ReleaseLabelIndexer.TryGetValue(label, out var release))
        {
            return false;
        }
        var time = DateTimeOffset.FromUnixTimeSeconds(now);
        if (time < Read(release.OpenAt, release.IsLocal, DateTimeOffset.MinValue)) return false;
        if (time > Read(release.CloseAt, release.IsLocal, DateTimeOffset.MaxValue)) return false;
        var periods = master.Table<MasterReleasePeriodContainer>().ReleaseLabelIndexer[label].ToList();
        return periods.Count == 0 || periods.Exists(IsNow);
    }

    private bool IsNow(MasterReleasePeriod period)
    {
        var time = DateTimeOffset.FromUnixTimeSeconds(now).ToOffset(Offset(period.IsLocal)).TimeOfDay;
        return time >= TimeSpan.Parse(period.StartTime!, CultureInfo.InvariantCulture)
            && time <= TimeSpan.Parse(period.EndTime!, CultureInfo.InvariantCulture);
    }

    private DateTimeOffset Read(string? text, bool isLocal, DateTimeOffset missing) =>
        string.IsNullOrEmpty(text) ? missing : new(DateTime.Parse(text, CultureInfo.InvariantCulture), Offset(isLocal));

    private TimeSpan Offset(bool isLocal) =>
        TimeSpan.FromHours(isLocal ? TPRegion.GetRegion(region)!.TimeZoneOffset : 0);
}
