/*
 * Keeps one tracker for each key in an object that belongs to the current world, so worlds don't
 * share stopwatches. Start makes or restarts a tracker, Lap writes a line for it, and Stop writes
 * the last line, removes it and logs all its lines again as one block. A null key, or a lap or
 * stop for a key that isn't running, does nothing.
 */
using System.Text;

namespace Tarnel;

/// <summary>
/// Times named stretches of work, a line a lap. A key that is no text stands for the name of its type.
/// </summary>
public static class DebugStopwatch
{
    /// <summary>What the stopwatches of this world follow.</summary>
    public static TimeProvider Time
    {
        get => World.Current.Only<Watches>().Time;
        // Set it before a start: a timestamp means something only to the provider that gave it.
        set => World.Current.Only<Watches>().Time = value;
    }

    private static OrderedDictionary<string, Tracker> Trackers => World.Current.Only<Watches>().Trackers;

    public static void Start(object? key)
    {
        if (NameOf(key) is not { } name) return;
        // A key that is already running keeps its tracker and its place in the order, but its log
        // and times begin anew.
        Trackers.TryAdd(name, new Tracker());
        Trackers[name].Start(name);
    }

    public static void Lap(object? key, string message)
    {
        if (NameOf(key) is { } name) Trackers.GetValueOrDefault(name)?.Log(name, message);
    }

    public static void LapAll(string message)
    {
        // The key column reads LapAll here, not the key of the tracker.
        foreach (var tracker in Trackers.Values) tracker.Log(nameof(LapAll), message);
    }

    public static void Stop(object? key)
    {
        if (NameOf(key) is { } name && Trackers.Remove(name, out var tracker)) tracker.Stop(name);
    }

    public static void Dump() => Engine.Log.Info(
        $"--- ストップウォッチ ---\n動いているストップウォッチの数：{Trackers.Count}\n"
        + string.Concat(Trackers.Keys.Select((key, place) => $"{place}:{key}\n")));

    /// <summary>
    /// Two objects of one type share a stopwatch, as both give the same name.
    /// </summary>
    private static string? NameOf(object? key) => key as string ?? key?.GetType().Name;

    private sealed class Watches
    {
        public OrderedDictionary<string, Tracker> Trackers { get; } = [];
        public TimeProvider Time { get; set; } = TimeProvider.System;
    }

    private sealed class Tracker
    {
        private readonly StringBuilder _log = new();
        private long _start;
        private TimeSpan _lastLap;
        /// <summary>
        /// Zero in a new tracker, so its first line shows the whole total as the growth.
        /// </summary>
        private long _lastTotalSize;

        public void Start(string key)
        {
            _log.Clear().Append($"<b><color=green>#### STOPWATCH {key} ####</color></b>\n");
            (_start, _lastLap) = (Time.GetTimestamp(), TimeSpan.Zero);
            Log(key, "-- START --");
        }

        public void Log(string key, string message)
        {
            var (elapsed, memory) = (Time.GetElapsedTime(_start), MemoryFigures.Read());
            // With lines at 0.40 and 1.10 seconds, the second lap is 0.70 and comes out orange.
            var lap = Colored((elapsed - _lastLap).TotalSeconds);
            var sizes = MemoryFigures.Format(
                memory.Total, memory.Total - _lastTotalSize, memory.UsedHeap, memory.Managed, memory.Gfx);
            (_lastLap, _lastTotalSize) = (elapsed, memory.Total);

            var line = $"{elapsed.TotalSeconds,5:F2}\t{lap}\t{sizes}\t{MemoryFigures.BundleCount}\t{key}\t{message}";
            _log.Append(line).Append('\n');
            Engine.Log.Info(line);
        }

        public void Stop(string key)
        {
            Log(key, "-- STOP --");
            Engine.Log.Info(_log.Append(">> stop").ToString());
        }

        private static string Colored(double lap) => lap switch
        {
            < 0.5 => $"{lap,5:F2}",
            < 1 => $"<color=orange>{lap,5:F2}</color>",
            _ => $"<color=red>{lap,5:F2}</color>",
        };
    }
}
