/*
 * Gathers a sample for each new picture and turns them into lines of text. Start subscribes Track
 * to every update and Summarize to a real-time second. Track fills the list of samples, which
 * Summarize averages into one line and empties. Write logs each line and also keeps it, so that
 * Stop can repeat the whole run as one block. The state belongs to the current world.
 */
using R3;

namespace Tarnel;

/// <summary>
/// Logs a line a second about frames and memory, a line at once for a slow frame, and all of them at its end.
/// </summary>
public static class FPSTracker
{
    public static bool IsRunning => Own.IsRunning;

    private static Tracker Own => World.Current.Only<Tracker>();

    /// <summary>A run that is going on is ended first.</summary>
    public static void Start(string tag) => Own.Start(tag);

    public static void Stop() => Own.Stop();

    private sealed class Tracker
    {
        /// <summary>
        /// In seconds: a frame slower than ten a second gets its own line.
        /// </summary>
        private const float SpikeThreshold = 0.1f;

        private readonly List<TrackingParam> _trackingParams = [];
        private readonly List<string> _logs = [];
        private string _tag = "";
        /// <summary>
        /// Also tells whether a run is going on, so Stop has to set it back to null.
        /// </summary>
        private IDisposable? _updaters;

        public bool IsRunning => _updaters is not null;

        public void Start(string tag)
        {
            // Comes before the new tag is set, so that the earlier run is logged under its own.
            Stop();
            _tag = tag;
            // Stop doesn't summarize the last, incomplete second; its samples are dropped here.
            _trackingParams.Clear();
            _updaters = Disposable.Combine(
                Observable.EveryUpdate().Subscribe(_ => Track()),
                Observable.Interval(TimeSpan.FromSeconds(1), World.Current.Streams.RealTime)
                    .Subscribe(_ => Summarize()));
        }

        public void Stop()
        {
            if (_updaters is null) return;
            _updaters.Dispose();
            _updaters = null;
            var lines = string.Concat(_logs.Select(line => line + "\n"));
            FPSLogger.Log($"<b><color=blue>#### FPS Log {_tag} ####</color></b>\n{lines}");
            _logs.Clear();
        }

        // A sample for each picture, in real time: logical frames are all equally long, and several may share a
        // picture.
        private void Track()
        {
            var world = World.Current;
            var stats = world.Stats;
            // Updates that show no new picture are skipped. While no picture has been counted at
            // all, each update gives a sample, timed by the real clock.
            if (stats.Pictures > 0 && _trackingParams is [.., var last] && last.Picture == stats.Pictures) return;
            // Intervals are divided by 1000 to match the clock's seconds: 16.7 becomes 0.0167, and
            // 59.88 a second is rounded to 60.
            var delta = stats.Pictures > 0 ? stats.Intervals[^1] / 1000 : world.RealClock.Delta;
            var sample = new TrackingParam(
                stats.Pictures, world.Frame, delta, (int)(1 / delta + 0.5f), stats.Work[^1], stats.Shown,
                MemoryFigures.Read());
            _trackingParams.Add(sample);
            if (delta > SpikeThreshold) Write(sample);
        }

        private void Summarize()
        {
            var all = _trackingParams;
            if (all.Count == 0) return;
            // The picture and frame numbers stay those of the last sample. FPS is the mean of the
            // rates, not the rate of the mean: deltas of 0.01 and 0.03 give 100 and 33, so 66,
            // though their mean delta alone would give 50.
            Write(all[^1] with
            {
                DeltaTime = all.Average(sample => sample.DeltaTime),
                FPS = (int)all.Average(sample => sample.FPS),
                CPUTime = all.Average(sample => sample.CPUTime),
                GPUTime = all.Average(sample => sample.GPUTime),
                Memory = new MemoryFigures(Mean(m => m.UsedHeap), Mean(m => m.Managed), Mean(m => m.Gfx)),
            });
            // Emptied so that the next line covers its own second only.
            all.Clear();

            long Mean(Func<MemoryFigures, long> figure) => (long)all.Average(sample => figure(sample.Memory));
        }

        private void Write(TrackingParam sample)
        {
            var (_, frame, delta, fps, cpu, gpu, memory) = sample;
            var sizes = MemoryFigures.Format(memory.Total, memory.UsedHeap, memory.Managed, memory.Gfx);
            _logs.Add($"{frame}\t{delta,8:F5}\t{fps}\t{cpu,8:F5}\t{gpu,8:F5}\t{sizes}\t{_tag}");
            FPSLogger.Log(_logs[^1]);
        }

        private readonly record struct TrackingParam(
            long Picture, long FrameCount, float DeltaTime, int FPS, double CPUTime, double GPUTime,
            MemoryFigures Memory);
    }
}
