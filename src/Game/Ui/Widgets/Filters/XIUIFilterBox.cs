namespace VkoUI;

public class UIFilterEntity<T> where T : struct, Enum
{
    public Action<T, bool>? onValueChanged;
    public bool isChecked;
}

/// <summary>Lets the check box on its object stand for one value of a filter's group.</summary>
public abstract class XIUIFilterBox<T>(T usualType) : XIUICustomBase where T : struct, Enum
{
    [Field] private T _type = usualType;

    public T filterType => _type;
    public bool isChecked { get => checkBox.isChecked; set => checkBox.SetChecked(value); }

    protected UIControlsCheckBox checkBox => Get<UIControlsCheckBox>()!;

    private UIFilterEntity<T>? Filter => Record as UIFilterEntity<T>;

    public override void OnSet()
    {
        if (Filter is not { isChecked: var wanted }) return;
        isChecked = wanted;
        // A box that is hidden shows its record all the same.
        if (!IsRunning) checkBox.isChecked = wanted;
    }

    protected override void OnFirstSet()
    {
        checkBox.SetEvent();
        checkBox.SetOnValueChanged(() => Filter?.onValueChanged?.Invoke(_type, isChecked));
    }
}
