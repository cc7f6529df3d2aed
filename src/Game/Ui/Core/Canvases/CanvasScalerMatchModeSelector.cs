namespace VkoUI;

/// <summary>
/// Keeps all of the reference size in the window: a narrow one is matched by its width, a wide one by its height.
/// </summary>
public sealed class CanvasScalerMatchModeSelector : Component
{
    protected override void OnCreate()
    {
        World.Screen.Changed += Select;
        Select();
    }

    protected override void OnDestroy() => World.Screen.Changed -= Select;

    private void Select()
    {
        var scaler = Object.GetOrAdd<CanvasScaler>();
        var scales = World.Screen.Size / scaler.ReferenceSize;
        scaler.Match = scales.X < scales.Y ? 0 : 1;
    }
}
