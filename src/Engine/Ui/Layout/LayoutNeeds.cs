namespace Tarnel.Engine.Ui;

/// <summary>How much room something needs along one axis, and its share of what is left over.</summary>
public readonly record struct LayoutNeeds(float Minimum, float Preferred, float Flexible)
{
    public static LayoutNeeds Fixed(float size) => new(size, size, 0);

    public static LayoutNeeds Max(LayoutNeeds a, LayoutNeeds b) => new(
        Math.Max(a.Minimum, b.Minimum), Math.Max(a.Preferred, b.Preferred), Math.Max(a.Flexible, b.Flexible));
}
