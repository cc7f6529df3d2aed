namespace Tarnel.Repositories;

/// <summary>From when to when the rows that carry a release label are part of the game.</summary>
public sealed class ReleaseRepository(
    MasterAssetLoader<MasterReleaseContainer> releases, MasterAssetLoader<MasterReleasePeriodContainer> periods)
    : LocalRepository<string, MasterRelease, ModelRelease>
{
    public const string ReleaseLabelDefault = "release.default";

    /// <summary>No label means the default release; an unknown one gives null.</summary>
    public ModelRelease? GetOrDefault(string? releaseLabel) =>
        GetSync(string.IsNullOrEmpty(releaseLabel) ? ReleaseLabelDefault : releaseLabel);

    /// <summary>For joins: a row whose label is unknown is left out.</summary>
    public ModelRelease Of(string? releaseLabel) =>
        GetOrDefault(releaseLabel) ?? throw new MissingRowException("Release", releaseLabel);

    /// <summary>An unknown label is never active.</summary>
    public bool IsActive(string? releaseLabel) => GetOrDefault(releaseLabel)?.IsActive() ?? false;

    /// <summary>Whether it is active now and opened after that Unix time.</summary>
    public bool HasOpenedSince(string? releaseLabel, long unixTime) =>
        GetOrDefault(releaseLabel) is { } release
        && release.OpenDateTimeOffset().ToUnixTimeSeconds() > unixTime
        && release.IsActive();

    protected override Task<bool> PrepareAsync() => OpenAsync(releases, periods);
    protected override IEnumerable<MasterRelease> Rows() => releases.asset!.DataList;
    protected override string KeyOf(ModelRelease model) => model.ReleaseLabel;

    protected override ModelRelease Build(MasterRelease row) =>
        new(row, [.. periods.asset!.ReleaseLabelIndexer[row.ReleaseLabel!]]);
}
