namespace Tarnel.Engine.Content;

/// <summary>Where a file is.</summary>
/// <param name="File">Its address, spelt as its source is.</param>
public sealed record ContentLocation(BundleInfo Bundle, string File);

/// <summary>One build of the content: its bundles and what is in each. Look-ups ignore case.</summary>
public sealed class Catalog
{
    private readonly Dictionary<string, ContentLocation> _locations = new(StringComparer.OrdinalIgnoreCase);

    public Catalog(string assetHash, IReadOnlyList<BundleInfo> bundles)
    {
        (AssetHash, Bundles) = (assetHash, bundles);
        foreach (var bundle in bundles)
        {
            foreach (var file in bundle.Files) _locations.TryAdd(file, new ContentLocation(bundle, file));
        }
    }

    public string AssetHash { get; }
    public IReadOnlyList<BundleInfo> Bundles { get; }

    public ContentLocation? Locate(string file) => _locations.GetValueOrDefault(file);
}
