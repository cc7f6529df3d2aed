namespace Tarnel.Server.Rules;

/// <summary>Whether what a release label names is open for the players of a region.</summary>
public sealed class ReleaseWindows(Masters master, string region, long now)
{
    private readonly Dictionary<string, bool> _asked = [];

    /// <summary>Of a label that is known.</summary>
    public DateTimeOffset OpensAt(string? label) => master.Release
        .ReleaseLabelIndexer[string.IsNullOrEmpty(label) ? ReleaseWindow.DefaultLabel : label]
        .OpensAt(GameDay.In(now, region).Offset);

    public bool IsOpen(string? label)
    {
        if (string.IsNullOrEmpty(label)) label = ReleaseWindow.DefaultLabel;
        if (_asked.TryGetValue(label, out var isOpen)) return isOpen;
        return _asked[label] = master.Release.ReleaseLabelIndexer.TryGetValue(label, out var release)
            && release.IsOpen(master.ReleasePeriod.ReleaseLabelIndexer[label], GameDay.In(now, region));
    }
}
