using System.Xml.Linq;
using Tarnel.Engine.Documents;

namespace Tarnel.Engine.Clips;

/// <summary>
/// The named poses that the keys of clips are put together from. An attribute turns the node of its name, or with
/// "Node.move" sets another of its properties.
/// </summary>
internal sealed class Poses
{
    private readonly Dictionary<string, XElement> _poses = [];

    /// <summary>Of two poses with one name, that of the later document counts.</summary>
    public Poses(params XElement?[] documents)
    {
        foreach (var pose in documents.SelectMany(document => document?.Elements("pose") ?? []))
            _poses[pose.Attribute("name")?.Value ?? throw pose.Error("a pose needs a name")] = pose;
    }

    public static (string Part, string Property) Split(string attribute) =>
        attribute.Split('.') is [var part, var property] ? (part, property) : (attribute, "rotation");

    /// <summary>Those of the poses that a key names, in their order, then its own.</summary>
    public IEnumerable<XAttribute> ValuesOf(XElement key)
    {
        var names = key.Attribute("pose")?.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [];
        return names
            .Select(name => _poses.GetValueOrDefault(name)
                ?? throw key.Error($"there is no pose \"{name}\"{NearMiss.Hint(name, _poses.Keys)}"))
            .Append(key).Attributes().Where(attribute => char.IsUpper(attribute.Name.LocalName[0]));
    }
}
