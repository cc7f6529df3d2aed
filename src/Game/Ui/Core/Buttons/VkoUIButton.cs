using Tarnel.Engine.Clips;

namespace VkoUI;

/// <summary>The button beneath every button part: it takes the pointer's events and shows its state.</summary>
public class VkoUIButton : Component, IPointerClick, IPointerDown, IPointerUp, IPointerEnter, IPointerExit
{
    public enum Transition { None, ObjectSwap, SpriteSwap, SpriteAndLabelSwap, SpritesAndLabelsSwap }

    public enum ButtonState { Normal, Pressed, Disabled }

    private bool _isEnabled = true;
    private bool _isSelected;
    private bool _enableTransition = true;
    private bool _isOver;

    [Field] public Transition transition { get; set; } = Transition.ObjectSwap;

    // Children of these names are found by themselves. PressedAdd, Selected and Hover serve every transition.
    [Field(Owns = true)] public SceneObject? Normal { get; set; }
    [Field(Owns = true)] public SceneObject? Disabled { get; set; }
    [Field(Owns = true)] public SceneObject? Pressed { get; set; }
    [Field(Owns = true)] public SceneObject? PressedAdd { get; set; }
    [Field(Owns = true)] public SceneObject? Released { get; set; }
    [Field(Owns = true)] public SceneObject? Selected { get; set; }

    /// <summary>Shown while the pointer is over the enabled button.</summary>
    [Field(Owns = true)] public SceneObject? Hover { get; set; }

    [Field] public Image? targetImage { get; set; }
    [Field] public TextLabel? targetLabel { get; set; }
    [Field] public SpriteAndLabel SpriteNormal { get; set; } = new();
    [Field] public SpriteAndLabel SpritePressed { get; set; } = new();
    [Field] public SpriteAndLabel SpriteDisabled { get; set; } = new();
    [Field] public bool useNativeSize { get; set; }
    [Field] public ButtonSwap[] swaps { get; set; } = [];

    // The clips of its own object that play for the states.
    [Field] public string NormalState { get; set; } = "Normal";
    [Field] public string PressedState { get; set; } = "Pressed";
    [Field] public string DisabledState { get; set; } = "Disabled";

    /// <summary>While it holds, a disabled button still raises its events.</summary>
    [Field] public virtual bool IsTouchableLock { get; set; }

    [Field] public bool EnableMultiTap { get; set; }

    [Field]
    public virtual bool IsEnabled
    {
        get => _isEnabled;
        set
        {
            _isEnabled = value;
            UpdateButton();
        }
    }

    [Field]
    public virtual bool IsSelected
    {
        get => _isSelected;
        set
        {
            _isSelected = value;
            Selected?.ActiveSelf = value;
        }
    }

    /// <summary>Its look changes only while this holds.</summary>
    public bool enableTransition
    {
        get => _enableTransition;
        set
        {
            _enableTransition = value;
            UpdateButton();
        }
    }

    public Action? onClickEvent { get; set; }
    public Action? onDownEvent { get; set; }
    public Action? onUpEvent { get; set; }
    public Action? onExitEvent { get; set; }

    /// <summary>The last click.</summary>
    public PointerEvent pointerEventData { get; private set; }

    public ClipPlayer? animator => Get<ClipPlayer>();

    /// <summary>Whether it is shown as enabled.</summary>
    protected virtual bool LooksEnabled => _isEnabled;

    private bool Reacts => _isEnabled || IsTouchableLock;

    public virtual void OnPointerDown(PointerEvent e)
    {
        ChangeButtonView(isDown: true);
        if (Reacts) onDownEvent?.Invoke();
    }

    public virtual void OnPointerUp(PointerEvent e)
    {
        ChangeButtonView(isDown: false);
        if (Reacts) onUpEvent?.Invoke();
    }

    public virtual void OnPointerEnter(PointerEvent e) => ShowHover(true);

    public virtual void OnPointerExit(PointerEvent e)
    {
        ShowHover(false);
        ChangeButtonView(isDown: false);
        if (Reacts) onExitEvent?.Invoke();
    }

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (!Reacts) return;
        pointerEventData = e;
        onClickEvent?.Invoke();
        World.Only<Watchers>().Clicked?.Invoke(this);
    }

    /// <summary>Raised after every click of every button.</summary>
    public static event Action<VkoUIButton>? Clicked
    {
        add => World.Current.Only<Watchers>().Clicked += value;
        remove => World.Current.Only<Watchers>().Clicked -= value;
    }

    private sealed class Watchers
    {
        public Action<VkoUIButton>? Clicked;
    }

    /// <summary>Shows whether it is enabled. A hidden button does so when it is shown.</summary>
    public void UpdateButton()
    {
        if (!_enableTransition || Object is not { IsActive: true }) return;
        if (transition == Transition.ObjectSwap) ChangeFrame(LooksEnabled ? Normal : Disabled ?? Normal);
        PressedAdd?.ActiveSelf = false;
        ShowHover(_isOver);
        Show(LooksEnabled ? ButtonState.Normal : ButtonState.Disabled);
    }

    /// <summary>Shows it pressed or released.</summary>
    public void ChangeButtonView(bool isDown)
    {
        if (!_enableTransition) return;
        if (!LooksEnabled)
        {
            Play(DisabledState);
            return;
        }
        if (transition == Transition.ObjectSwap) ChangeFrame((isDown ? Pressed : Released) ?? Normal);
        PressedAdd?.ActiveSelf = isDown;
        Show(isDown ? ButtonState.Pressed : ButtonState.Normal);
    }

    /// <summary>Shows one of the objects that stand for its states and hides the others.</summary>
    public void ChangeFrame(SceneObject? visibleFrame)
    {
        if (!Object.IsActive) return;
        foreach (var frame in (ReadOnlySpan<SceneObject?>)[Normal, Disabled, Pressed, PressedAdd, Released])
        {
            frame?.ActiveSelf = frame == visibleFrame;
        }
    }

    protected override void OnEnable()
    {
        ShowHover(false);
        UpdateButton();
        Selected?.ActiveSelf = _isSelected;
    }

    protected void ShowHover(bool isOver)
    {
        _isOver = isOver;
        Hover?.ActiveSelf = isOver && LooksEnabled;
    }

    private void Show(ButtonState state)
    {
        var (look, clip) = state switch
        {
            ButtonState.Pressed => (SpritePressed, PressedState),
            ButtonState.Disabled => (SpriteDisabled, DisabledState),
            _ => (SpriteNormal, NormalState),
        };
        if (transition is Transition.SpriteSwap or Transition.SpriteAndLabelSwap)
            look.ApplyTo(targetImage, useNativeSize);
        if (transition is Transition.SpriteAndLabelSwap) targetLabel?.Color = look.labelColor;
        if (transition is Transition.SpritesAndLabelsSwap)
        {
            foreach (var swap in swaps) swap.Show(state);
        }
        Play(clip);
    }

    protected void Play(string clip)
    {
        const float BlendSeconds = 0.06f;
        if (animator is not { } player || !Object.IsActive || player.Layer().Clip?.Name == clip) return;
        if (player.Has(clip)) player.Play(clip, BlendSeconds);
    }
}
