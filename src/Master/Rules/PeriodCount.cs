namespace Tarnel.Master;

public static class PeriodCount
{
    /// <summary>The server sends a count with the time of its last change; from before the period it is 0.</summary>
    public static int Since(DateTimeOffset start, int count, long countedAt) =>
        start.ToUnixTimeSeconds() <= countedAt ? Math.Max(0, count) : 0;
}
