namespace VkoUI;

/// <summary>Fades everything on its object and below it.</summary>
public class ImageFader : FaderBase
{
    private CanvasGroup Group => field ??= Object.GetOrAdd<CanvasGroup>();

    public override float GetCurrentValue() => Group.Alpha;
    public override void SetCurrentValue(float value) => Group.Alpha = Math.Clamp(value, 0, 1);

    protected override void OnCreate() => Initialize();
}
