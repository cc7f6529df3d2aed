/*
 * Lets the player check elements and confirm or cancel. The record fills the check boxes, and from
 * then on count and checked types are read from the boxes, not from the record.
 */
namespace VkoUI;

/// <summary>Asks which element a suggested party is to favour.</summary>
public sealed partial class UIAutoFormationSettingModal : UIModalBase
{
    [Part] public readonly XIUIButtonExtends okButton, cancelButton;
    [Field] public readonly UIAttributeTypeMultiCheckBox attributeMultiCheckBox;

    public Action<UIConstant.AttributeType, bool>? onAttributeCheckChanged { get; set; }
    public int attributeCheckedCount => attributeMultiCheckBox.checkedCount;

    public override void OnSet() => attributeMultiCheckBox.SetCheck(entity.attributeCheckEntities);

    public List<UIConstant.AttributeType> GetCheckedAttributeTypes(bool isChecked) =>
        attributeMultiCheckBox.GetCheckedAttributeTypes(isChecked);

    /// <summary>
    /// Looks up onAttributeCheckChanged at each change, so the handler can be set or replaced after
    /// the first record; with none set, a change is passed to nobody.
    /// </summary>
    protected override void OnFirstSet() =>
        attributeMultiCheckBox.onCheckChanged = (type, isChecked) => onAttributeCheckChanged?.Invoke(type, isChecked);

    public partial class Entity
    {
        public List<UIAttributeTypeMultiCheckBox.CheckEntity> attributeCheckEntities = [];
    }
}
