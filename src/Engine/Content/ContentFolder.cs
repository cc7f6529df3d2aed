namespace Tarnel.Engine.Content;

/// <summary>Content in folders, each file at its address. The first folder that has a file gives it.</summary>
public sealed class ContentFolder(params string[] paths) : IContentSource
{
    public IReadOnlyList<string> Paths => paths;

    /// <summary>
    /// The content of this program: the nearest "content" folder beside it or above. Where the program runs in its
    /// source tree, the sources come before it, so that an edited document counts at once.
    /// </summary>
    public static ContentFolder OfProgram()
    {
        var found = new List<string>();
        for (var at = new DirectoryInfo(AppContext.BaseDirectory); at is not null; at = at.Parent)
        {
            var folder = Path.Combine(at.FullName, "content");
            if (!Directory.Exists(folder)) continue;
            if (found.Count == 0) found.Add(folder);
            else if (File.Exists(Path.Combine(at.FullName, "Game.slnx"))) return new(folder, found[0]);
        }
        return found.Count > 0
            ? new(found[0])
            : throw new DirectoryNotFoundException(
                $"No content folder at {AppContext.BaseDirectory} or above: compile the content first");
    }

    public Task<byte[]> ReadAsync(string address, CancellationToken cancellation = default)
    {
        var folder = Array.Find(paths, path => File.Exists(Path.Combine(path, address))) ?? paths[^1];
        try
        {
            // Local files are small: handing them to another thread would cost a frame for each.
            return Task.FromResult(File.ReadAllBytes(Path.Combine(folder, address)));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return Task.FromException<byte[]>(
                e is DirectoryNotFoundException ? new FileNotFoundException($"There is no {address}", address) : e);
        }
    }
}
