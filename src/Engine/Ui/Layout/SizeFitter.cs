namespace Tarnel.Engine.Ui;

public enum FitMode { None, Minimum, Preferred }

/// <summary>Makes its rectangle as large as its content needs or prefers.</summary>
public sealed class SizeFitter : LayoutFitter
{
    private FitMode _width;
    private FitMode _height;

    [Field] public FitMode Width { get => _width; set => Set(ref _width, value); }
    [Field] public FitMode Height { get => _height; set => Set(ref _height, value); }

    internal override void Fit(RectTransform rect, int axis)
    {
        var mode = axis == 0 ? _width : _height;
        if (mode == FitMode.None) return;
        var needs = LayoutNode.Needs(rect, axis);
        rect.ResizeAlong(axis, mode == FitMode.Minimum ? needs.Minimum : needs.Preferred);
    }
}
