namespace VkoUI;

/// <summary>One tab, on the object of its button. Only its first record locks it or marks it for a tutorial.</summary>
public sealed partial class XIUITabButton : XIUICustomBase
{
    [Part] public readonly XIUIBadge? badge;
    [Field] private readonly SceneObject? _tutorialContainer;

    /// <summary>Runs before the action of the record.</summary>
    public Action? onFastClickCallback { get; set; }

    public UIButton uiButton => field ??= Object.GetOrAdd<UIButton>();
    public UILabelButton? labelButton => uiButton as UILabelButton;

    public bool isLock
    {
        get;
        set => uiButton.IsEnabled = !(field = value);
    }

    public void SetEnabled(bool isEnabled) => isLock = !isEnabled;
    public void SetSelected(bool isSelected) => uiButton.IsSelected = isSelected;
    [Spare] public void SetTerm(string term) => labelButton?.SetTerm(term);

    protected override void OnFirstSet()
    {
        if (_tutorialContainer is not null)
        {
            _tutorialContainer.ActiveSelf = entity.isTutorial;
            isLock = entity.isLock;
        }
        uiButton.onClick += () =>
        {
            onFastClickCallback?.Invoke();
            entity.onClick?.Invoke();
        };
    }

    public partial class Entity
    {
        public Action? onClick;
        public bool isLock;
        public bool isTutorial;
    }
}
