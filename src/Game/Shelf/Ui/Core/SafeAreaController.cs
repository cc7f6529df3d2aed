namespace VkoUI;

/// <summary>Keeps its rectangle, whose parent fills the screen, where no notch or rounded corner covers it.</summary>
public sealed class SafeAreaController : Component
{
    /// <summary>Whether on a wide screen both sides get the larger of their margins.</summary>
    [Field] public bool isLandscapeSymmetry { get; set; }

    /// <summary>In units of layout.</summary>
    public SafeAreaMargin GetSafeAreaMargin()
    {
        var screen = World.Screen;
        var margins = screen.SafeMargins / (Object.GetAbove<Canvas>()?.ScaleFactor ?? 1);
        if (isLandscapeSymmetry && screen.Size.X > screen.Size.Y)
            margins.X = margins.Z = Math.Max(margins.X, margins.Z);
        return new SafeAreaMargin(top: margins.W, bottom: margins.Y, left: margins.X, right: margins.Z);
    }

    public void SetSafeAreaSize()
    {
        var (top, bottom, left, right) = GetSafeAreaMargin();
        Object.Rect.Fill(new Vector4(left, bottom, right, top));
    }

    protected override void OnCreate()
    {
        World.Screen.Changed += SetSafeAreaSize;
        SetSafeAreaSize();
    }

    protected override void OnDestroy() => World.Screen.Changed -= SetSafeAreaSize;

    public readonly record struct SafeAreaMargin(float top, float bottom, float left, float right);
}
