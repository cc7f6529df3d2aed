namespace Tarnel.Engine.Content;

/// <summary>
/// The bundles that came with the program. A loose file that is newer than they are counts in their place, so that in
/// the source tree an edited document needs no build.
/// </summary>
public sealed class BuiltInContent(ContentFolder content) : IContentSource, IDisposable
{
    public const string FolderName = "bundles";

    private readonly string _folder = Path.Combine(content.Paths[^1], FolderName);
    private readonly OpenBundles _bundles = new();

    public BuildInfo BuildInfo => field ??= Whole(() => BuildInfo.Load(_folder));

    /// <summary>Read when first asked for; a failure isn't kept.</summary>
    public Catalog Catalog =>
        field ??= Whole(() => CatalogFile.Read(File.ReadAllBytes(CatalogPath), BuildInfo.AssetHash));

    private string CatalogPath =>
        field ??= Path.Combine(_folder, CatalogFile.PathOf(BuildInfo.AssetHash, BuildInfo.AssetVersion));

    public bool Has(BundleInfo bundle) => Catalog.Bundles.Any(own => own.Digest == bundle.Digest);

    /// <summary>The loose file that counts at an address, if there is one.</summary>
    public string? FindEdited(string file)
    {
        if (Path.IsPathRooted(file) || file.Contains("..", StringComparison.Ordinal)) return null;
        var spelt = Catalog.Locate(file)?.File ?? file;
        // What is missing is older than anything: when a build has replaced these bundles, all loose files count.
        var packed = File.GetLastWriteTimeUtc(CatalogPath);
        return content.Paths
            .Select(folder => Path.Combine(folder, spelt))
            .FirstOrDefault(path => File.Exists(path) && File.GetLastWriteTimeUtc(path) > packed);
    }

    public byte[] Read(string file)
    {
        if (FindEdited(file) is { } edited) return File.ReadAllBytes(edited);
        var location = Catalog.Locate(file) ?? throw new FileNotFoundException($"There is no {file}", file);
        return _bundles.Read(Path.Combine(_folder, location.Bundle.InternalId), location);
    }

    public Task<byte[]> ReadAsync(string address, CancellationToken cancellation = default)
    {
        try
        {
            // Bundles are small: handing a read to another thread would cost a frame for each.
            return Task.FromResult(Read(address));
        }
        catch (Exception e)
        {
            return Task.FromException<byte[]>(e);
        }
    }

    public void CloseBundles() => _bundles.CloseAll();

    public void Dispose() => _bundles.Dispose();

    /// <summary>
    /// Without its catalogue the program is damaged; no loader may take that for an address that doesn't exist.
    /// </summary>
    private static T Whole<T>(Func<T> read)
    {
        try
        {
            // Scanners look at what has just been unpacked.
            return HeldFile.Try(read);
        }
        catch (IOException e)
        {
            throw new InvalidDataException($"The program's content can't be read: {e.Message}", e);
        }
    }
}
