using Tarnel.Engine.Content;

namespace Tarnel.Content;

/// <summary>One kind of content that is compiled.</summary>
public interface IContentStep
{
    void Run(ContentJob job);
}

public sealed record Problem(string File, int Line, string Text)
{
    public override string ToString() => $"{File}({Line}): error: {Text}";
}

/// <summary>One run of the content step: where things are, what is wrong with them.</summary>
public sealed class ContentJob(string root, string? output = null)
{
    private readonly HashSet<string> _wanted = [];

    public string Source { get; } = Path.Combine(root, "content");
    public string Settings { get; } = Path.Combine(root, "settings");
    public string Output { get; } = output ?? Path.Combine(root, "artifacts", "content");
    public List<Problem> Problems { get; } = [];
    public int Written { get; private set; }

    /// <summary>
    /// The addresses that steps wrote or asked about. What else is in the output has lost its source.
    /// </summary>
    public IReadOnlyCollection<string> Wanted => _wanted;

    /// <summary>The nearest folder above one that holds content/ and settings/.</summary>
    public static string FindRoot(string from)
    {
        var folder = new DirectoryInfo(from);
        while (folder != null && !(Has(folder, "content") && Has(folder, "settings"))) folder = folder.Parent;
        return folder?.FullName
            ?? throw new DirectoryNotFoundException($"No folder above {from} holds content/ and settings/");
    }

    private static bool Has(DirectoryInfo folder, string name) => Directory.Exists(Path.Combine(folder.FullName, name));

    /// <summary>Whether the file at an address is missing or older than what it is made from.</summary>
    public bool IsStale(string address, params IEnumerable<string> sources)
    {
        lock (_wanted) _wanted.Add(address);
        var made = new FileInfo(Path.Combine(Output, address));
        return !made.Exists || sources.Any(source => File.GetLastWriteTimeUtc(source) > made.LastWriteTimeUtc);
    }

    /// <summary>Puts a file at its address. One that didn't change is only marked as fresh.</summary>
    public void Write(string address, byte[] bytes)
    {
        lock (_wanted) _wanted.Add(address);
        var path = Path.Combine(Output, address);
        if (File.Exists(path) && File.ReadAllBytes(path).AsSpan().SequenceEqual(bytes))
        {
            File.SetLastWriteTimeUtc(path, DateTime.UtcNow);
            return;
        }
        WholeFile.Write(path, bytes);
        Written++;
    }
}
