/*
 * Adds two lists of boxes, attributes and weapons, to the common filter modal, so that one
 * SetCheck ticks or clears them along with whatever the base covers. SetEnableAttributeChange
 * reaches the attribute boxes alone.
 */
namespace VkoUI;

public sealed partial class UICharacterFilterModal : UIFilterModal
{
    [Part] public readonly XIUIFilterAttributeTypeListExtends attributes;
    [Part] public readonly XIUIFilterWeaponTypeListExtends weapons;

    public override void SetCheck(bool isChecked)
    {
        base.SetCheck(isChecked);
        attributes.SetCheck(isChecked);
        weapons.SetCheck(isChecked);
    }

    public void SetEnableAttributeChange(bool isEnabled)
    {
        foreach (var box in attributes.list) box.SetEnabled(isEnabled);
    }
}
