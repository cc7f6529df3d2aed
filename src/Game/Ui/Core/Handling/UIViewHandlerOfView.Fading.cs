namespace VkoUI;

// Every fade calls back: when it has ended, when another one takes its place, and when the view goes.
public sealed partial class UIViewHandler<T>
{
    private Tween _fade;
    private Tween _storyFade;
    private float? _savedAlpha;

    /// <summary>Makes the view opaque and lets it take touches. It doesn't play the view in.</summary>
    public void FadeIn(float duration, Action? callback = null, float delay = 0)
    {
        if (!BeginFade(State.Show, callback)) return;
        view.Reveal();
        Fade("FadeIn", 1, duration, delay, () =>
        {
            if (HasView) view.SetTouchEnable(true);
            callback?.Invoke();
        });
    }

    /// <summary>Plays the view out, takes its touches away and makes it clear.</summary>
    public void FadeOut(float duration, Action? callback = null, float delay = 0)
    {
        if (!BeginFade(State.Hide, callback)) return;
        var leaving = view;
        leaving.Out();
        leaving.SetTouchEnable(false);
        Fade("FadeOut", 0, duration, delay, callback);
    }

    /// <summary>Changes nothing but the opacity.</summary>
    public void FadeInForAdv(float duration, Action? callback = null) => FadeForAdv(1, duration, callback);

    public void FadeOutForAdv(float duration, Action? callback = null) => FadeForAdv(0, duration, callback);

    /// <summary>Hides it for a moment, and brings it back as opaque as it was or was meanwhile set to be.</summary>
    public void ShortVisible(bool visible)
    {
        if (!HasView || visible == (_savedAlpha is null)) return;
        var group = view.canvasGroup;
        (group.Alpha, _savedAlpha) = visible ? (_savedAlpha!.Value, (float?)null) : (0, group.Alpha);
    }

    public void SetAlpha(float target)
    {
        if (_savedAlpha is not null) _savedAlpha = target;
        else if (HasView) view.canvasGroup.Alpha = target;
    }

    /// <summary>Answers whether there is something to fade; where not, it has called back.</summary>
    private bool BeginFade(State direction, Action? callback)
    {
        var isUnderWay = _fade.IsRunning && currentState == direction;
        if (!isUnderWay) _fade.End(TweenEnd.Complete);
        if (isUnderWay || !HasView)
        {
            callback?.Invoke();
            return false;
        }
        currentState = direction;
        return true;
    }

    private void Fade(string direction, float target, float duration, float delay, Action? completed)
    {
        if (HasView && (duration > 0 || delay > 0) && view.canvasGroup.Alpha != target)
        {
            LogFade("START");
            _fade = TweenAlpha(target, duration, () =>
            {
                LogFade("END");
                Complete();
            }).After(delay);
            return;
        }
        if (HasView) view.canvasGroup.Alpha = target;
        Complete();

        void LogFade(string step)
        {
            if (HasView) UILogger.Log($"[{direction}] {Name} {view.canvasGroup.Alpha:F} {step}");
        }

        void Complete()
        {
            completed?.Invoke();
            UILogger.Log($"{Name} {direction} 完了");
        }
    }

    private void FadeForAdv(float target, float duration, Action? callback)
    {
        _storyFade.End(TweenEnd.Complete);
        if (HasView) _storyFade = TweenAlpha(target, duration, callback);
        else callback?.Invoke();
    }

    // The tween is the handler's, so that it also ends for a view that is hidden or destroyed meanwhile.
    private Tween TweenAlpha(float target, float duration, Action? completed)
    {
        var group = view.canvasGroup;
        var tween = view.World.Tweens.Run(this, group.Alpha, target, duration, (_, alpha) => group.Alpha = alpha);
        return completed is null ? tween : tween.Then(completed);
    }

    private void EndFade()
    {
        _fade.End(TweenEnd.Complete);
        _storyFade.End(TweenEnd.Complete);
    }
}
