using System.Runtime.InteropServices;

namespace HTTPComm;

/// <summary>The device's uptime. It counts through sleep, and setting the wall clock doesn't move it.</summary>
public static class SystemTime
{
    private const int LinuxBootClock = 7;
    private const int MacMonotonicClock = 6;

    /// <summary>In a world that is stepped by hand these seconds pass with the frames, like all others.</summary>
    public static long GetElapsedSecondsSinceSystemBoot() =>
        World.Current.IsSteppedByHand ? (long)World.Current.RealClock.Time : ReadBootClock();

    private static long ReadBootClock()
    {
        // Only on Windows does the tick count include the time asleep.
        var clock = OperatingSystem.IsMacOS() ? MacMonotonicClock : LinuxBootClock;
        return !OperatingSystem.IsWindows() && clock_gettime(clock, out var time) == 0
            ? time.Seconds
            : Environment.TickCount64 / 1000;
    }

    [DllImport("libc")]
    private static extern int clock_gettime(int clock, out TimeSpec time);

    internal readonly record struct TimeSpec(long Seconds, long Nanoseconds);
}
