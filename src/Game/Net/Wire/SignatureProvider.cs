using System.Globalization;
using System.Security.Cryptography;

namespace HTTPComm;

/// <summary>Numbers and signs the requests and verifies the answers. The game's own signer supplies ids, keys and the
/// platform library's signing call.</summary>
/// <param name="serverTime">The server clock, in Unix seconds.</param>
/// <param name="deviceTime">Gives the first message id of this signer.</param>
public abstract class SignatureProvider(Func<long> serverTime, TimeProvider deviceTime)
{
    private ulong _msgId;
    private RSA? _serverKey;

    /// <summary>The installed signer; the queue and the transport use it.</summary>
    public static SignatureProvider? Instance
    {
        get => World.Current.Only<Installed>().Signer;
        protected set => World.Current.Only<Installed>().Signer = value;
    }

    /// <summary>The signature of the last signed request whose answer was read.</summary>
    public virtual string? LastSignature { get; set; }

    /// <summary>The two halves of the shared key, 16 bytes each.</summary>
    public abstract byte[] AttackParameter();
    public abstract byte[] DefenseParameter();

    public abstract string ServerPublicKey();

    /// <summary>The player's id on the game server; empty before the first sign-in.</summary>
    public abstract string XUID();

    /// <summary>The player's id on the platform.</summary>
    public abstract string WyvXUID();

    public abstract void SetXUID(string xuid, string wyvxuid);

    /// <summary>
    /// The platform library's signature of a message: for the local server, <see cref="DeviceKey.Sign"/>.
    /// </summary>
    public abstract string Sign(string message);

    public string CurrentXUID(string? transientXUID) => string.IsNullOrEmpty(transientXUID) ? XUID() : transientXUID;

    /// <summary>The headers of a new operation. A request that is sent again for the same operation keeps them: by its
    /// message id the server knows that it has done the work, and answers as before.</summary>
    public virtual Dictionary<string, string> GenerateHeaderCollection(string? transientXUID)
    {
        _msgId = _msgId == 0 ? (ulong)deviceTime.GetUtcNow().ToUnixTimeSeconds() : _msgId + 1;
        var headers = new Dictionary<string, string>
        {
            ["x-client-timestamp"] = serverTime().ToString(CultureInfo.InvariantCulture),
            ["x-msgid"] = _msgId.ToString(CultureInfo.InvariantCulture),
        };
        var id = CurrentXUID(transientXUID);
        if (id.Length > 0) headers["x-player-id"] = id;
        return headers;
    }

    /// <summary>Null when no player id is known: the request then goes out unsigned.</summary>
    public virtual string? Sign(IReadOnlyDictionary<string, string> headers, byte[]? body, string? transientXUID)
    {
        var id = CurrentXUID(transientXUID);
        if (id.Length == 0) return null;
        var sharedKey = XORScrambler.Decoder.Decode(AttackParameter(), DefenseParameter());
        return Sign(RequestSignature.Message(id, sharedKey, name => headers.GetValueOrDefault(name), body));
    }

    /// <summary>Whether the game server signed these bytes, as they came over the wire.</summary>
    public virtual bool Verify(IReadOnlyDictionary<string, string> headers, byte[] body)
    {
        var signature =
            headers.FirstOrDefault(h => h.Key.Equals("x-signature", StringComparison.OrdinalIgnoreCase)).Value;
        if (string.IsNullOrEmpty(signature)) return false;
        try
        {
            _serverKey ??= ReadKey(ServerPublicKey());
            return _serverKey.VerifyData(
                body, Convert.FromBase64String(signature), HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1);
        }
        catch (Exception e) when (e is FormatException or CryptographicException)
        {
            return false;
        }
    }

    private static RSA ReadKey(string publicKey)
    {
        var key = RSA.Create();
        key.ImportSubjectPublicKeyInfo(Convert.FromBase64String(publicKey), out _);
        return key;
    }

    private sealed class Installed
    {
        public SignatureProvider? Signer;
    }
}
