namespace Tarnel.Engine.Content;

/// <summary>Where a file is.</summary>
/// <param name="File">Its address, spelt as its source is.</param>
public sealed record ContentLocation(BundleInfo Bundle, string File);

/// <summary>One build of the content: its bundles and what is in each. Look-ups ignore case.</summary>
public sealed class Catalog
{
    private readonly Dictionary<string, BundleInfo> _bundleOf;

    public Catalog(string assetHash, IReadOnlyList<BundleInfo> bundles)
    {
        (AssetHash, Bundles) = (assetHash, bundles);
        var count = 0;
        foreach (var bundle in bundles) count += bundle.Files.Count;
        _bundleOf = new(count, StringComparer.OrdinalIgnoreCase);
        foreach (var bundle in bundles) Add(bundle);
    }

    public string AssetHash { get; }
    public IReadOnlyList<BundleInfo> Bundles { get; }

    public ContentLocation? Locate(string file) =>
        _bundleOf.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(file, out var spelt, out var bundle)
            ? new ContentLocation(bundle, spelt)
            : null;

    private void Add(BundleInfo bundle)
    {
        foreach (var file in bundle.Files) _bundleOf.TryAdd(file, bundle);
    }
}
