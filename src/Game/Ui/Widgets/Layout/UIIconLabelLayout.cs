using Tarnel.Engine.Text;

namespace VkoUI;

/// <summary>Keeps an icon beside a label that is as wide as its words, and its own rectangle as wide as both.</summary>
public sealed class UIIconLabelLayout : Component, INeedsParts
{
    public enum AnchorPoint { NONE, CENTER, LEFT_TOP, RIGHT_TOP }

    [Field] private readonly RectTransform _icon = null!;
    [Field] private readonly TextLabel _label = null!;
    [Field] private float _padding = 0;
    [Field] private AnchorPoint _anchorPoint = default;
    private float _prevPreferredWidth;
    private float? _initLabelWidth;

    public void Init() => _initLabelWidth ??= _label.Object.Rect.Size.X;

    public bool IsTrim() => _label.Overflow is TextOverflow.Ellipsis or TextOverflow.Truncate;

    public bool IsChangedLabelPreferredWidth(float width) => Math.Abs(width - _prevPreferredWidth) > 0.001f;

    /// <summary>Lays out where the words have changed their width.</summary>
    public void SetSize()
    {
        if (IsChangedLabelPreferredWidth(_label.PreferredWidth)) UpdateSize();
    }

    public void UpdateSize()
    {
        Init();
        var (label, hasIcon) = (_label.Object.Rect, _icon.Object.ActiveSelf);
        var words = IsTrim() ? _initLabelWidth!.Value : _label.PreferredWidth;
        var icon = hasIcon ? _icon.Size.X : 0;
        var lead = hasIcon ? icon + _padding : 0;
        var (iconX, labelX) = _anchorPoint switch
        {
            AnchorPoint.LEFT_TOP => (icon / 2, lead + words / 2),
            AnchorPoint.CENTER => (-(words + _padding) / 2, lead / 2),
            AnchorPoint.RIGHT_TOP => (-(words + icon / 2 + _padding), -words / 2),
            _ => (_icon.AnchoredPosition.X, label.AnchoredPosition.X),
        };
        SetAnchorPoint();
        var y = _anchorPoint is AnchorPoint.LEFT_TOP or AnchorPoint.RIGHT_TOP ? -Object.Rect.Size.Y / 2 : 0;
        _icon.SetAnchoredPosition(iconX, y);
        label.SetAnchoredPosition(labelX, y);
        label.SetSizeDelaX(words);
        Object.Rect.SetSizeDelaX(words + icon + _padding);
        _prevPreferredWidth = _label.PreferredWidth;
    }

    public void SetAnchorPoint()
    {
        if (_anchorPoint == AnchorPoint.NONE) return;
        var anchor = _anchorPoint switch
        {
            AnchorPoint.LEFT_TOP => Vector2.UnitY,
            AnchorPoint.RIGHT_TOP => Vector2.One,
            _ => new Vector2(0.5f),
        };
        _icon.SetAnchor(anchor);
        _label.Object.Rect.SetAnchor(anchor);
    }
}
