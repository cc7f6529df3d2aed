namespace Tarnel.Repositories;

/// <summary>
/// The graphics chips on which the game starts with its lowest quality, by the beginnings of their names.
/// </summary>
public sealed class PoorPerformanceGpuRepository(MasterAssetLoader<MasterPoorPerformanceGpuContainer> table)
    : LocalRepository<long, MasterPoorPerformanceGpu, MasterPoorPerformanceGpu>
{
    public bool IsPoorPerformanceDevice(string graphicsDeviceName) =>
        Models.Values.Any(chip => chip.DeviceName is { } name && CompareDeviceName(graphicsDeviceName, name));

    /// <summary>Without regard to white space and case.</summary>
    public static bool CompareDeviceName(string deviceName, string sampleDeviceName) =>
        Squeeze(deviceName).StartsWith(Squeeze(sampleDeviceName), StringComparison.OrdinalIgnoreCase);

    protected override async Task<bool> PrepareAsync() => await OpenAsync(table) && await Releases.LoadAsync();
    protected override IEnumerable<MasterPoorPerformanceGpu> Rows() => table.asset!.DataList;
    protected override long KeyOf(MasterPoorPerformanceGpu model) => model.MasterPoorPerformanceGpuId;

    protected override MasterPoorPerformanceGpu Build(MasterPoorPerformanceGpu row)
    {
        // It only has to exist: an old chip stays slow when its release is over.
        Releases.Of(row.ReleaseLabel);
        return row;
    }

    private static string Squeeze(string name) => string.Concat(name.Where(letter => !char.IsWhiteSpace(letter)));
}
