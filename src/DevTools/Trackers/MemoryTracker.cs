/*
 * Records memory in a list that carries over from one run to the next. Start loads the stored list
 * and subscribes three sources: a sample each second, a dump and save every thirty, and an extra
 * sample when the system reports low memory. Stop logs the list and ends the subscriptions. The
 * list and the subscriptions belong to the current world, while the stored text is shared through
 * the preferences under one key.
 */
using System.Text.Json;
using R3;

namespace Tarnel;

/// <summary>
/// Samples memory once a second, and keeps the samples in the preferences so that they outlive a crash.
/// </summary>
public static class MemoryTracker
{
    public const string MemoryTrackerKey = "MemoryTracker.LogList";

    private static readonly TimeSpan TrackInterval = TimeSpan.FromSeconds(1);
    /// <summary>
    /// Samples reach the preferences only this often, so a crash loses those taken since the last
    /// save.
    /// </summary>
    private static readonly TimeSpan LogInterval = TimeSpan.FromSeconds(30);

    public static bool IsRunning => Own.IsRunning;

    private static Tracker Own => World.Current.Only<Tracker>();
    private static PreferenceStore Preferences => GameServices.Get<PreferenceStore>();

    /// <summary>Goes on from the stored samples. Does nothing while it runs.</summary>
    public static void Start() => Own.Start();

    public static void Stop() => Own.Stop();

    /// <summary>
    /// Deletes only what is stored. A tracker that is running keeps its list and writes it back at
    /// its next save.
    /// </summary>
    public static void ClearSaveParams()
    {
        Preferences.DeleteKey(MemoryTrackerKey);
        Preferences.Flush();
    }

    private sealed class Tracker
    {
        private List<TrackingParam> _trackingParams = [];
        private IDisposable? _updaters;

        public bool IsRunning => _updaters is not null;

        public void Start()
        {
            if (IsRunning) return;
            var world = World.Current;
            // Loaded before the subscriptions begin, as Track adds to this very list.
            _trackingParams = LoadParams();
            _updaters = Disposable.Combine(
                Observable.Interval(TrackInterval, world.Streams.RealTime).Subscribe(_ => Track(isLow: false)),
                Observable.Interval(LogInterval, world.Streams.RealTime).Subscribe(_ => DumpAndSave()),
                Observable.FromEvent(add => world.App.LowMemory += add, remove => world.App.LowMemory -= remove)
                    .Subscribe(_ => Track(isLow: true)));
        }

        public void Stop()
        {
            if (_updaters is null) return;
            // Logs without storing, so the next Start goes on from the last periodic save.
            Dump();
            _updaters.Dispose();
            _updaters = null;
        }

        private static List<TrackingParam> LoadParams()
        {
            // Text that is missing, empty or not valid JSON gives an empty list, so a damaged
            // store doesn't keep the tracker from starting.
            try
            {
                return Preferences.GetString(MemoryTrackerKey) is { Length: > 0 } stored
                    ? JsonSerializer.Deserialize<Stored>(stored)?.Items ?? []
                    : [];
            }
            catch (JsonException e)
            {
                Log.Warning($"The stored samples of memory can't be read: {e.Message}");
                return [];
            }
        }

        private void Track(bool isLow)
        {
            var (world, memory) = (World.Current, MemoryFigures.Read());
            // The committed size dates from the last collection and may be below what is in use
            // now. Taking the larger keeps the unused part from going negative: 40 committed and
            // 50 in use give 50 reserved and 0 unused.
            var reserved = Math.Max(GC.GetGCMemoryInfo().TotalCommittedBytes, memory.Managed);
            // Many neighbouring arguments are longs, so a swapped pair would still compile.
            _trackingParams.Add(new TrackingParam(
                (int)world.Frame, isLow, world.Scenes.Active.Name, MemoryFigures.BundleCount, memory.UsedHeap,
                memory.Managed, memory.Gfx, memory.Total, reserved, memory.Managed, reserved - memory.Managed));
        }

        private void DumpAndSave()
        {
            Dump();
            Preferences.SetString(MemoryTrackerKey, JsonSerializer.Serialize(new Stored(_trackingParams)));
            Preferences.Flush();
        }

        /// <summary>
        /// Writes the whole list, including samples loaded from earlier runs.
        /// </summary>
        private void Dump() => MemoryLogger.Log(
            "<b><color=blue>#### Memory Log ####</color></b>\n"
            + string.Concat(_trackingParams.Select(sample => $"{sample}\n")));
    }

    private sealed record Stored(List<TrackingParam>? Items);

    /// <summary>
    /// The names of these members are also the names in the stored JSON. If one is renamed, samples
    /// stored before read as zero or null there.
    /// </summary>
    private readonly record struct TrackingParam(
        int FrameCount, bool LowMemory, string SceneName, int AssetBundleCount, long UsedHeapSize, long GCSize,
        long GfxSize, long TotalSize, long TotalReservedMemory, long TotalAllocatedMemory, long UnusedReservedMemory)
    {
        public override string ToString() =>
            $"{FrameCount}\t{(LowMemory ? 1 : 0)}\t{SceneName}\t{AssetBundleCount}\t" + MemoryFigures.Format(
                TotalSize, UsedHeapSize, GCSize, GfxSize, TotalReservedMemory, TotalAllocatedMemory,
                UnusedReservedMemory);
    }
}
