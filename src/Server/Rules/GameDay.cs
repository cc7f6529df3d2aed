using Tarnel.Master;

namespace Tarnel.Server.Rules;

/// <summary>Game days begin at 04:00 in the region's time.</summary>
public static class GameDay
{
    private const int StartHour = 4;

    /// <summary>A number that grows by one a day.</summary>
    public static int Of(long unixTime, string region)
    {
        var hours = TPRegion.GetRegion(region)!.TimeZoneOffset - StartHour;
        return (int)Math.Floor((unixTime + hours * 3600L) / 86_400d);
    }
}
