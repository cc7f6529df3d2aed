namespace Tarnel;

/// <summary>One version of a bundle in the cache.</summary>
public readonly record struct CachedBundle(string Name, string Version)
{
    public static implicit operator CachedBundle(BundleInfo bundle) => new(bundle.Name, bundle.Version);
}

/// <summary>
/// Where downloaded bundles are kept: a folder for each name, in it one for each version. A file gets its name when it
/// is whole and verified; until then it is the ".part" beside it.
/// </summary>
public sealed class BundleCache(string folder)
{
    public const string FolderName = "cache";

    public string Folder => folder;

    public string PathOf(CachedBundle bundle) => Path.Combine(folder, bundle.Name, bundle.Version, "data");

    public string PartOf(CachedBundle bundle) => PathOf(bundle) + ".part";

    public bool Has(BundleInfo bundle) => LengthOf(PathOf(bundle)) == bundle.Size;

    /// <summary>What is still to come; never 0 for a bundle that waits to be verified.</summary>
    public long MissingBytes(BundleInfo bundle) =>
        Has(bundle) ? 0 : Math.Max(1, bundle.Size - LengthOf(PartOf(bundle)));

    public void Clear()
    {
        if (Directory.Exists(folder)) HeldFile.Try(() => Directory.Delete(folder, recursive: true));
    }

    private static long LengthOf(string path) => new FileInfo(path) is { Exists: true } file ? file.Length : 0;
}
