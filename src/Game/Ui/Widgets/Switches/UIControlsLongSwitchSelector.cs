namespace VkoUI;

/// <summary>A wide switch with a caption for each state. It reports every change at once, even by code.</summary>
public sealed class UIControlsLongSwitchSelector : UIControlsSwitchSelector
{
    [Field] private SceneObject? _autoLabel = null;
    [Field] private SceneObject? _freeLabel = null;

    public override void SetSelected(bool isSelected)
    {
        base.SetSelected(isSelected);
        onSwitch?.Invoke();
    }

    protected override void Show(bool state, string clip)
    {
        base.Show(state, clip);
        _autoLabel?.ActiveSelf = !state;
        _freeLabel?.ActiveSelf = state;
    }

    protected override void OnSlid() => onSwitch?.Invoke();

    protected override void Settle() => SetSelected(isOn);
}
