namespace VkoUI;

/// <summary>A window of things to say, which one choice closes.</summary>
public interface IStampWindow
{
    void SetTouchEnable(bool isEnabled);
    void Out();
}

/// <summary>A choice of such a window. It plays a clip before it is carried out.</summary>
public abstract class StampWindowCell : XIUICustomBase
{
    [Field] private readonly XIUIButton _button = null!;

    protected abstract Action? Choice { get; }
    protected virtual string Clip => "SelectStamp";

    private IStampWindow? Window => Object.GetAbove<IStampWindow>();

    [ClipEnd("SelectStamp")] public void OnCompletedSelectStampAnimation() => CarryOut();
    [ClipEnd("SelectFixedPhrases")] public void OnCompletedSelectAnimation() => CarryOut();

    protected override void OnFirstSet() => _button.OnClick = () =>
    {
        Window?.SetTouchEnable(false);
        this.PlayClip(Clip);
    };

    private void CarryOut()
    {
        Window?.Out();
        Choice?.Invoke();
    }
}
