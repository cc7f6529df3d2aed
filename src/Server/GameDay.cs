namespace Tarnel.Server;

/// <summary>Game days begin at 04:00 in the region's time, which knows no daylight saving.</summary>
public static class GameDay
{
    private const int StartHour = 4;

    private static readonly Dictionary<string, int> HoursFromUtc = new() { ["JP"] = 9, ["AP"] = 9, ["US"] = -8, ["EU"] = 0 };

    /// <summary>A number that grows by one a day.</summary>
    public static int Of(long unixTime, string region) =>
        (int)Math.Floor((unixTime + (HoursFromUtc[region] - StartHour) * 3600L) / 86_400d);
}
