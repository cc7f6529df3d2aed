namespace VkoUI;

/// <summary>
/// Gives the graphics below it that are tagged "Element" an element's colour; each keeps its opacity.
/// </summary>
public sealed class ElementColors : Component
{
    /// <summary>By the number of the element.</summary>
    [Field] private readonly Color[] _colors = [Color.White];

    public void Apply(AttributeType attribute) => Apply((int)attribute);

    public void Apply(int elementIndex)
    {
        var color = _colors[Math.Clamp(elementIndex, 0, _colors.Length - 1)];
        foreach (var graphic in Object.GetBelow<Graphic>())
        {
            if (graphic.Object.Tag == "Element") graphic.Color = color.WithAlpha(graphic.Color.A);
        }
    }
}
