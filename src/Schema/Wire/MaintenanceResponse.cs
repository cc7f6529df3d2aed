namespace HTTPComm;

/// <summary>
/// The maintenance file, named as on the wire. Times are Unix seconds; 0 leaves that end open. Whoever writes it by hand may
/// have taken milliseconds.
/// </summary>
public sealed record MaintenanceResponse
{
    public const int AfterSignIn = 1;
    public const int BeforeSignIn = 2;

    /// <summary>In seconds that is another age.</summary>
    private const double LeastMilliseconds = 1e11;

    /// <summary>From where on the game is closed: one of the two levels above, or 0 for not at all.</summary>
    public int enabled { get; init; }
    public double start { get; init => field = Seconds(value); }
    public double end { get; init => field = Seconds(value); }

    /// <summary>A platform region code, or "ALL".</summary>
    public string? region { get; init; } = "ALL";

    /// <summary>Each is a language code, one separator and the message: "en:New lamps".</summary>
    public string?[]? cause { get; init; }

    /// <summary>Players who may play all the same.</summary>
    public string?[]? pass { get; init; }
    public string?[]? pass_versions { get; init; }

    public bool LetsPass(string player) => player != "" && pass?.Contains(player) == true;

    public bool Applies(int level, double now, string platformRegion, string? version) =>
        enabled >= level
        && (start == 0 || now >= start) && (end == 0 || now <= end)
        && (region == "ALL" || region == platformRegion)
        && (string.IsNullOrEmpty(version) || pass_versions?.Contains(version) != true);

    public string CauseIn(string language) => Find(language) ?? Find("en") ?? "We are under maintenance.";

    private static double Seconds(double time) => time >= LeastMilliseconds ? time / 1000 : time;

    private string? Find(string language) =>
        cause?.LastOrDefault(entry => entry?.Length > 2 && entry[..2] == language)?[3..];
}
