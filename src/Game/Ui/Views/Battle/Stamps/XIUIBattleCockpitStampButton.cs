/*
 * Keeps in its entity whether the button is selected and shows that on the button. A click flips
 * the state through SetSelect and then tells the callback, which thus finds the new value.
 */
namespace VkoUI;

/// <summary>Opens and closes the window of stamps.</summary>
public sealed partial class XIUIBattleCockpitStampButton : BattleWidget
{
    [Field] private readonly XIUIButtonExtends _button;
    private Action? _onClickCallback;

    public override void OnSet()
    {
        _button.isLock = !entity.isEnabled;
        _button.SetSelected(entity.isEnabled && entity.isSelected);
    }

    public void SetOnClickCallback(Action? callback) => _onClickCallback = callback;

    [Spare] public void SetEnabled(bool isEnabled)
    {
        entity.isEnabled = isEnabled;
        OnSet();
    }

    public void SetSelect(bool isSelected)
    {
        // A disabled button keeps its earlier selection, which OnSet hides until it is enabled
        // again.
        if (!entity.isEnabled) return;
        entity.isSelected = isSelected;
        OnSet();
    }

    protected override void OnFirstSet() => _button.OnClick = () =>
    {
        SetSelect(!entity.isSelected);
        _onClickCallback?.Invoke();
    };

    public partial class Entity
    {
        public bool isEnabled = true, isSelected;
    }
}
