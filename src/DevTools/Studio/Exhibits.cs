using System.Xml.Linq;

namespace Tarnel;

/// <summary>Finds what there is to look at in the content.</summary>
public sealed class Exhibits(ContentFolder content)
{
    public const string Turntable = "stages/Turntable";
    public const string SampleStage = "stages/Sample";
    public const string Hero = "figures/Character/QvxMan/QvxManDefault/Field/QvxManDefaultSword/QvxManDefaultSword";

    /// <summary>The addresses of the documents below a folder whose root element has that name.</summary>
    public IReadOnlyList<string> Find(string folder, string root) =>
        [.. Documents(folder).Where(address => Read(address).Name == root)];

    /// <summary>A stage has a sky, or goes on from another stage; a prop has neither.</summary>
    public IReadOnlyList<string> FindStages() => [.. Documents("stages").Where(HasSky)];

    /// <summary>The address that is meant by itself, by its file's name, or by how that begins.</summary>
    public string Resolve(string name)
    {
        string[] all = [.. Documents("figures"), .. Documents("stages"), .. Documents("effects")];
        return Array.Find(all, address => address == name || NameOf(address) == name)
            ?? Array.Find(all, address => NameOf(address).StartsWith(name, StringComparison.Ordinal))
            ?? throw new FileNotFoundException($"There is no figure, stage or effect \"{name}\"");
    }

    public static string NameOf(string address) => Path.GetFileName(address);

    private bool HasSky(string address) =>
        Read(address).DescendantsAndSelf().Any(element => element.Name.LocalName is "Sky" or "with.Sky"
            || (element.Parent?.Parent is null && element.Attribute("from") is { } from && HasSky(from.Value)));

    private XElement Read(string address) =>
        XmlSource.Parse(File.ReadAllBytes(Path.Combine(content.Paths[0], address + ".xml")), address);

    private IEnumerable<string> Documents(string folder)
    {
        var path = Path.Combine(content.Paths[0], folder);
        if (!Directory.Exists(path)) return [];
        return Directory.EnumerateFiles(path, "*.xml", SearchOption.AllDirectories)
            .Select(file => Path.ChangeExtension(Path.GetRelativePath(content.Paths[0], file), null).Replace('\\', '/'))
            .Order(StringComparer.Ordinal);
    }
}
