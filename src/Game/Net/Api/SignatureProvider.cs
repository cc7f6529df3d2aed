using PelkKestLib;

// In no namespace, so that the plain name means this class everywhere, and not its base.

/// <summary>
/// The game's signer: the player's two ids from the preferences, the signature from the platform library.
/// </summary>
public sealed class SignatureProvider(PreferenceStore preferences, ServersFile servers)
    : HTTPComm.SignatureProvider(() => ServerTime.UnixSeconds, World.Current.WallClock)
{
    public const string XuidKey = "xuid";
    public const string WyvXuidKey = "wyvxuid";

    /// <summary>Installs a new signer, whose message ids begin anew.</summary>
    public static void Instantiate() =>
        Instance = new SignatureProvider(GameServices.Get<PreferenceStore>(), ServerSettings.File);

    public override byte[] AttackParameter() => [.. servers.SharedKey[0]];
    public override byte[] DefenseParameter() => [.. servers.SharedKey[1]];
    public override string ServerPublicKey() => servers.PublicKey;
    public override string XUID() => preferences.GetString(XuidKey);
    public override string WyvXUID() => preferences.GetString(WyvXuidKey);
    public override string Sign(string message) => Payment.sign(message);

    public override void SetXUID(string xuid, string wyvxuid)
    {
        preferences.SetString(XuidKey, xuid);
        preferences.SetString(WyvXuidKey, wyvxuid);
        // At once: a title that finds no id takes the device for a new one and drops its account.
        preferences.Flush();
        FirebaseSetting.SetUserId(wyvxuid);
    }
}
