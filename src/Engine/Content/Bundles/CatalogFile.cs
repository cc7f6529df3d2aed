using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Tarnel.Engine.Content;

/// <summary>
/// A catalogue as it is kept and sent: a bundle with the encrypted list of bundles and that list's digest. The password
/// is the asset hash backwards, so the catalogue of one hash can't be taken for another's.
/// </summary>
public static class CatalogFile
{
    private const string ListName = "catalog.bytes";
    private const string DigestName = "catalog.sha256";

    // A bundle's addresses are one text: splitting it is far quicker than parsing thousands.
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
        var json = JsonSerializer.SerializeToUtf8Bytes(
            from bundle in catalog.Bundles
            let files = string.Join(Between, bundle.Files)
            select new { name = bundle.Name, size = bundle.Size, digest = bundle.Digest, files });
        var list = Cryptograph.Encrypt(json, PasswordOf(catalog.AssetHash));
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
            // Read by hand: the program waits for this at its start, and a serializer takes longer to warm up.
            using var json = JsonDocument.Parse(Cryptograph.Decrypt(list, PasswordOf(assetHash)));
            var bundles = new List<BundleInfo>();
            foreach (var bundle in json.RootElement.EnumerateArray()) bundles.Add(ReadBundle(bundle));
            return new Catalog(assetHash, bundles);
        }
        catch (Exception e) when (e is InvalidDataException or IOException or CryptographicException
            or ArgumentException or JsonException or InvalidOperationException or KeyNotFoundException
            or FormatException)
        {
            throw new InvalidDataException($"The catalogue of {assetHash} is refused: {e.Message}", e);
        }
    }

    private static BundleInfo ReadBundle(JsonElement json)
    {
        var bundle = new BundleInfo(
            json.GetProperty("name").ToString(), json.GetProperty("size").GetInt64(),
            json.GetProperty("digest").ToString(), json.GetProperty("files").ToString().Split(Between));
        return bundle.IsWellFormed ? bundle : throw new InvalidDataException($"\"{bundle.Name}\" can't be a bundle");
    }

    private static byte[] PasswordOf(string assetHash)
    {
        var characters = assetHash.ToCharArray();
        Array.Reverse(characters);
        return Encoding.UTF8.GetBytes(characters);
    }
}
