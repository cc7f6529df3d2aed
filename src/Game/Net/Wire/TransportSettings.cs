namespace HTTPComm;

/// <summary>What holds for all requests to the game server.</summary>
public sealed class TransportSettings
{
    public static TransportSettings Current => World.Current.Only<TransportSettings>();

    /// <summary>Set by the sign-in.</summary>
    public string? BaseUri { get; set; }
    public Dictionary<string, string> BaseRequestHeaders { get; } = [];
    public Dictionary<string, string> BaseUriForRouting { get; } = [];
    public HashSet<string> BaseUriWithoutSignature { get; } = [];
    public HashSet<string> RoutingWithoutSignature { get; } = [];
    public HashSet<string> BaseUriWithoutVerify { get; } = [];
    public HashSet<string> RoutingWithoutVerify { get; } = [];

    /// <summary>In real seconds; 0 is no limit.</summary>
    public int Timeout { get; set; } = 25;

    /// <summary>How often an HTTP error is tried again without asking the player.</summary>
    public int MaxRetryCount { get; set; }

    /// <summary>Game seconds before the first of these tries; each further one waits twice as long.</summary>
    public int RetryInterval { get; set; } = 3;

    public HashSet<int> HttpStatusCodesWithoutRetry { get; } =
        [.. Enumerable.Range(400, 18), 426, .. Enumerable.Range(500, 6)];
}
