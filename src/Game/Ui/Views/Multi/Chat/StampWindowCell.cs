namespace VkoUI;

/// <summary>A window of things to say, which one choice closes.</summary>
public interface IStampWindow
{
    void SetTouchEnable(bool isEnabled);
    void Out();
}

/// <summary>A choice of such a window. It plays its clip "Select" before it is carried out.</summary>
public abstract class StampWindowCell : XIUICustomBase
{
    [Field] private readonly XIUIButton _button = null!;

    protected abstract Action? Choice { get; }

    private IStampWindow? Window => Object.GetAbove<IStampWindow>();

    [ClipEnd("Select")]
    public void OnCompletedSelectAnimation()
    {
        Window?.Out();
        Choice?.Invoke();
    }

    protected override void OnFirstSet() => _button.OnClick = () =>
    {
        Window?.SetTouchEnable(false);
        this.PlayClip("Select");
    };
}
