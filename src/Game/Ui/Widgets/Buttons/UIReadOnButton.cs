namespace VkoUI;

/// <summary>Lies over what is read or watched, and takes the taps that lead on. None of them is dropped.</summary>
public sealed class UIReadOnButton : UIButton, IReadOn
{
    public UIReadOnButton() => useThrottle = false;
}
