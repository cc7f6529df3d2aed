namespace Tarnel.Engine.Figures;

/// <summary>
/// Names colours for the solids on its object and below it. A document that is made from another one adds to that one's
/// and replaces those of the same name: so a shared body gets its own skin and coat.
/// </summary>
public sealed class Paints : Component
{
    private readonly Dictionary<string, Color> _colors = [];

    /// <summary>"skin #F2C9A0, coat #27405C".</summary>
    [Field]
    public string[] Colors
    {
        get;
        set
        {
            foreach (var entry in value)
            {
                var words = entry.Split(' ', StringSplitOptions.RemoveEmptyEntries);
                _colors[words[0]] = words.Length == 2 && Color.TryParse(words[1], out var color)
                    ? color
                    : throw new ArgumentException($"write a name and a colour, not \"{entry}\"");
            }
            field = [.. field, .. value];
        }
    } = [];

    internal static bool TryFind(SceneObject place, string name, out Color color)
    {
        foreach (var paints in Above(place))
        {
            if (paints._colors.TryGetValue(name, out color)) return true;
        }
        color = default;
        return false;
    }

    internal static IEnumerable<string> NamesAt(SceneObject place) => Above(place).SelectMany(p => p._colors.Keys);

    private static IEnumerable<Paints> Above(SceneObject place)
    {
        for (var at = place; at is not null; at = at.Parent)
        {
            if (at.Get<Paints>() is { } paints) yield return paints;
        }
    }
}
