namespace VkoUI;

/// <summary>Moves one value to a target at an even speed.</summary>
public class FaderBase : Component, IUpdate
{
    private const float Epsilon = 1f / 256;

    private float _start;
    private float _final;
    private float _value;
    private float _duration;
    private float _elapsed;
    private bool _autoActive;
    private bool _isInitialized;

    [Field] public float timeScale { get; set; } = 1;

    /// <summary>Called once, when a fade has ended.</summary>
    public Action? finished { get; set; }

    public bool IsFading() => _duration > 0;

    public virtual float GetCurrentValue() => _value;
    public virtual void SetCurrentValue(float value) => _value = value;
    public virtual float GetTargetValue() => _final;

    /// <param name="autoActive">
    /// Whether its object is shown for the fade, and hidden once it has faded to nothing.
    /// </param>
    public virtual void StartFade(float start, float final, float duration, bool autoActive)
    {
        _isInitialized = true;
        (_start, _final, _duration, _autoActive, _elapsed) = (start, final, duration, autoActive, 0);
        if (duration > 0) Submit(start);
        else Finish();
    }

    public virtual void StartFade(float final, float duration, bool autoActive) =>
        StartFade(GetCurrentValue(), final, duration, autoActive);

    [Spare] public void ResetFade(bool autoActive) => StartFade(1, 0, autoActive);

    /// <summary>Unless it has faded already: 1 on a shown object, 0 on a hidden one.</summary>
    public void Initialize()
    {
        if (!_isInitialized) SetCurrentValue(Object.ActiveSelf ? 1 : 0);
        _isInitialized = true;
    }

    public void Update()
    {
        if (!IsFading()) return;
        _elapsed += Object.Clock.Delta * timeScale;
        if (_elapsed >= _duration) Finish();
        else Submit(float.Lerp(_start, _final, _elapsed / _duration));
    }

    private bool Hides(float value) => _autoActive && value < Epsilon && _final < Epsilon;

    private void Submit(float value)
    {
        SetCurrentValue(value);
        if (_autoActive) Object.ActiveSelf = !Hides(value);

        // A hidden object gets no further update.
        if (Hides(value) && IsFading()) Finish();
    }

    private void Finish()
    {
        _duration = 0;
        Submit(_final);
        var call = finished;
        finished = null;
        call?.Invoke();
    }
}
