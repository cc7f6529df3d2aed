namespace HTTPComm;

/// <summary>
/// The game's "now": what the server last announced, advanced by the device's uptime in whole seconds.
/// </summary>
public static class ServerTime
{
    /// <summary>In UTC. Before the first answer it starts from the device's clock.</summary>
    public static DateTime serverTime => DateTime.UnixEpoch.AddSeconds(UnixSeconds);

    public static long UnixSeconds =>
        World.Current.Only<Reference>().Offset + SystemTime.GetElapsedSecondsSinceSystemBoot();

    public static void ResetServerTime(long epochSeconds) =>
        World.Current.Only<Reference>().Offset = OffsetFor(epochSeconds);

    private static long OffsetFor(long epochSeconds) => epochSeconds - SystemTime.GetElapsedSecondsSinceSystemBoot();

    private sealed class Reference
    {
        public long Offset = OffsetFor(World.Current.WallClock.GetUtcNow().ToUnixTimeSeconds());
    }
}
