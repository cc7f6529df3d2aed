using System.Text;

namespace HTTPComm;

/// <summary>
/// The text by which a request proves where it comes from; the client signs it, the game server checks it.
/// </summary>
public static class RequestSignature
{
    public const string None = "s-none";

    private static readonly string[] SignedHeaders =
        ["x-client-version", "x-asset-version", "x-client-timestamp", "x-msgid"];

    /// <param name="header">Gives a header's value, or null where the request has none.</param>
    public static string Message(
        string playerId, string sharedKey, Func<string, string?> header, ReadOnlySpan<byte> body)
    {
        var text = new StringBuilder(playerId).Append(sharedKey);
        foreach (var name in SignedHeaders) text.Append(header(name));
        var bytes = Encoding.UTF8.GetBytes(text.ToString());
        return Convert.ToBase64String([.. bytes, .. body]);
    }
}
