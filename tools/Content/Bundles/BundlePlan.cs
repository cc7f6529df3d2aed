using Tarnel.Engine.Content;

namespace Tarnel.Content.Bundles;

/// <summary>Which files are packed, and which of them share a bundle.</summary>
internal static class BundlePlan
{
    /// <summary>The game verifies a bundle inside a frame, when it first reads from it.</summary>
    private const long FullSize = 2_000_000;

    // What only the content step reads. The fonts lie beside the program: an error about content needs them.
    private static readonly string[] UnreadFolders = ["master/", "text/", "fonts/"];
    private static readonly string[] UnreadExtensions = [".svg", ".score", ".md", ".ico", ".icns"];

    // What players who fight together must all have alike.
    private static readonly string[] FoldersOfFights =
    [
        "AI/", "Bullet/", "Character/", "Enemy/", "Stage/", "battle/", "figures/", "master/", "server/", "stages/",
        "timelines/", "trees/",
    ];

    /// <summary>By address; a source comes before a compiled file.</summary>
    public static Dictionary<string, FileInfo> FilesOf(ContentJob job)
    {
        var files = new Dictionary<string, FileInfo>(StringComparer.OrdinalIgnoreCase);
        var sources = Below(job.Source).Where(source => IsRead(source.Address));
        var compiled = Below(job.Output).Where(file => !file.Address.StartsWith(BuiltInContent.FolderName + "/"));
        foreach (var (address, file) in sources.Concat(compiled))
        {
            if (files.TryAdd(address, file) || files.Keys.Contains(address, StringComparer.Ordinal)) continue;
            job.Problems.Add(new Problem(file.FullName, 1, $"only its case tells it from {files[address].FullName}"));
        }
        return files;
    }

    /// <summary>A bundle for each folder of the first two levels, and more where that is full.</summary>
    public static IEnumerable<(string Name, List<string> Files)> Divide(Dictionary<string, FileInfo> files)
    {
        foreach (var folder in files.Keys.Order(StringComparer.Ordinal).GroupBy(StemOf))
        {
            var (number, size, addresses) = (1, 0L, new List<string>());
            foreach (var address in folder)
            {
                if (size > 0 && size + files[address].Length > FullSize)
                {
                    yield return (NameOf(folder.Key, number), addresses);
                    (number, size, addresses) = (number + 1, 0, []);
                }
                addresses.Add(address);
                size += files[address].Length;
            }
            yield return (NameOf(folder.Key, number), addresses);
        }
    }

    public static bool IsOfFights(string address) => FoldersOfFights.Any(address.StartsWith);

    private static bool IsRead(string address) =>
        !UnreadFolders.Any(address.StartsWith) && !UnreadExtensions.Any(address.EndsWith);

    private static string StemOf(string address)
    {
        var folders = string.Join('_', address.Split('/').SkipLast(1).Take(2)).ToLowerInvariant();
        return folders.Length == 0
            ? "common"
            : string.Concat(folders.Select(c => char.IsAsciiLetterOrDigit(c) ? c : '_'));
    }

    private static string NameOf(string stem, int number) =>
        (number == 1 ? stem : $"{stem}.{number}") + BundleInfo.Extension;

    /// <summary>Without what begins with a dot: marks of the build, and what editors leave.</summary>
    private static IEnumerable<(string Address, FileInfo File)> Below(string folder) =>
        from file in Directory.CreateDirectory(folder).EnumerateFiles("*", SearchOption.AllDirectories)
        let address = Path.GetRelativePath(folder, file.FullName).Replace('\\', '/')
        where !address.StartsWith('.') && !address.Contains("/.")
        select (address, file);
}
