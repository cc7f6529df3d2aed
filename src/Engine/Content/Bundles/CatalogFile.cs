using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Tarnel.Engine.Content;

/// <summary>
/// A catalogue as it is kept and sent: the digest of the encrypted list of bundles, then that list. The password
/// is the asset hash backwards, so the catalogue of one hash can't be taken for another's.
/// </summary>
public static class CatalogFile
{
    // A line a bundle: name, size, digest and addresses. The program waits for it at its start, and a parser of JSON
    // or of ZIP files takes longer to warm up than this takes to read.
    private const char Between = '|';

    /// <summary>
    /// Its place below the folder of bundles. A server has one for each language, unless the hash has a '/'.
    /// </summary>
    public static string PathOf(string assetHash, string assetVersion, string? languageCode = null)
    {
        if (!ContentNames.IsPath(assetHash)) throw new InvalidDataException($"\"{assetHash}\" can't be an asset hash");
        var language = languageCode is null || assetHash.Contains('/') ? "" : $"{languageCode}/";
        return $"{assetHash}/{language}{assetVersion}{BundleInfo.Extension}";
    }

    public static byte[] Write(Catalog catalog)
    {
        var lines = catalog.Bundles.Select(bundle =>
            string.Join(Between, [bundle.Name, $"{bundle.Size}", bundle.Digest, .. bundle.Files]));
        var list = Cryptograph.Encrypt(Encoding.UTF8.GetBytes(string.Join('\n', lines)), PasswordOf(catalog.AssetHash));
        return [.. SHA256.HashData(list), .. list];
    }

    /// <summary>Fails with an <see cref="InvalidDataException"/> for all but a whole catalogue of that hash.</summary>
    public static Catalog Read(byte[] file, string assetHash)
    {
        try
        {
            var list = file.AsSpan(SHA256.HashSizeInBytes);
            if (!file.AsSpan().StartsWith(SHA256.HashData(list))) throw new InvalidDataException("its digest differs");
            var bundles = new List<BundleInfo>();
            ReadOnlySpan<byte> text = Cryptograph.Decrypt(list, PasswordOf(assetHash));
            while (!text.IsEmpty) bundles.Add(ReadBundle(TakeUntil('\n', ref text)));
            return new Catalog(assetHash, bundles);
        }
        catch (Exception e) when (e is InvalidDataException or CryptographicException or ArgumentException)
        {
            throw new InvalidDataException($"The catalogue of {assetHash} is refused: {e.Message}", e);
        }
    }

    private static BundleInfo ReadBundle(ReadOnlySpan<byte> line)
    {
        var name = TakeField(ref line);
        var size = TakeField(ref line);
        var digest = TakeField(ref line);
        var files = new List<string>();
        while (!line.IsEmpty) files.Add(TakeField(ref line));
        return long.TryParse(size, CultureInfo.InvariantCulture, out var bytes)
            && new BundleInfo(name, bytes, digest, files) is { IsWellFormed: true } bundle
                ? bundle
                : throw new InvalidDataException($"\"{name}\" can't be a bundle");
    }

    private static string TakeField(ref ReadOnlySpan<byte> line) =>
        Encoding.UTF8.GetString(TakeUntil(Between, ref line));

    private static ReadOnlySpan<byte> TakeUntil(char end, scoped ref ReadOnlySpan<byte> text)
    {
        var length = text.IndexOf((byte)end);
        var taken = length < 0 ? text : text[..length];
        text = length < 0 ? default : text[(length + 1)..];
        return taken;
    }

    private static byte[] PasswordOf(string assetHash)
    {
        var characters = assetHash.ToCharArray();
        Array.Reverse(characters);
        return Encoding.UTF8.GetBytes(characters);
    }
}
