namespace VkoUI;

/// <summary>
/// Turns the events of the button on its object into the actions of a record, with long tap and repeat.
/// </summary>
public partial class XIUIButton : XIUIData, IPart<XIUIButton.ActionEntity?>, IHasButtons
{
    private const string DefaultLock = "isLockDefault";

    /// <summary>The reasons for which it is locked, and whether each lets it look disabled.</summary>
    private readonly Dictionary<string, bool> _lockFactors = [];

    /// <summary>Which of its actions came from records.</summary>
    private readonly ActionEntity _given = new();

    private Entity? _events;

    /// <summary>Raised after every click of every button part.</summary>
    public static event Action<XIUIButton>? OnClickCommon
    {
        add => World.Current.Only<Shared>().Clicked += value;
        remove => World.Current.Only<Shared>().Clicked -= value;
    }

    /// <summary>How long a press lasts before it is a long tap; 0 switches long tap and repeat off.</summary>
    [Field] public float longTapSec { get; set; } = UIConstant.LONG_PRESS_TIME;

    [Field] public float repeatIntervalSec { get; set; } = 0.08f;

    public Action? OnClick { get; set; }
    public Action? OnDown { get; set; }
    public Action? OnUp { get; set; }
    public Action? OnExit { get; set; }
    public Action? OnLongTap { get => Hold.OnRise; set => Hold.OnRise = value; }
    public Action? OnLongTapEnd { get => Hold.OnEnd; set => Hold.OnEnd = value; }
    public Action? OnRepeat { get => Hold.OnRepeat; set => Hold.OnRepeat = value; }

    /// <summary>The button on its object. Where the document gives none, one without a look is added.</summary>
    public VkoUIButton button => field ??= Object.GetOrAdd<VkoUIButton>();

    /// <summary>Whether it matters how long it is pressed.</summary>
    public bool HasLongTap => longTapSec > 0 && Hold.HasActions;

    /// <summary>Whether the present or last press became a long tap.</summary>
    public bool IsRiseLongTap => Hold.HasRisen;

    private LongTap Hold => field ??= new(this, () => isLock || StillTarget.Holds(Object));

    public virtual bool isLock
    {
        get => _lockFactors.Count > 0 && !button.IsTouchableLock;
        set
        {
            if (value) LockWithFactor(DefaultLock);
            else UnlockForce();
        }
    }

    /// <summary>Takes the actions that the record has; those that it lacks stay as they are.</summary>
    public void Set(ActionEntity? entity)
    {
        if (entity is null) return;
        _events = entity as Entity;
        if (_events is not null)
        {
            // A long tap swallows the click, so its events are looked at anew with each press.
            (OnLongTap, OnLongTapEnd) = (null, null);
            entity = _events.Relay;
        }
        OnClick = Take(entity.onClick, ref _given.onClick) ?? OnClick;
        OnDown = Take(entity.onDown, ref _given.onDown) ?? OnDown;
        OnUp = Take(entity.onUp, ref _given.onUp) ?? OnUp;
        OnExit = Take(entity.onExit, ref _given.onExit) ?? OnExit;
        TakeLongTap(entity);
    }

    /// <summary>
    /// Drops the actions that records gave it, as before a cell of a list shows another item. What was assigned stays.
    /// </summary>
    public void ForgetRecords()
    {
        _events = null;
        OnClick -= _given.onClick;
        OnDown -= _given.onDown;
        OnUp -= _given.onUp;
        OnExit -= _given.onExit;
        OnLongTap -= _given.onLongTap;
        OnLongTapEnd -= _given.onLongTapEnd;
        OnRepeat -= _given.onRepeat;
    }

    [Spare] public void ClearActions()
    {
        _events = null;
        OnClick = OnDown = OnUp = OnExit = OnLongTap = OnLongTapEnd = OnRepeat = null;
    }

    public virtual void LockWithFactor(string factor, bool useTransition = true)
    {
        _lockFactors[factor] = useTransition;
        ApplyLock(isEnabled: false);
        StopLongTap();
    }

    public virtual void UnlockWithFactor(string factor, bool useTransition = true)
    {
        _lockFactors.Remove(factor);
        ApplyLock(isEnabled: _lockFactors.Count == 0);
    }

    public virtual void UnlockForce()
    {
        _lockFactors.Clear();
        ApplyLock(isEnabled: true);
    }

    public void StopLongTap() => Hold.Stop();

    public List<XIUIButton> GetButtons() => [this];

    protected override void OnCreate()
    {
        button.Part = this;

        // Labels and ornaments take no touches: where nothing does, the whole rectangle is the button.
        if (!Object.GetBelow<Graphic>().Any(graphic => graphic.TakesTouches)) Object.Add<TouchArea>();
    }

    private void TakeLongTap(ActionEntity entity)
    {
        OnLongTap = Take(entity.onLongTap, ref _given.onLongTap) ?? OnLongTap;
        OnLongTapEnd = Take(entity.onLongTapEnd, ref _given.onLongTapEnd) ?? OnLongTapEnd;
        OnRepeat = Take(entity.onRepeat, ref _given.onRepeat) ?? OnRepeat;
    }

    private static Action? Take(Action? action, ref Action? given)
    {
        given = action ?? given;
        return action;
    }

    private void ApplyLock(bool isEnabled)
    {
        var showsLock = !_lockFactors.ContainsValue(false);

        // The look must not follow a lock that is meant to be unseen, and must follow all others.
        if (!showsLock) button.enableTransition = false;
        button.IsEnabled = isEnabled;
        if (showsLock && !button.enableTransition) button.enableTransition = true;
    }

    internal void Click()
    {
        StopLongTap();
        if (IsRiseLongTap) return;
        OnClick?.Invoke();
        World.Only<Shared>().Clicked?.Invoke(this);
    }

    internal void Down()
    {
        if (_events is not null) TakeLongTap(_events);
        Hold.Begin(longTapSec, repeatIntervalSec);
        OnDown?.Invoke();
    }

    internal void Up()
    {
        if (!Hold.End()) OnUp?.Invoke();
    }

    internal void Exit()
    {
        StopLongTap();
        OnExit?.Invoke();
    }

    private sealed class Shared
    {
        public Action<XIUIButton>? Clicked;
    }
}
