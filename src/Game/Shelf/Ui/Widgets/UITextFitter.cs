/*
 * Walks the items from the anchored side, adding up padding, widths and spacing in one running
 * position that finally gives the container's width. SetLayout arranges at once while the
 * component runs; otherwise it leaves a debt that OnEnable settles.
 */
namespace VkoUI;

/// <summary>Lays texts out in a row, each as wide as its words, and makes their container as wide as the row.</summary>
public sealed class UITextFitter : Component
{
    public enum Anchor { LEFT_TOP, RIGHT_TOP }

    [Field] private List<TextItem> _items = [];
    [Field] private float _spacing = 0;
    [Field] private Padding _padding = new();
    [Field] private Anchor _anchor = default;
    private bool _isLayoutOwed;

    /// <summary>Its own rectangle unless another is named.</summary>
    [Field] public RectTransform? container { get; set; }

    [Field] public bool updateLayoutOnAwake { get; set; }

    /// <summary>
    /// An item that ignores its preferred width keeps the width its rectangle has now; a limit of 0
    /// or less does not apply.
    /// </summary>
    public static float GetTextWidth(TextItem item) => item.ignorePreferredWidth ? item.text.Object.Rect.Size.X
        : item.maxWidth > 0 ? Math.Min(item.text.PreferredWidth, item.maxWidth)
        : item.text.PreferredWidth;

    public void SetLayout()
    {
        _isLayoutOwed = !IsRunning;
        if (IsRunning) Arrange();
    }

    public void SetPivotAndAnchor(RectTransform rect)
    {
        var side = _anchor == Anchor.LEFT_TOP ? 0 : 1;
        rect.SetAnchor(new Vector2(side, 1));
        rect.Pivot = rect.Pivot with { X = side };
    }

    /// <summary>
    /// Or-ing keeps a debt that SetLayout left before creation.
    /// </summary>
    protected override void OnCreate() => _isLayoutOwed |= updateLayoutOnAwake;

    protected override void OnEnable()
    {
        if (_isLayoutOwed) Arrange();
        _isLayoutOwed = false;
    }

    private void Arrange()
    {
        var fromLeft = _anchor == Anchor.LEFT_TOP;
        var x = fromLeft ? _padding.left : _padding.right;
        for (var i = 0; i < _items.Count; i++)
        {
            // From the right the list is read backwards, so the items still appear in list order
            // from left to right.
            var item = fromLeft ? _items[i] : _items[^(i + 1)];
            var (rect, width) = (item.text.Object.Rect, GetTextWidth(item));
            if (i > 0) x += _spacing;
            SetPivotAndAnchor(rect);
            rect.SetSizeDelaX(width);
            // With paddings 10 and 20, spacing 5 and widths 100 and 50, the left anchor gives
            // positions 10 and 115 and a container of 185.
            rect.SetAnchoredPositionX(fromLeft ? x : -x);
            x += width;
        }
        (container ?? Object.Rect).SetSizeDelaX(x + (fromLeft ? _padding.right : _padding.left));
    }

    public sealed class TextItem
    {
        [Field] public TextLabel text { get; set; } = null!;
        [Field] public bool ignorePreferredWidth { get; set; }

        /// <summary>0 is no limit.</summary>
        [Field] public float maxWidth { get; set; }
    }
}
