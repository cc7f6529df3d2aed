namespace Tarnel.Server.Hosting;

/// <summary>A file that only this user may read. It is there whole or not at all.</summary>
internal static class PrivateFile
{
    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        var written = path + ".new";
        File.Delete(written);
        using (var file = new FileStream(written, options))
        {
            file.Write(content);
            file.Flush(flushToDisk: true);
        }
        File.Move(written, path, overwrite: true);
    }
}
