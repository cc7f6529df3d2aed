namespace VkoUI;

public sealed partial class UISupporterFilterModal : UIFilterModal
{
    [Part] public readonly XIUIFilterWeaponTypeListExtends weapons;

    public override void SetCheck(bool isChecked)
    {
        base.SetCheck(isChecked);
        weapons.SetCheck(isChecked);
    }
}
