namespace VkoUI;

/// <summary>When asked, puts texts side by side, each as wide as its words.</summary>
public sealed class ChatTextSizeFitter : Component
{
    public const float PADDING = 20;

    public enum Alignment { LEFT_TOP, RIGHT_TOP }

    [Field] private readonly List<TextLabel> _items = [];

    [Field] public Alignment alignment { get; set; }
    [Field] public float minWidth { get; set; } = 60;

    public void SetSize()
    {
        var isLeft = alignment == Alignment.LEFT_TOP;
        var (corner, x) = (isLeft ? Vector2.UnitY : Vector2.One, 0f);
        foreach (var item in isLeft ? _items : _items.AsEnumerable().Reverse())
        {
            var (rect, words) = (item.Object.Rect, item.PreferredWidth);
            var width = words > minWidth ? words + PADDING : minWidth;
            rect.Pivot = rect.AnchorMin = rect.AnchorMax = corner;
            rect.Size = rect.Size with { X = width };
            rect.SetAnchoredPositionX(isLeft ? x : -x);
            x += width;
        }
    }
}
