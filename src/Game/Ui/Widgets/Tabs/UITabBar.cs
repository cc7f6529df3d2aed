/*
 * OnCreate gives each button a handler and lays the bar out; a tap then selects its tab first and
 * reports the index after. The index counts hidden buttons too, so hiding a tab doesn't shift the
 * others. Code that calls SetSelectedAt itself raises no onSelected.
 */
namespace VkoUI;

/// <summary>Sets its tabs side by side, keeps one of them selected and reports which was tapped.</summary>
public sealed class UITabBar : Component
{
    [Field] private Padding _padding = new();
    [Field] private float _spacing = 8;

    public Action<int>? onSelected { get; set; }

    /// <summary>The buttons among its children, hidden ones too.</summary>
    public IReadOnlyList<UIButton> tabButtons =>
        field ??= [.. Object.Children.Select(child => child.Get<UIButton>()).OfType<UIButton>()];

    public RectTransform rectTransform => Object.Rect;

    public void SetSelectedAt(int tabIndex)
    {
        // An index out of range leaves the selection as it is, so -1 doesn't clear it.
        if (tabIndex < 0 || tabIndex >= tabButtons.Count) return;
        for (var i = 0; i < tabButtons.Count; i++) tabButtons[i].IsSelected = i == tabIndex;
    }

    /// <summary>Call it after showing or hiding a tab.</summary>
    public void UpdateLayout()
    {
        if (tabButtons.Count == 0) return;
        var shown = tabButtons.Where(tab => tab.Object.ActiveSelf).Select(tab => tab.Object.Rect).ToList();
        var tallest = shown.Select(tab => tab.Size.Y).DefaultIfEmpty().Max();
        var x = _padding.left;
        foreach (var tab in shown)
        {
            // Read before the anchors move, since the size of a stretched rectangle depends on
            // them.
            var size = tab.Size;
            if (tab != shown[0]) x += _spacing;
            tab.AnchorMin = tab.AnchorMax = Vector2.UnitY;
            (tab.Pivot, tab.SizeDelta) = (new Vector2(0.5f), size);
            // With left padding 10, spacing 8 and tabs 100 and 60 wide, the centres lie at 60 and
            // 148, and x ends at 178.
            tab.AnchoredPosition = new Vector2(x + size.X / 2, -_padding.top - tallest / 2);
            x += size.X;
        }
        rectTransform.Size = new Vector2(x + _padding.right, tallest + _padding.bottom + _padding.top);
    }

    protected override void OnCreate()
    {
        foreach (var (index, tab) in tabButtons.Index())
        {
            tab.onClick += () =>
            {
                SetSelectedAt(index);
                onSelected?.Invoke(index);
            };
        }
        UpdateLayout();
    }
}
