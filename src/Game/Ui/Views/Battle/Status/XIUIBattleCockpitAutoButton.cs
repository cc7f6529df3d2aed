namespace VkoUI;

/// <summary>Shows how much the game plays by itself. While it is locked, a new mode waits.</summary>
public sealed partial class XIUIBattleCockpitAutoButton : XIUICustomBase
{
    private const int LockedFrame = 3;

    [Field] private readonly XIUIFrame _label;
    [Field] private readonly XIUIImageChanger _buttonBg;
    [Field] private readonly XIUIButton _button;

    public enum Mode { MANUAL, SEMI_AUTO, AUTO }

    public bool isLock { get => _button.isLock; set => SetLock(value); }

    public override void OnSet() => ChangeMode(entity.mode);

    public void ChangeMode(Mode mode)
    {
        if (isLock) return;
        _label.Set(mode);
        _buttonBg.Set(mode);
    }

    public void SetLock(bool isLocked)
    {
        _button.isLock = isLocked;
        _label.Object.GetOrAdd<CanvasGroup>().Alpha = isLocked ? 0.4f : 1;
        if (isLocked) _buttonBg.Set(LockedFrame);
        else OnSet();
    }

    /// <summary>
    /// A click on the locked button calls <see cref="Entity.onClick"/> too, so that the player hears why it is locked.
    /// </summary>
    protected override void OnFirstSet() =>
        _button.button.onRefusedClick = _button.OnClick = () => entity.onClick?.Invoke();

    public partial class Entity
    {
        public Mode mode;
        public Action? onClick;
    }
}
