namespace Tarnel;

/// <summary>How somebody blinks, in seconds.</summary>
public sealed class AdvBlinkAnimationConfig
{
    [Field] public float minimumTime { get; set; } = 0.22f;
    [Field] public float maximumTime { get; set; } = 8;
    [Field] public float closingTime { get; set; } = 0.18f;
    [Field] public float openingTime { get; set; } = 0.04f;

    /// <summary>Below this height the closed eyes take the place of the open ones.</summary>
    [Field] public float hiddenScale { get; set; } = 0.36f;

    public float ComputeWaitingTime() => float.Lerp(minimumTime, maximumTime, World.Current.Chance.NextSingle());
}

/// <summary>On a pair of open eyes: now and then it squashes them and shows the closed ones for a moment.</summary>
public sealed class AdvBlinkAnimation : Component, IUpdate, ILateUpdate
{
    private AdvBlinkAnimationConfig _config = new();
    private SceneObject? _closeTarget;
    private bool _forceClose, _isClosing;
    private float _waitingTime, _closingTime;

    private ScaleFader Height => field ??= Object.Add<ScaleFader>(fader => fader.SetScalingEnabled(false, true, false));

    /// <param name="closeTarget">Without it they stay open.</param>
    public void Use(AdvBlinkAnimationConfig config, SceneObject? closeTarget, bool forceClose)
    {
        if (closeTarget != _closeTarget)
        {
            Open();
            HideClosed();
        }
        (_config, _closeTarget, _forceClose) = (config, closeTarget, forceClose);
        if (forceClose) Shut();
    }

    public void Update()
    {
        if (_closeTarget is null) return;
        var delta = Object.Clock.Delta;
        if (!_isClosing)
        {
            if ((_waitingTime -= delta) > 0 && !_forceClose) return;
            _isClosing = true;
            Height.StartFade(0, _config.openingTime, autoActive: false);
        }
        if (Height.GetCurrentValue() < _config.hiddenScale) Shut();
        if ((_closingTime += delta) > _config.closingTime && !_forceClose) Open();
    }

    /// <summary>One pair is always to be seen, also while they open.</summary>
    public void LateUpdate() => _closeTarget?.ActiveSelf = Height.GetCurrentValue() < _config.hiddenScale;

    protected override void OnEnable() => Open();

    protected override void OnDisable()
    {
        Open();
        HideClosed();
    }

    private void Shut()
    {
        _isClosing = true;
        Height.StartFade(0, 0, autoActive: false);
        _closeTarget?.ActiveSelf = true;
    }

    private void Open()
    {
        (_waitingTime, _closingTime) = (_config.ComputeWaitingTime(), 0);
        if (!_isClosing) return;
        _isClosing = false;
        Height.StartFade(1, IsRunning ? _config.openingTime : 0, autoActive: false);
    }

    private void HideClosed()
    {
        if (_closeTarget.Exists()) _closeTarget.ActiveSelf = false;
    }
}
