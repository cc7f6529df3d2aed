namespace Tarnel.Engine.Ui;

/// <summary>A switch. In a group, switching it on switches the others off.</summary>
public class Toggle : Control, IPointerClick
{
    private bool _isOn;
    private SceneObject? _mark;
    private ToggleGroup? _group;

    [Field]
    public bool IsOn
    {
        get => _isOn;
        set => Switch(value, silent: false);
    }

    /// <summary>Shown while it is on.</summary>
    [Field]
    public SceneObject? Mark
    {
        get => _mark;
        set
        {
            _mark = value;
            ShowMark();
        }
    }

    [Field]
    public ToggleGroup? Group
    {
        get => _group;
        set
        {
            _group?.Remove(this);
            _group = value;
            _group?.Add(this);
        }
    }

    public event Action<bool>? Changed;

    /// <summary>Switches it without telling anyone.</summary>
    public void SetSilently(bool isOn) => Switch(isOn, silent: true);

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (CanOperate) IsOn = !IsOn;
    }

    protected override void OnDestroy() => _group?.Remove(this);

    private void Switch(bool isOn, bool silent)
    {
        if (isOn == _isOn || (!isOn && _group?.Keeps(this) == true)) return;
        _isOn = isOn;
        ShowMark();
        if (isOn) _group?.SwitchOthersOff(this, silent);
        if (!silent) Changed?.Invoke(isOn);
    }

    private void ShowMark()
    {
        if (_mark.Exists()) _mark.ActiveSelf = _isOn;
    }
}
