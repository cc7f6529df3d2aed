namespace Tarnel.Engine.Documents;

/// <summary>
/// Where in its parent a rectangle is held, in words: "top right", "bottom", "center", "top wide" (across the whole
/// width), "left tall", "fill"; or as fractions, "0.25 1" or "0 0 0.5 1".
/// </summary>
internal static class Anchors
{
    private static readonly ValueReader Values = new();

    private static readonly Dictionary<string, (int Axis, float Min, float Max)[]> Words = new()
    {
        ["left"] = [(0, 0, 0)], ["right"] = [(0, 1, 1)], ["wide"] = [(0, 0, 1)],
        ["bottom"] = [(1, 0, 0)], ["top"] = [(1, 1, 1)], ["tall"] = [(1, 0, 1)],
        ["fill"] = [(0, 0, 1), (1, 0, 1)], ["center"] = [],
    };

    /// <summary>
    /// The rectangle turns and grows about the same point. Where it is stretched, it fills the parent.
    /// </summary>
    public static void Apply(RectTransform rect, DataNode value)
    {
        var (min, max) = char.IsLetter(value.Text.FirstOrDefault()) ? ReadWords(value) : ReadFractions(value);
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (min, max, (min + max) / 2);
        rect.SizeDelta = new Vector2(min.X == max.X ? rect.SizeDelta.X : 0, min.Y == max.Y ? rect.SizeDelta.Y : 0);
    }

    /// <summary>
    /// Keeps a distance from the edges it is held at: one for all, or x and y, or left, bottom, right, top.
    /// </summary>
    public static void ApplyMargin(RectTransform rect, DataNode value)
    {
        var margins = ReadSides(value);
        var (x, width) =
            Inset(rect.AnchorMin.X, rect.AnchorMax.X, rect.Pivot.X, rect.SizeDelta.X, margins.X, margins.Z);
        var (y, height) =
            Inset(rect.AnchorMin.Y, rect.AnchorMax.Y, rect.Pivot.Y, rect.SizeDelta.Y, margins.Y, margins.W);
        (rect.AnchoredPosition, rect.SizeDelta) = (new Vector2(x, y), new Vector2(width, height));
    }

    private static (float Place, float Size) Inset(float min, float max, float pivot, float size, float low, float high)
    {
        if (min != max) return (low - (low + high) * pivot, -low - high);
        return (min switch { 0 => low + size * pivot, 1 => -high - size * (1 - pivot), _ => 0 }, size);
    }

    private static (Vector2 Min, Vector2 Max) ReadWords(DataNode value)
    {
        var (min, max) = (new Vector2(0.5f), new Vector2(0.5f));
        foreach (var word in value.Text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (!Words.TryGetValue(word, out var axes))
                throw value.Error($"\"{word}\" is no anchor{NearMiss.Hint(word, Words.Keys)}");
            foreach (var (axis, low, high) in axes) (min[axis], max[axis]) = (low, high);
        }
        return (min, max);
    }

    private static (Vector2 Min, Vector2 Max) ReadFractions(DataNode value)
    {
        var sides = ReadSides(value);
        return (new Vector2(sides.X, sides.Y), new Vector2(sides.Z, sides.W));
    }

    private static Vector4 ReadSides(DataNode value)
    {
        if (value.Text.Split(' ').Length != 2) return Values.Read<Vector4>(value);
        var both = Values.Read<Vector2>(value);
        return new Vector4(both, both.X, both.Y);
    }
}
