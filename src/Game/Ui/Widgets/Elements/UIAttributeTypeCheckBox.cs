namespace VkoUI;

/// <summary>Lets the check box on its object stand for an element, or with NONE for all of them.</summary>
public sealed class UIAttributeTypeCheckBox : Component, INeedsParts
{
    [Field] private readonly XIUIImageChanger _icon = null!;
    [Field] private readonly TextLabel _label = null!;

    [Field] public UIConstant.AttributeType attributeType { get; private set; }

    public Action<UIAttributeTypeCheckBox, bool>? onCheckChanged { get; set; }
    public bool isChecked => checkBox.isChecked;

    private XIUICheckBox checkBox => Get<XIUICheckBox>()!;

    public void Initialize()
    {
        if (checkBox.HasEntity) return;
        SetAttributeType(attributeType);
        checkBox.Set(new XIUICheckBox.Entity
        {
            isChecked = isChecked,
            onValueChanged = value => onCheckChanged?.Invoke(this, value),
        });
    }

    public void SetAttributeType(UIConstant.AttributeType type)
    {
        attributeType = type;
        _icon.Set((int)type);
        if (type < UIConstant.AttributeType.ALL) _label.SetTerm($"Element.{type}");
    }

    public void SetCheck(bool value)
    {
        Initialize();
        checkBox.entity.isChecked = value;
        checkBox.Set(checkBox.entity);
    }

    /// <summary>Takes only the actions of the record's button.</summary>
    public void SetCheckBoxEntity(XIUICheckBox.Entity entity)
    {
        Initialize();
        checkBox.entity.origin = entity.origin;
        SetCheck(isChecked);
    }

    protected override void OnStart() => Initialize();
}
