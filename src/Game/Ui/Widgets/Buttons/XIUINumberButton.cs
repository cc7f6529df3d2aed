namespace VkoUI;

/// <summary>What the parts for amount and counter buttons share.</summary>
public abstract partial class XIUINumberButton : XIUICustomBase
{
    [Part] public readonly XIUIButtonExtends button;

    public bool isLock { get => button.isLock; set => button.isLock = value; }
    public UIButton uiButton => button.uiButton!;

    [Spare] public void SetEnabled(bool isEnabled) => button.SetEnabled(isEnabled);
    [Spare] public void SetSelected(bool isSelected) => uiButton.IsSelected = isSelected;
    [Spare] public void ToggleSelected() => button.ToggleSelected();
    public void SetLabel(string? text) => button.SetLabel(text);
    [Spare] public void SetTerm(string term) => button.SetTerm(term);
}
