namespace HTTPComm;

/// <summary>The maintenance file, named as on the wire. Times are Unix seconds; 0 leaves that end open.</summary>
public sealed record MaintenanceResponse
{
    public const int AfterSignIn = 1;
    public const int BeforeSignIn = 2;

    /// <summary>From where on the game is closed: one of the two levels above, or 0 for not at all.</summary>
    public int enabled { get; init; }
    public double start { get; init; }
    public double end { get; init; }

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

    private string? Find(string language) =>
        cause?.LastOrDefault(entry => entry?.Length > 2 && entry[..2] == language)?[3..];
}
