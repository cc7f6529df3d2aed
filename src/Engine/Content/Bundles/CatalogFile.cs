using System.Globalization;
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;

namespace Tarnel.Engine.Content;

/// <summary>
/// A catalogue as it is kept and sent: a bundle with the encrypted list of bundles and that list's digest. The password
/// is the asset hash backwards, so the catalogue of one hash can't be taken for another's.
/// </summary>
public static class CatalogFile
{
    private const string ListName = "catalog.bytes";
    private const string DigestName = "catalog.sha256";

    // A line a bundle: name, size, digest and addresses. The program waits for it at its start, and a parser of JSON
    // takes longer to warm up than this takes to read.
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
        using var file = new MemoryStream();
        Bundle.Pack(file, [(ListName, list), (DigestName, SHA256.HashData(list))]);
        return file.ToArray();
    }

    /// <summary>Fails with an <see cref="InvalidDataException"/> for all but a whole catalogue of that hash.</summary>
    public static Catalog Read(byte[] file, string assetHash)
    {
        try
        {
            using var archive = new ZipArchive(new MemoryStream(file));
            var list = Bundle.Unpack(archive, ListName);
            if (!SHA256.HashData(list).SequenceEqual(Bundle.Unpack(archive, DigestName)))
                throw new InvalidDataException("its digest differs");
            var text = Encoding.UTF8.GetString(Cryptograph.Decrypt(list, PasswordOf(assetHash)));
            var lines = text.Split('\n', StringSplitOptions.RemoveEmptyEntries);
            return new Catalog(assetHash, Array.ConvertAll(lines, ReadBundle));
        }
        catch (Exception e)
            when (e is InvalidDataException or IOException or CryptographicException or ArgumentException)
        {
            throw new InvalidDataException($"The catalogue of {assetHash} is refused: {e.Message}", e);
        }
    }

    private static BundleInfo ReadBundle(string line)
    {
        var fields = line.Split(Between);
        return fields is [var name, var size, var digest, .. var files]
            && long.TryParse(size, CultureInfo.InvariantCulture, out var bytes)
            && new BundleInfo(name, bytes, digest, files) is { IsWellFormed: true } bundle
                ? bundle
                : throw new InvalidDataException($"\"{fields[0]}\" can't be a bundle");
    }

    private static byte[] PasswordOf(string assetHash)
    {
        var characters = assetHash.ToCharArray();
        Array.Reverse(characters);
        return Encoding.UTF8.GetBytes(characters);
    }
}
