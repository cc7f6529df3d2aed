namespace Tarnel.Engine.Ui;

/// <summary>The layout components of a rectangle that has any.</summary>
internal sealed class LayoutNode(RectTransform rect)
{
    public RectTransform Rect { get; } = rect;
    public LayoutGroup? Group { get; private set; }
    public LayoutFitter? Fitter { get; private set; }
    public LayoutElement? Element { get; private set; }

    public bool IsEmpty => Group is null && Fitter is null;

    /// <summary>Whether it is the top of a layout that has to be worked out.</summary>
    public bool IsWaiting { get; set; }

    public void ReadComponents()
    {
        (Group, Fitter, Element) = (null, null, null);
        var components = Rect.Object.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (!components[i].Enabled) continue;
            Group ??= components[i] as LayoutGroup;
            Fitter ??= components[i] as LayoutFitter;
            Element ??= components[i] as LayoutElement;
        }
    }

    /// <summary>Works out everything from here down: first all widths, then all heights.</summary>
    public void Settle()
    {
        for (var axis = 0; axis < 2; axis++)
        {
            Fitter?.Fit(Rect, axis);
            Group?.Arrange(axis);
        }
    }

    /// <summary>
    /// What a rectangle needs along an axis: its content, its children's layout, its own word over both.
    /// </summary>
    public static LayoutNeeds Needs(RectTransform rect, int axis)
    {
        var (minimum, preferred, flexible) = rect.Layout?.Group?.Needs(axis) ?? default;
        var components = rect.Object.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not IPreferredSize content || !components[i].Enabled) continue;
            preferred =
                Math.Max(preferred, axis == 0 ? content.PreferredWidth : content.PreferredHeight(rect.PresentSize.X));
        }
        var needs = new LayoutNeeds(minimum, preferred, flexible);
        if (rect.Layout?.Element is { } element) needs = element.Apply(needs, axis);
        return needs with { Preferred = Math.Max(needs.Minimum, needs.Preferred) };
    }
}
