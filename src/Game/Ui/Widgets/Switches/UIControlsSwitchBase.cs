namespace VkoUI;

/// <summary>What check boxes and switches share.</summary>
public abstract class UIControlsSwitchBase : Component
{
    public bool isOn { get; protected set; }
    public bool isEnabled { get; protected set; } = true;

    /// <summary>Begins to listen to taps.</summary>
    public virtual void SetEvent() { }

    public virtual void OnToggle() { }
    public virtual void SetEnabled(bool isEnabled) { }
    [Spare] public virtual void SetOn(bool isSelected) { }
    public virtual void AddCallback(Action callback) { }
    public virtual void SetOnValueChanged(Action? callback) { }
}
