using System.Text;
using Tarnel.Engine.Content;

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
    public void IsTold() => WholeFile.Delete(Note);
}

/// <summary>The last good copy of a file that can't be done without, kept beside it.</summary>
public static class GoodCopy
{
    public static string Of(string path) => path + ".good";

    /// <summary>Copies a file that is sound, unless its copy is the same.</summary>
    public static void Renew(string path)
    {
        var bytes = WholeFile.Read(path);
        if (File.Exists(Of(path)) && WholeFile.Read(Of(path)).AsSpan().SequenceEqual(bytes)) return;
        WholeFile.Write(Of(path), bytes, isPrecious: true);
    }

    /// <summary>Takes a new copy; the old one stays until that is whole.</summary>
    /// <param name="write">Writes it to the path that it is given.</param>
    public static void Renew(string path, Action<string> write)
    {
        var unfinished = Of(path) + ".new";
        try
        {
            WholeFile.Delete(unfinished);
            write(unfinished);
            using (var written = HeldFile.Try(() => File.OpenHandle(unfinished, access: FileAccess.Write)))
                RandomAccess.FlushToDisk(written);
            WholeFile.Replace(Of(path), unfinished);
        }
        catch
        {
            WholeFile.DropUnfinished(unfinished);
            throw;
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
        WholeFile.Write(note, Encoding.UTF8.GetBytes(mended.IsDamagedKept ? aside : ""));
        HeldFile.Try(() => File.SetLastWriteTimeUtc(note, mended.Taken));
        HeldFile.Try(() => File.Copy(copy, path + ".new", overwrite: true));
        foreach (var ending in companions.Append("").Where(ending => File.Exists(path + ending)))
            WholeFile.Replace(aside + ending, by: path + ending);
        WholeFile.Replace(path, by: path + ".new");
        return mended;
    }
}
