namespace VkoUI;

/// <summary>The filter modal of a list: boxes to tick, one by one or all at once.</summary>
public abstract partial class UIFilterModal : UIModalBase
{
    [Part] public readonly XIUIButtonExtends allSelectButton, resetButton, cancelButton, applyButton;
    [Part] public readonly XIUIFilterRarityListExtends rarities;

    public void AllSelect() => SetCheck(true);
    public void Reset() => SetCheck(false);

    public virtual void SetCheck(bool isChecked) => rarities.SetCheck(isChecked);
}
