namespace Tarnel.Engine.Content;

public static class WholeFile
{
    /// <summary>Writes beside the old file and then takes its place: who reads it sees the one or the other.</summary>
    /// <param name="isPrecious">It can't be made again, so it is worth the time of getting it onto the disk.</param>
    /// <param name="keepOldAs">Where the old file goes.</param>
    public static void Write(string path, ReadOnlySpan<byte> bytes, bool isPrecious = false, string? keepOldAs = null)
    {
        // The process id keeps two programs out of each other's unfinished file.
        var unfinished = isPrecious ? $"{path}.{Environment.ProcessId}.new" : $"{path}.new";
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        try
        {
            using (var file = File.Create(unfinished))
            {
                file.Write(bytes);
                file.Flush(flushToDisk: isPrecious);
            }
            if (keepOldAs is not null && File.Exists(path)) File.Move(path, keepOldAs, overwrite: true);
            File.Move(unfinished, path, overwrite: true);
        }
        catch (IOException) when (File.Exists(unfinished))
        {
            // On a full disk each run would leave one behind.
            File.Delete(unfinished);
            throw;
        }
    }
}
