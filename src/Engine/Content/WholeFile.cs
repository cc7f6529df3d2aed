namespace Tarnel.Engine.Content;

public static class WholeFile
{
    /// <summary>Writes beside the old file and then takes its place: who reads it sees the one or the other.</summary>
    /// <param name="flushToDisk">For what can't be made again after a power cut; it takes time.</param>
    public static void Write(string path, ReadOnlySpan<byte> bytes, bool flushToDisk = false)
    {
        // The process id keeps two programs out of each other's unfinished file.
        var unfinished = $"{path}.{Environment.ProcessId}.new";
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        using (var file = File.Create(unfinished))
        {
            file.Write(bytes);
            file.Flush(flushToDisk);
        }
        File.Move(unfinished, path, overwrite: true);
    }
}
