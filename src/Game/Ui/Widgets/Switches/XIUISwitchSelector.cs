namespace VkoUI;

/// <summary>A switch that shows the state of its record and reports what the player makes of it.</summary>
public sealed partial class XIUISwitchSelector : XIUICustomBase
{
    [Field] public readonly UIControlsSwitchSelector switchSelector;

    public void SetEnabled(bool isEnabled) => switchSelector.SetEnabled(isEnabled);

    public override void OnSet() => switchSelector.SetSelected(entity.isOn);

    protected override void OnFirstSet() =>
        switchSelector.onSwitch = () => entity.onValueChanged?.Invoke(switchSelector.isOn);

    public partial class Entity
    {
        public Action<bool>? onValueChanged;
        public bool isOn;
    }
}
