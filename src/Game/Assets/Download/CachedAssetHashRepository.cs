namespace Tarnel.Repositories;

/// <summary>The versions of the content that were downloaded, each in a language.</summary>
public sealed class CachedAssetHashRepository : PrefsRepository
{
    private const string Key = "CachedAssetHashCollection";

    /// <summary>Hash, "/" and language, in the order of adding.</summary>
    public IReadOnlyCollection<string> Collection => Versions;

    private HashSet<string> Versions => field ??= [.. Get<CachedAssetHashCollection>(Key, "{}")?.Collection ?? []];

    public static string GetKey(string assetHash, string languageCode) => $"{assetHash}/{languageCode}";

    public bool IsContains(string assetHash, string languageCode) => Versions.Contains(GetKey(assetHash, languageCode));

    /// <summary>Is only kept beyond the run by <see cref="Save"/>.</summary>
    public void Add(string assetHash, string languageCode) => Versions.Add(GetKey(assetHash, languageCode));

    public void Save() => Set(Key, new CachedAssetHashCollection([.. Versions]));

    public void Reset()
    {
        Versions.Clear();
        Save();
    }

    private sealed record CachedAssetHashCollection(List<string>? Collection);
}
