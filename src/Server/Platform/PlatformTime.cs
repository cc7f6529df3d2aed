using System.Globalization;

namespace Tarnel.Server.Platform;

static class PlatformTime
{
    /// <summary>The platform writes times with their offset.</summary>
    public static string Text(long unixTime) =>
        DateTimeOffset.FromUnixTimeSeconds(unixTime).ToString("yyyy-MM-ddTHH:mm:sszzz", CultureInfo.InvariantCulture);
}
