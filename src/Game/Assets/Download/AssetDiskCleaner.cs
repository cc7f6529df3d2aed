namespace Tarnel;

/// <summary>Deletes from the cache the bundles, and the versions of bundles, that are no longer used.</summary>
public sealed class AssetDiskCleaner(BundleCache cache)
{
    private const int EntriesPerFrame = 31;

    /// <summary>With nothing in use it deletes nothing. A folder that can't be deleted is logged and left.</summary>
    public async Task CleanAsync(IReadOnlyList<CachedBundle> usedAssets)
    {
        if (usedAssets.Count == 0 || !Directory.Exists(cache.Folder)) return;
        var versions = usedAssets.ToLookup(used => used.Name, used => used.Version, StringComparer.OrdinalIgnoreCase);
        var handled = 0;
        foreach (var bundle in new DirectoryInfo(cache.Folder).GetDirectories($"*{BundleInfo.Extension}*"))
        {
            if (!versions.Contains(bundle.Name)) Delete(bundle);
            else if (Directory.Exists(bundle.FullName))
            {
                foreach (var old in bundle.GetDirectories().Where(v => !versions[bundle.Name].Contains(v.Name)))
                    Delete(old);
            }
            if (++handled % EntriesPerFrame == 0) await Wait.NextFrame();
        }
    }

    private void Delete(DirectoryInfo folder)
    {
        var name = Path.GetRelativePath(cache.Folder, folder.FullName);
        try
        {
            folder.Delete(recursive: true);
            AssetBundleLogger.Log($"【AddressableBundle】Delete Success. {name}");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            DefaultLogger.LogError($"【AddressableBundle】 Not Caching Clear.\n{name}\n{e.Message}");
        }
    }
}
