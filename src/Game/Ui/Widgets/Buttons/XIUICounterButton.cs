namespace VkoUI;

/// <summary>A button with words and a count, such as the page of so many.</summary>
public partial class XIUICounterButton : XIUINumberButton
{
    [Part<int[]>] public readonly XIUITextExtends counter;

    [Spare] public UICounterButton counterButton => (UICounterButton)uiButton;
}
