using Tarnel.Engine.Content;

namespace Tarnel.Content;

/// <summary>
/// Removes what was compiled from sources that are gone: all that no step before it wrote or asked about.
/// </summary>
public sealed class Sweep : IContentStep
{
    public void Run(ContentJob job)
    {
        // A step with a problem hasn't named all of its files.
        if (job.Problems.Count > 0) return;
        var wanted = job.Wanted.Select(address => Path.Combine(job.Output, address));
        Folder(job.Output, [Path.Combine(job.Output, BuiltInContent.FolderName), .. wanted]);
    }

    /// <summary>Deletes all below a folder but the given files and folders, and what begins with a dot.</summary>
    internal static void Folder(string folder, IEnumerable<string> keep) =>
        Clear(Directory.CreateDirectory(folder), [.. keep.Select(path => Path.GetFullPath(path))]);

    private static void Clear(DirectoryInfo folder, HashSet<string> keep)
    {
        foreach (var entry in folder.GetFileSystemInfos())
        {
            if (keep.Contains(entry.FullName) || entry.Name.StartsWith('.')) continue;
            if (entry is DirectoryInfo inner)
            {
                Clear(inner, keep);
                if (inner.EnumerateFileSystemInfos().Any()) continue;
            }
            entry.Delete();
        }
    }
}
