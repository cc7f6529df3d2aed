/*
 * Registers for the tap gesture through its base and hands over its long-press time in Configure.
 */
namespace VkoUI;

/// <summary>Reports presses, taps and long presses.</summary>
public sealed class UITapRecognizer() : UIRecognizerBase(UIGestureRecognizer.Gesture.Tap)
{
    [Field] public float longPressSec { get; set; } = UIConstant.LONG_PRESS_TIME;

    protected override void Configure(UIGestureData data) => data.longpressSec = longPressSec;
}
