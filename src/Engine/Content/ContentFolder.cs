namespace Tarnel.Engine.Content;

/// <summary>Compiled content in a folder, each file at its address.</summary>
public sealed class ContentFolder(string path) : IContentSource
{
    /// <summary>The content of this program: the nearest "content" folder beside it or above.</summary>
    public static ContentFolder OfProgram()
    {
        for (var at = new DirectoryInfo(AppContext.BaseDirectory); at != null; at = at.Parent)
        {
            var folder = Path.Combine(at.FullName, "content");
            if (Directory.Exists(folder)) return new(folder);
        }
        throw new DirectoryNotFoundException($"No content folder at {AppContext.BaseDirectory} or above: compile the content first");
    }

    public Task<byte[]> ReadAsync(string address, CancellationToken cancellation = default) =>
        File.ReadAllBytesAsync(Path.Combine(path, address), cancellation);
}
