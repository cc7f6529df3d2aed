namespace VkoUI;

/// <summary>When asked, puts the items that are shown in a row and sizes their container to it.</summary>
public sealed class UIHorizontalSizeFitter : Component
{
    [Field] public Padding padding { get; set; } = new();
    [Field] public float spacing { get; set; }

    /// <summary>Its own rectangle unless another is named.</summary>
    [Field] public RectTransform? container { get; set; }

    [Field] public List<RectTransform> items { get; private set; } = [];

    private RectTransform Box => container ?? Object.Rect;
    private IEnumerable<RectTransform> Shown => items.Where(item => item.Object.ActiveSelf);

    public void AddItem(RectTransform rect) => items.Add(rect);
    public void ClearItem() => items.Clear();

    public float GetMaxHeight() =>
        items.Count == 0 ? Box.Size.Y : Shown.Select(item => item.Size.Y).DefaultIfEmpty().Max();

    public void UpdateLayout()
    {
        if (items.Count == 0) return;
        var height = GetMaxHeight() + padding.top + padding.bottom;
        var x = padding.left;
        foreach (var (index, item) in Shown.Index())
        {
            if (index > 0) x += spacing;
            var width = item.SizeDelta.X;
            item.SetAnchor(Vector2.UnitY);
            item.SetAnchoredPosition(x + width / 2, -height / 2 - padding.top + padding.bottom);
            x += width;
        }
        Box.SetSizeDela(x + padding.right, height);
    }
}
