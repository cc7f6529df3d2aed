namespace Tarnel;

/// <summary>Finds what there is to look at in the content.</summary>
public sealed class Exhibits(ContentFolder content)
{
    public const string Turntable = "stages/Turntable";

    /// <summary>The addresses of the documents below a folder whose root element has that name.</summary>
    public IReadOnlyList<string> Find(string folder, string root) =>
    [
        .. Documents(folder).Where(address =>
            XmlSource.Parse(File.ReadAllBytes(Path.Combine(content.Paths[0], address + ".xml")), address).Name == root),
    ];

    /// <summary>The address that is meant by itself, by its file's name, or by how that begins.</summary>
    public string Resolve(string name)
    {
        string[] all = [.. Documents("figures"), .. Documents("stages"), .. Documents("effects")];
        return Array.Find(all, address => address == name || NameOf(address) == name)
            ?? Array.Find(all, address => NameOf(address).StartsWith(name, StringComparison.Ordinal))
            ?? throw new FileNotFoundException($"There is no figure, stage or effect \"{name}\"");
    }

    public static string NameOf(string address) => Path.GetFileName(address);

    private IEnumerable<string> Documents(string folder)
    {
        var path = Path.Combine(content.Paths[0], folder);
        if (!Directory.Exists(path)) return [];
        return Directory.EnumerateFiles(path, "*.xml", SearchOption.AllDirectories)
            .Select(file => Path.ChangeExtension(Path.GetRelativePath(content.Paths[0], file), null).Replace('\\', '/'))
            .Order(StringComparer.Ordinal);
    }
}
