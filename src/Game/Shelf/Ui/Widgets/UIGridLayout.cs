namespace VkoUI;

/// <summary>When asked, puts items in a grid of equal cells, or in one column by their own heights.</summary>
public sealed class UIGridLayout : Component
{
    [Field] private Padding _padding = new();
    [Field] private Vector2 _spacing = default;
    [Field] private Vector2 _cellSize = default;
    [Field] private int _column = 1;
    [Field] private bool _isDynamic = false;
    [Field] private List<RectTransform> _items = [];

    /// <summary>Gives the cells their size, where there is one.</summary>
    [Field] private RectTransform? _item = null;

    /// <summary>Its own rectangle unless another is named.</summary>
    [Field] public RectTransform? container { get; set; }

    public bool IsOneRow() => _column == 1;

    public void SetLayout(IEnumerable<RectTransform> items)
    {
        _items = [.. items];
        SetLayout();
    }

    public void SetLayout()
    {
        if (_items.Count == 0) return;
        var (cell, columns) = (_item?.SizeDelta ?? _cellSize, Math.Max(1, _column));
        var (top, bottom) = (_padding.top, _padding.top);
        foreach (var (index, item) in _items.Where(item => item.Object.ActiveSelf).Index())
        {
            var column = index % columns;
            if (column == 0 && index > 0) top = bottom + _spacing.Y;
            bottom = top + (_isDynamic && IsOneRow() ? item.SizeDelta.Y : cell.Y);
            item.SetAnchor(Vector2.UnitY);
            item.SetAnchoredPosition(_padding.left + column * (cell.X + _spacing.X), -top);
        }
        var width = _padding.left + _padding.right + (cell.X + _spacing.X) * columns - _spacing.X;
        (container ?? Object.Rect).SetSizeDela(width, bottom + _padding.bottom);
    }
}
