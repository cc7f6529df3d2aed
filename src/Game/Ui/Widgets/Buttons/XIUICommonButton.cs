namespace VkoUI;

/// <summary>A button whose words come with its record.</summary>
public partial class XIUICommonButton : XIUICustomBase
{
    [Part<XIUIButton.Entity>] public readonly XIUIButtonExtends origin;

    [Spare] public void SetEnabled(bool isEnabled) => origin.SetEnabled(isEnabled);
    [Spare] public void SetSelected(bool isSelected) => origin.button.IsSelected = isSelected;

    public override void OnSet()
    {
        origin.SetLabel(entity.label);
        origin.OnClick = Click;
    }

    private void Click()
    {
        var clicked = entity;
        clicked.origin.onClick?.Invoke();
        clicked.onClick?.Invoke();
    }

    public partial class Entity
    {
        public Action? onClick;
        public string? label;
    }
}
