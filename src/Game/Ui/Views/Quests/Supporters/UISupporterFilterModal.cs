namespace VkoUI;

public sealed partial class UISupporterFilterModal : UIClassBase
{
    [Part] public readonly XIUIModalWindow modal;
    [Part] public readonly XIUIButtonExtends allSelectButton, resetButton, cancelButton, applyButton;
    [Part] public readonly XIUIFilterRarityListExtends rarities;
    [Part] public readonly XIUIFilterWeaponTypeListExtends weapons;

    public void AllSelect() => SetCheck(true);
    public void Reset() => SetCheck(false);

    public void SetCheck(bool isChecked)
    {
        rarities.SetCheck(isChecked);
        weapons.SetCheck(isChecked);
    }
}
