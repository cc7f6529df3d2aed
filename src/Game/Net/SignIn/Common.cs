using PelkKestLib;

namespace WyvSequences;

/// <summary>What the host tells all sequences about the platform.</summary>
public sealed class Common
{
    private (string Server, string AppId)? _initializedFor;
    private Action<KestlibAPI.MessageCode, string?>? _messageHandler;

    public static Common Settings => World.Current.Only<Common>();

    /// <summary>Handed to the library at the next <see cref="WyvInitialize"/>.</summary>
    public static Action<KestlibAPI.MessageCode, string?>? WyvMessageHandler
    {
        get => Settings._messageHandler;
        set => Settings._messageHandler = value;
    }

    /// <summary>Gives the platform region code, under which the next two are looked up.</summary>
    public Func<string>? Region { get; set; }
    public Dictionary<string, string> WyvAppIDs { get; } = [];
    public Dictionary<string, string> WyvAppSecrets { get; } = [];
    public string WyvScramble { get; set; } = "";
    public bool WyvIsTestUser { get; set; }

    /// <summary>Initialises the library, and again only for another region.</summary>
    public static void WyvInitialize() => Settings.Initialize();

    private void Initialize()
    {
        var code = Region?.Invoke() ?? throw new InvalidOperationException("WyvInitialize found undefined Region.");
        if (!ServerSettings.File.PlatformServers.TryGetValue(code, out var server)
            || !WyvAppIDs.TryGetValue(code, out var appId) || !WyvAppSecrets.TryGetValue(code, out var secret))
        {
            throw new InvalidOperationException($"WyvInitialize failed to get parameters for region {code}.");
        }
        if (_messageHandler is not null) KestlibAPI.SetMessageHandler(_messageHandler);
        if (_initializedFor == (server, appId)) return;

        var config = new Dictionary<string, string>
        {
            ["ksrle"] = WyvScramble,
            ["serverUrl"] = server,
            ["isTestUser"] = WyvIsTestUser ? "true" : "false",
            ["storeType"] = "google",
        };
        Payment.initialize(appId, secret, config);
        PelkKestLib.KeywordFilter.Service.InitializeService(appId, secret, config);
        _initializedFor = (server, appId);
    }
}
