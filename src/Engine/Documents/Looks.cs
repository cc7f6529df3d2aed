/*
 * Indexes a document's looks by name once, then expands an element's attributes on request,
 * following looks within looks. Malformed or repeated looks go to fail and are left out, so the
 * first of a name stays; a wrong use throws, but only while the caller enumerates, as the
 * expansion is lazy.
 */
using System.Xml.Linq;

namespace Tarnel.Engine.Documents;

/// <summary>Named sets of attributes that any element can take over with look="name other".</summary>
internal sealed class Looks
{
    private const int MostNested = 16;

    private readonly Dictionary<string, XElement> _looks = [];

    public Looks(XElement? document, Action<DocumentException> fail)
    {
        foreach (var look in document?.Elements() ?? [])
        {
            var name = look.Attribute("name")?.Value;
            if (look.Name != "look" || name is null) fail(look.Error("a look is written <look name=\"...\" .../>"));
            else if (!_looks.TryAdd(name, look)) fail(look.Error($"the look \"{name}\" stands here twice"));
        }
    }

    /// <summary>All attributes of an element, those of its looks first.</summary>
    public IEnumerable<XAttribute> AttributesOf(XElement element, int depth = 0)
    {
        if (element.Attribute("look") is { } used)
        {
            // The element itself is depth 0, so a chain of 16 looks passes if the last names no
            // other.
            if (depth == MostNested) throw used.Error("looks that use each other never end");
            foreach (var name in used.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                if (!_looks.TryGetValue(name, out var look))
                    throw used.Error($"there is no look \"{name}\"{NearMiss.Hint(name, _looks.Keys)}");
                // A look's name is only its key and must not become the element's. Repeated
                // attributes are all passed on, the element's own last.
                foreach (var attribute in AttributesOf(look, depth + 1).Where(attribute => attribute.Name != "name"))
                    yield return attribute;
            }
        }
        foreach (var attribute in element.Attributes().Where(attribute => attribute.Name != "look"))
            yield return attribute;
    }
}
