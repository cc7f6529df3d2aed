namespace VkoUI;

/// <summary>
/// The cover over all screens. FadeOut makes the screen go, FadeIn brings the next. Every fade calls back exactly once,
/// also where another takes its place.
/// </summary>
public sealed partial class UIFade : UIClassBase
{
    public enum State { None, TransitionInStart, TransitionOutStart, TransitionIn, TransitionOut }

    private const float CallbackDelay = 0.0001f;

    [Field] private readonly TextLabel? _log;
    [Field] private readonly SceneObject _connecting;
    [Field] private readonly UITransitionAnimationController _transition;
    [Field] private readonly Image _rootImage;

    private Tween _fade;
    private Color? _ownColor;

    /// <summary>The callback of what plays now.</summary>
    private Action? _owed;

    public bool lockTouch { get; private set; }
    public float MaxAlpha { get; set; } = 1;

    public State currentState
    {
        get;
        private set
        {
            if (field != value) DefaultLogger.Log($"[{nameof(UIFade)}] {field} -> {value}");
            field = value;
        }
    }

    public bool IsTransitionIn => currentState is State.TransitionInStart or State.TransitionIn;
    [Spare] public bool IsTransitionOut => currentState is State.TransitionOutStart or State.TransitionOut;

    /// <summary>Whether it covers fully, with black or with the transition.</summary>
    public bool IsFadeInBlack => Math.Abs(canvasGroup.Alpha - MaxAlpha) < 0.00001f;

    /// <summary>Covers the screen with the transition, which takes as long as its clip.</summary>
    public void FadeOut(
        float duration = UIConstant.FADE_DURATION, Action? callback = null, float delay = 0, float to = 1)
    {
        HideGradient();
        if (IsTransitionIn) callback?.Invoke();
        else
        {
            currentState = State.TransitionInStart;
            TransitionIn(callback);
        }
    }

    /// <summary>Uncovers the screen.</summary>
    public void FadeIn(
        float duration = UIConstant.FADE_DURATION, Action? callback = null, float delay = 0, float to = 0)
    {
        HideGradient();
        if (IsFadeInBlack || _fade.IsRunning) FadeOutToBlack(duration, callback);
        else if (currentState is State.None or State.TransitionIn)
        {
            currentState = State.TransitionOutStart;
            TransitionOut(callback);
        }
        else
        {
            if (currentState == State.TransitionOut) SafeUnlock();
            callback?.Invoke();
        }
    }

    public void TransitionIn(Action? callback = null)
    {
        Begin(callback);

        // Black stays under it: the screen must not show between two covers.
        _rootImage.SetAlpha(_rootImage.RendererAlpha * canvasGroup.Alpha);
        canvasGroup.Alpha = 1;
        Block(true);
        _transition.onFinishedInAnimation = () => Finish(OnFinishedInAnimation);
        _transition.SetVisible(true);
        _transition.Play("In");
    }

    public void TransitionOut(Action? callback = null)
    {
        Begin(callback);
        _rootImage.SetAlpha(0);
        _transition.onFinishedOutAnimation = () => Finish(OnFinishedOutAnimation);
        _transition.Play("Out");
    }

    public void OnFinishedInAnimation() => currentState = State.TransitionIn;

    /// <summary>Drops the cover at once.</summary>
    public void OnFinishedOutAnimation()
    {
        Begin(null);
        _rootImage.SetAlpha(1);
        canvasGroup.Alpha = 0;
        SafeUnlock();
        _transition.SetVisible(false);
        currentState = State.TransitionOut;
    }

    /// <summary>Fades to black.</summary>
    public void FadeInToBlack(float duration, Action? callback = null, float delay = 0, bool useFrame = false)
    {
        if (currentState == State.TransitionOutStart) OnFinishedOutAnimation();
        else if (currentState == State.TransitionInStart) ReplaceTransitionByBlack();
        Begin(callback);
        Block(true);
        FadeTo(MaxAlpha, Length(duration, useFrame)).After(delay).Then(() => Begin(null));
    }

