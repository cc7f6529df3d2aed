using AttributeType = VkoUI.UIConstant.AttributeType;

namespace VkoUI;

/// <summary>The check boxes of elements that are written below it, as one group.</summary>
public sealed class UIAttributeTypeMultiCheckBox : Component
{
    /// <summary>Without it, ticking a box unticks the others.</summary>
    [Field] private readonly bool _isMultipleSelection = true;

    private UIAttributeTypeCheckBox[]? _boxes;

    public Action<AttributeType, bool>? onCheckChanged { get; set; }
    public int checkedCount => Boxes.Count(box => box.isChecked);

    private UIAttributeTypeCheckBox[] Boxes => _boxes ??= Listen();

    public void Initialize() => _boxes ??= Listen();

    public UIAttributeTypeCheckBox? GetAttributeCheckBox(AttributeType type) =>
        Boxes.FirstOrDefault(box => box.attributeType == type);

    public List<AttributeType> GetCheckedAttributeTypes(bool isChecked = true) =>
        [.. Boxes.Where(box => box.isChecked == isChecked).Select(box => box.attributeType)];

    public void SetCheck(AttributeType type, bool isChecked) => GetAttributeCheckBox(type)?.SetCheck(isChecked);

    public void SetCheck(IEnumerable<CheckEntity>? entities)
    {
        foreach (var entity in entities ?? []) SetCheck(entity.type, entity.isChecked);
    }

    [Spare] public void SetCheckBoxEntity(AttributeType type, XIUICheckBox.Entity entity) =>
        GetAttributeCheckBox(type)?.SetCheckBoxEntity(entity);

    [Spare] public void ClearCheckAll() => UncheckAllBut(null);

    protected override void OnStart() => Initialize();

    private UIAttributeTypeCheckBox[] Listen()
    {
        UIAttributeTypeCheckBox[] boxes = [.. Object.GetBelow<UIAttributeTypeCheckBox>()];
        foreach (var box in boxes)
        {
            box.Initialize();
            box.onCheckChanged = Report;
        }
        return boxes;
    }

    private void Report(UIAttributeTypeCheckBox box, bool isChecked)
    {
        if (isChecked && !_isMultipleSelection) UncheckAllBut(box);
        onCheckChanged?.Invoke(box.attributeType, isChecked);
    }

    private void UncheckAllBut(UIAttributeTypeCheckBox? kept)
    {
        foreach (var box in Boxes.Where(box => box != kept)) box.SetCheck(false);
    }

    public sealed class CheckEntity : TableDataBase<AttributeType>
    {
        public bool isChecked;
    }
}
