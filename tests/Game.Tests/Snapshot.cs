namespace Tarnel.Tests;

static class Snapshot
{
    /// <summary>What the disk holds at this moment is what a killed game leaves.</summary>
    public static string Copy(string folder, string copy)
    {
        foreach (var file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
        {
            var place = Path.Combine(copy, Path.GetRelativePath(folder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(place)!);
            File.Copy(file, place, overwrite: true);
        }
        return copy;
    }
}
