namespace VkoUI;

/// <summary>The switch that keeps a character, a gem or a piece of equipment from being sold or used up.</summary>
public sealed class UIItemLock : Component, INeedsParts
{
    [Field] private readonly UIButton _lockButton = null!;
    [Field] private readonly Image _lockIcon = null!;
    [Field] private readonly Graphic _lockBg = null!;
    [Field] private readonly TextLabel _lockLabel = null!;

    /// <summary>Open, then locked.</summary>
    [Field] private readonly List<LockData> _lockData = [];

    private Action? _onLockStateChanged;
    private bool _isInitialized;

    /// <summary>Writing it tells nobody.</summary>
    public bool isLocked
    {
        get;
        set
        {
            var look = _lockData[(field = value) ? 1 : 0];
            (_lockIcon.Sprite, _lockBg.Color) = (look.icon, look.color);
            _lockLabel.SetTerm(look.label);
        }
    }

    public void Init()
    {
        if (_isInitialized) return;
        _isInitialized = true;
        _lockButton.onClick += () =>
        {
            isLocked = !isLocked;
            _onLockStateChanged?.Invoke();
        };
    }

    public void SetOnLockStateChanged(Action? action) => _onLockStateChanged = action;
    public void SetEnabled(bool isEnabled) => _lockButton.IsEnabled = isEnabled;

    public sealed record LockData(Sprite icon, Color color, string label);
}
