namespace Tarnel.Engine.Ui;

public enum AspectMode
{
    None,
    /// <summary>The height follows the width.</summary>
    FromWidth,
    FromHeight,
    /// <summary>As large as fits into the parent, in its middle.</summary>
    Inside,
    /// <summary>As small as covers the parent, in its middle.</summary>
    Around,
}

/// <summary>Keeps the ratio of its rectangle's width to its height.</summary>
public sealed class AspectFitter : LayoutFitter
{
    private AspectMode _mode;
    private float _ratio = 1;

    [Field] public AspectMode Mode { get => _mode; set => Set(ref _mode, value); }
    [Field] public float Ratio { get => _ratio; set => Set(ref _ratio, Math.Max(0.001f, value)); }

    internal override void Fit(RectTransform rect, int axis)
    {
        if (_mode is AspectMode.Inside or AspectMode.Around) FitParent(rect, axis);
        else if (_mode == AspectMode.FromWidth && axis == 1) rect.ResizeAlong(1, rect.PresentSize.X / _ratio);
        else if (_mode == AspectMode.FromHeight && axis == 0) rect.ResizeAlong(0, rect.PresentSize.Y * _ratio);
    }

    private void FitParent(RectTransform rect, int axis)
    {
        var parent = rect.PresentParentSize;
        var widthDecides = parent.X < parent.Y * _ratio == (_mode == AspectMode.Inside);
        var size = widthDecides ? new Vector2(parent.X, parent.X / _ratio) : new Vector2(parent.Y * _ratio, parent.Y);
        // Stretched anchors let it hear of the parent's changes.
        rect.StretchAlong(axis, 0, 1);
        rect.ResizeAlong(axis, size[axis]);
    }
}
