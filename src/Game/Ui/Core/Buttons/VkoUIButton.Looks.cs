namespace VkoUI;

// How it looks in each of its states.
public partial class VkoUIButton
{
    public enum Transition { None, ObjectSwap, SpriteSwap, SpriteAndLabelSwap, SpritesAndLabelsSwap }

    public enum ButtonState { Normal, Pressed, Disabled }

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

    public ClipPlayer? animator => Get<ClipPlayer>();

    /// <summary>Whether it is shown as enabled.</summary>
    protected virtual bool LooksEnabled => _isEnabled;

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

    protected override void OnDisable() => ShowHover(false);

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
