namespace Tarnel.Engine.Preferences;

/// <summary>A file that can't be done without is damaged, and there is no good copy of it.</summary>
public sealed class DamagedFileException(string path) : IOException($"{path} is damaged, and there is no good copy")
{
    public string File => path;
}

/// <summary>A file has given way to its copy of that time, in UTC.</summary>
/// <param name="IsDamagedKept">False where it was gone altogether.</param>
/// <param name="Note">A file that reminds later starts of it, until the player has been told.</param>
public sealed record Mended(DateTime Taken, bool IsDamagedKept, string Note)
{
    public void IsTold() => File.Delete(Note);
}

/// <summary>The last good copy of a file that can't be done without, kept beside it.</summary>
public static class GoodCopy
{
    public static string Of(string path) => path + ".good";

    /// <summary>Takes a new copy; the old one stays until that is whole.</summary>
    /// <param name="write">Writes it to the path that it is given.</param>
    public static void Renew(string path, Action<string> write)
    {
        var unfinished = Of(path) + ".new";
        try
        {
            File.Delete(unfinished);
            write(unfinished);
            using (var written = File.OpenHandle(unfinished, access: FileAccess.Write)) RandomAccess.FlushToDisk(
                written);
            File.Move(unfinished, Of(path), overwrite: true);
        }
        finally
        {
            File.Delete(unfinished);
        }
    }

    /// <summary>Goes back to the copy where the file is damaged or gone. The damaged one is kept.</summary>
    /// <param name="companions">Endings of files that belong to it.</param>
    /// <returns>Null where all was well, and the player knows of what once wasn't.</returns>
    /// <exception cref="DamagedFileException">The copy is missing or damaged too.</exception>
    public static Mended? Mend(string path, Func<string, bool> isSound, params string[] companions)
    {
        var (copy, note) = (Of(path), path + ".mended");
        if (File.Exists(path) ? isSound(path) : !File.Exists(copy))
            return File.Exists(note)
                ? new(File.GetLastWriteTimeUtc(note), new FileInfo(note).Length > 0, note)
                : null;
        if (!File.Exists(copy) || !isSound(copy)) throw new DamagedFileException(path);

        var mended = new Mended(File.GetLastWriteTimeUtc(copy), File.Exists(path), note);
        var aside = Enumerable.Range(1, int.MaxValue).Select(n => $"{path}.damaged{n}").First(p => !File.Exists(p));
        // First of all: once the file is mended, nothing else would tell of it.
        File.WriteAllText(note, mended.IsDamagedKept ? aside : "");
        File.SetLastWriteTimeUtc(note, mended.Taken);
        File.Copy(copy, path + ".new", overwrite: true);
        foreach (var ending in companions.Append("").Where(ending => File.Exists(path + ending)))
            File.Move(path + ending, aside + ending, overwrite: true);
        File.Move(path + ".new", path);
        return mended;
    }
}
