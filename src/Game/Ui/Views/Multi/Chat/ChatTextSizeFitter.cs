using System.Numerics;

namespace VkoUI;

/// <summary>When asked, puts texts side by side, each as wide as its words.</summary>
public sealed class ChatTextSizeFitter : Component
{
    public const float PADDING = 20;

    public enum Alignment { LEFT_TOP, RIGHT_TOP }

    [Field] private readonly Alignment _alignment;
    [Field] private readonly List<TextLabel> _items = [];
    [Field] private readonly float _minWidth;

    public void SetSize()
    {
        var isLeft = _alignment == Alignment.LEFT_TOP;
        var (corner, x) = (isLeft ? Vector2.UnitY : Vector2.One, 0f);
        foreach (var item in isLeft ? _items : _items.AsEnumerable().Reverse())
        {
            var (rect, words) = (item.Object.Rect, item.PreferredWidth);
            var width = words > _minWidth ? words + PADDING : _minWidth;
            rect.Pivot = rect.AnchorMin = rect.AnchorMax = corner;
            rect.Size = rect.Size with { X = width };
            rect.SetAnchoredPositionX(isLeft ? x : -x);
            x += width;
        }
    }
}
