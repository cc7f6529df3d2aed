namespace Tarnel.Engine.Content;

/// <summary>
/// The one way to change a file. Who reads it sees the old one or the new one, and after a failure, an
/// <see cref="IOException"/> in each case, the old one is still there.
/// </summary>
public static class WholeFile
{
    /// <param name="isPrecious">It can't be made again, so it is worth the time of getting it onto the disk.</param>
    /// <param name="isPrivate">Only this user may read it.</param>
    public static void Write(string path, ReadOnlySpan<byte> bytes, bool isPrecious = false, bool isPrivate = false)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (isPrivate && !OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        var unfinished = path + ".new";
        HeldFile.Try(() => Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!));
        try
        {
            using (var file = HeldFile.Try(() => new FileStream(unfinished, options)))
            {
                file.Write(bytes);
                file.Flush(flushToDisk: isPrecious);
            }
            Replace(path, unfinished);
        }
        catch
        {
            DropUnfinished(unfinished);
            throw;
        }
    }

    /// <summary>Gives a finished file the name and the place of another.</summary>
    public static void Replace(string path, string by) => HeldFile.Try(() => File.Move(by, path, overwrite: true));

    public static byte[] Read(string path) => HeldFile.Try(() => File.ReadAllBytes(path));

    public static void Delete(string path) => HeldFile.Try(() => File.Delete(path));

    /// <summary>One that is held even now gives way to the next that is written.</summary>
    internal static void DropUnfinished(string path)
    {
        try
        {
            File.Delete(path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{path} is left behind: {e.Message}");
        }
    }
}
