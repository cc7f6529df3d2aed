namespace Tarnel.Engine.Ui;

/// <summary>
/// Lays its children out like words: side by side in the sizes they prefer, in as many lines as that takes.
/// </summary>
public sealed class WrapGroup : LayoutGroup
{
    private Vector2 _spacing;

    [Field] public Vector2 Spacing { get => _spacing; set => Set(ref _spacing, value); }

    private float Room => Math.Max(0, Object.Rect.PresentSize.X - PaddingAlong(0));

    protected override LayoutNeeds Measure(int axis)
    {
        if (axis == 1) return LayoutNeeds.Fixed(PaddingAlong(1) + Flow(placed: null));
        var width = PaddingAlong(0) + _spacing.X * Math.Max(0, Members.Count - 1);
        foreach (var member in Members) width += LayoutNode.Needs(member, 0).Preferred;
        return new LayoutNeeds(0, width, 0);
    }

    protected override void Arrange(int axis, float size, LayoutNeeds needs) => Flow(placed: axis);

    /// <summary>Goes through the lines, placing the children along an axis; answers the height of all.</summary>
    private float Flow(int? placed)
    {
        const float Rounding = 0.01f;
        var (x, y, lineHeight) = (0f, 0f, 0f);
        foreach (var member in Members)
        {
            var width = Math.Min(LayoutNode.Needs(member, 0).Preferred, Room);
            if (x > 0 && x + width > Room + Rounding) (x, y, lineHeight) = (0, y + lineHeight + _spacing.Y, 0);
            if (placed == 0)
            {
                member.Place(0, PaddingBefore(0) + x, width);
            }
            else
            {
                var height = LayoutNode.Needs(member, 1).Preferred;
                if (placed == 1) member.Place(1, PaddingBefore(1) + y, height);
                lineHeight = Math.Max(lineHeight, height);
            }
            x += width + _spacing.X;
        }
        return y + lineHeight;
    }
}