    /// <summary>Fades from black.</summary>
    public void FadeOutToBlack(float duration, Action? callback = null, bool useFrame = false)
    {
        if (IsTransitionIn || currentState == State.TransitionOutStart) ReplaceTransitionByBlack();
        Begin(callback);
        FadeTo(0, Length(duration, useFrame)).Then(() =>
        {
            SafeUnlock();
            Begin(null);
        });
    }

    public void ForceEndFadeInToBlack() => ForceEnd(nameof(ForceEndFadeInToBlack), MaxAlpha);
    public void ForceEndFadeOutToBlack() => ForceEnd(nameof(ForceEndFadeOutToBlack), 0);

    /// <summary>Keeps touches away also while it is clear. A cover does so anyway.</summary>
    public void LockTouch(bool enable)
    {
        lockTouch = enable;
        if (enable || (canvasGroup.Alpha == 0 && !_fade.IsRunning)) Block(enable);
    }

    /// <summary>The sign that the server is waited for. It keeps touches away by itself.</summary>
    public void SetConnectingVisible(bool flag) => _connecting.ActiveSelf = flag;

    public override void In()
    {
        HideGradient();
        Begin(null);
        Block(true);
        FadeTo(MaxAlpha, 1);
    }

    public override void Out()
    {
        HideGradient();
        Begin(null);
        FadeTo(0, 1);
    }

    /// <summary>What it fades to; without a colour, the night of its document again.</summary>
    public void SetColor(Color? color)
    {
        _ownColor ??= _rootImage.Color;
        _rootImage.Color = color ?? _ownColor.Value;
    }

    public void MoveFront() => Object.SiblingIndex = int.MaxValue;
    public void ShowLog(object text) => _log?.Text = $"{text}";
    [Spare] public void ClearLog() => ShowLog("");

    protected override void OnDestroy()
    {
        if (!World.IsClosing) Begin(null);
        base.OnDestroy();
    }

    /// <summary>Ends what plays. Its callback comes a moment later, never from within the fade that follows.</summary>
    private void Begin(Action? callback)
    {
        _fade.End();
        _transition.onFinishedInAnimation = _transition.onFinishedOutAnimation = null;
        if (_owed is { } owed) World.Tweens.Call(World, CallbackDelay, owed);
        _owed = callback;
    }

    private void Finish(Action settle)
    {
        var owed = _owed;
        _owed = null;
        settle();
        owed?.Invoke();
    }

    private void ReplaceTransitionByBlack()
    {
        var alpha = IsTransitionIn ? MaxAlpha : canvasGroup.Alpha;
        OnFinishedOutAnimation();
        canvasGroup.Alpha = alpha;
        Block(true);
    }

    private Tween FadeTo(float target, float seconds) =>
        _fade = World.Tweens.Run(canvasGroup, canvasGroup.Alpha, target, seconds, static (g, alpha) => g.Alpha = alpha);

    /// <summary>Counted in frames, a fade is half as long at thirty frames a second.</summary>
    private float Length(float duration, bool useFrame) =>
        useFrame && World.Screen.RateLimit is > 0 and < 60 ? duration * World.Screen.RateLimit / 60 : duration;

    private void ForceEnd(string what, float alpha)
    {
        DefaultLogger.Log($"[{nameof(UIFade)}] {what}");
        _fade.End(TweenEnd.Complete);
        canvasGroup.Alpha = alpha;
        if (alpha == 0) SafeUnlock();
    }

    private void SafeUnlock() => Block(lockTouch);

    private void Block(bool blocks)
    {
        if (canvasGroup.BlocksTouches == blocks) return;
        canvasGroup.BlocksTouches = blocks;
        UILogger.Log($"[{nameof(UIFade)}] canvasGroup.blocksRaycasts : {blocks}");
    }
}
