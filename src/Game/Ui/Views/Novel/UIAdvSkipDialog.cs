namespace VkoUI;

/// <summary>Asks whether a scene is to be skipped, and offers to read it through first.</summary>
public sealed partial class UIAdvSkipDialog : UIModalBase
{
    [Part] public readonly XIUIButtonExtends logButton, cancelButton, skipButton;
}
