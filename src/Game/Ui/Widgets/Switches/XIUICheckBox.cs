/*
 * Fills the check box from its record and passes changes of the box on to the record's
 * onValueChanged.
 */
namespace VkoUI;

/// <summary>Binds a record to the check box on its object.</summary>
public partial class XIUICheckBox : XIUICustomBase
{
    [Part<XIUIButton.Entity>] public readonly XIUIButton origin;

    public UIControlsCheckBox controlsCheckBox => Get<UIControlsCheckBox>()!;
    public bool isChecked { get => controlsCheckBox.isChecked; set => SetChecked(value); }
    public bool isEnabled { get => controlsCheckBox.isEnabled; set => controlsCheckBox.SetEnabled(value); }

    public void SetChecked(bool value) => controlsCheckBox.SetChecked(value);

    public override void OnSet()
    {
        // Where the box is running and enabled, a differing value plays the clip and calls
        // onValueChanged, just as a tap does.
        SetChecked(entity.isChecked);

        // A box that is hidden or disabled shows its record all the same.
        if (!IsRunning || !isEnabled) controlsCheckBox.isChecked = entity.isChecked;
        // An empty label keeps the caption that is there.
        if (!string.IsNullOrEmpty(entity.label)) controlsCheckBox.SetLabel(entity.label);
    }

    protected override void OnFirstSet()
    {
        // Written directly and before the callback is set, so the first state neither plays a clip
        // nor reports.
        controlsCheckBox.isChecked = entity.isChecked;
        controlsCheckBox.SetOnValueChanged(() => entity.onValueChanged?.Invoke(isChecked));
        controlsCheckBox.SetEvent();
    }

    public partial class Entity
    {
        public Action<bool>? onValueChanged;
        public bool isChecked;
        public string? label;
    }
}
