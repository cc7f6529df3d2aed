namespace Tarnel.Engine.Ui;

/// <summary>Fills the part of the screen that no notch or rounded corner covers. Its parent fills the screen.</summary>
public sealed class SafeAreaFitter : LayoutFitter
{
    protected override void OnCreate() => World.Screen.Changed += Object.Rect.MarkLayout;

    protected override void OnDestroy() => World.Screen.Changed -= Object.Rect.MarkLayout;

    internal override void Fit(RectTransform rect, int axis)
    {
        var screen = World.Screen.Size[axis];
        var margins = World.Screen.SafeMargins;
        var (before, after) = axis == 0 ? (margins.X, margins.Z) : (margins.Y, margins.W);
        rect.StretchAlong(axis, before / screen, 1 - after / screen);
        rect.ResizeAlong(axis, rect.PresentParentSize[axis] * (1 - (before + after) / screen));
    }
}
