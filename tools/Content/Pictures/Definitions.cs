using System.Collections.Immutable;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Tarnel.Engine.Documents;

namespace Tarnel.Content.Pictures;

/// <summary>The gradients, filters and shapes that a drawing can refer to by id, and the files they stand in.</summary>
public sealed partial record Definitions(ImmutableDictionary<string, XElement> ById, ImmutableList<string> Files)
{
    public static readonly Definitions None = new([], []);

    /// <summary>Adds all that has an id in a file; it hides what had the same id further up.</summary>
    public Definitions With(XElement file)
    {
        var own = new Dictionary<string, XElement>();
        foreach (var id in file.Descendants().Attributes("id"))
        {
            if (!own.TryAdd(id.Value, id.Parent!)) throw id.Error($"the id \"{id.Value}\" stands here twice");
        }
        return new Definitions(ById.SetItems(own), Files.Add(file.File));
    }

    /// <summary>What a drawing refers to outside of itself, and what that refers to in turn.</summary>
    public IEnumerable<XElement> UsedBy(XElement drawing)
    {
        var used = new HashSet<XElement>();
        var open = new Stack<XAttribute>(drawing.Ancestors().Concat(drawing.DescendantsAndSelf()).Attributes());
        while (open.TryPop(out var attribute))
        {
            if (IdIn(attribute) is not { } id) continue;
            if (!ById.TryGetValue(id, out var found))
                throw attribute.Error($"nothing has the id \"{id}\"{NearMiss.Hint(id, ById.Keys)}");
            if (!used.Add(found)) continue;
            foreach (var inner in found.DescendantsAndSelf().Attributes()) open.Push(inner);
        }
        return used.Where(found => !found.Ancestors().Any(above => above == drawing || used.Contains(above)));
    }

    private static string? IdIn(XAttribute attribute)
    {
        if (attribute.Name.LocalName == "href") return attribute.Value.TrimStart('#');
        return Url().Match(attribute.Value) is { Success: true } url ? url.Groups[1].Value : null;
    }

    [GeneratedRegex(@"^url\(#(.+)\)$")]
    private static partial Regex Url();
}
