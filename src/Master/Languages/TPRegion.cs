using Tarnel.Engine;

namespace Tarnel.Master;

/// <summary>The regions that the game's servers stand in and the one in use.</summary>
public static class TPRegion
{
    public const string JapanCode = "JP";
    public const string AsiaPacificCode = "AP";
    public const string NorthAndSouthAmericaCode = "US";
    public const string EUAndOtherCode = "EU";

    /// <param name="KestlibServerCode">The region at the platform's servers.</param>
    /// <param name="TarnelServerCode">Its number at the game server.</param>
    /// <param name="TimeZoneOffset">Whole hours from UTC, the same all year.</param>
    public sealed record Region(
        string Name, string Code, string KestlibServerCode, string TarnelServerCode, string TimeZoneString,
        int TimeZoneOffset)
    {
        /// <summary>Label of the message that shows its name.</summary>
        public string MessageDefineName { get; set; } = "";
    }

    public static Region Japan { get; } = new("Japan", JapanCode, "JP", "1", "JST", 9);

    public static Region AsiaPacific { get; } = new("Asia Pacific", AsiaPacificCode, "JP", "2", "JST", 9)
    {
        MessageDefineName = "General.Region.AsiaPacific",
    };

    public static Region NorthAndSouthAmerica { get; } =
        new("North And South America", NorthAndSouthAmericaCode, "US", "3", "PST", -8)
        {
            MessageDefineName = "General.Region.NorthAmerica",
        };

    public static Region EUAndOther { get; } = new("EU And Other", EUAndOtherCode, "US", "4", "UTC", 0)
    {
        MessageDefineName = "General.Region.EUAndOther",
    };

    public static IReadOnlyList<Region> Regions { get; } = [Japan, NorthAndSouthAmerica, AsiaPacific, EUAndOther];

    /// <summary>Of the world that this thread runs.</summary>
    public static Region CurrentRegion
    {
        get => World.Current.Only<Choice>().Region;
        set => World.Current.Only<Choice>().Region = value;
    }

    public static Region? GetRegion(string? code) => Regions.FirstOrDefault(r => r.Code == code);

    private sealed class Choice
    {
        public Region Region = Japan;
    }
}
