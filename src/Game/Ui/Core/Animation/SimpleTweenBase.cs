namespace VkoUI;

/// <summary>
/// Moves one property along a curve by the game's clock: once, again and again, or back and forth. A leg's progress
/// runs from 0 to 1; a reverse leg runs the same curve backwards.
/// </summary>
public abstract class SimpleTweenBase : Component, IUpdate
{
    [Field] private RunType _runType = RunType.None;
    [Field] private TweenType _tweenType = TweenType.Once;
    [Field] private Direction _direction = Direction.Forward;
    private double _startTime;
    private double? _pausedAt;
    private float _rateStart;
    private float _rate;

    public enum RunType { None, OnStart, WhenEnabled }

    public enum TweenType { Once, Loop, PingPong }

    public enum Direction { Forward, Reverse }

    /// <summary>
    /// Raised at the end of each leg; going back and forth, when it is back where it starts by itself.
    /// </summary>
    public event Action? onFinish;

    [Field] public KeyCurve AnimationCurve { get; set; } = KeyCurve.Straight();

    /// <summary>Seconds of one leg. With 0 it holds the leg's end and never finishes.</summary>
    [Field] public float Duration { get; set => field = Math.Max(0, value); }

    public bool IsPlaying { get; protected set; }
    public bool IsReverse { get; private set; }
    public float Rate => IsReverse ? 1 - _rate : _rate;

    public void Play(float rate = 0) => StartLeg(reverse: false, rate);
    public void PlayReverse(float rate = 0) => StartLeg(reverse: true, rate);

    public void PauseTween()
    {
        if (IsPlaying) (IsPlaying, _pausedAt) = (false, World.Clock.Time);
    }

    public void RasumeTween()
    {
        if (_pausedAt is not { } pausedAt) return;
        _startTime += World.Clock.Time - pausedAt;
        (IsPlaying, _pausedAt) = (true, null);
        Update();
    }

    public void SetFrom() => Place(0, 0);
    public void SetTo() => Place(1, 1);
    [Spare] public void SetRate(float rate) => Place(rate, IsReverse ? 1 - rate : rate);

    public void Update()
    {
        if (!IsPlaying) return;
        _rate = Duration == 0 ? 1 : Math.Clamp((float)(World.Clock.Time - _startTime) / Duration + _rateStart, 0, 1);
        OnPlaying(Rate);
        if (IsPlaying && _rate == 1 && Duration > 0) EndLeg();
    }

    /// <summary>Sets the property for a position on the curve, or stops where the target is missing.</summary>
    protected abstract void OnPlaying(float curvePos);

    protected override void OnStart()
    {
        if (_runType == RunType.OnStart) StartLeg(_direction == Direction.Reverse, 0);
    }

    protected override void OnEnable()
    {
        if (_runType == RunType.WhenEnabled) StartLeg(_direction == Direction.Reverse, 0);
    }

    private void StartLeg(bool reverse, float rate)
    {
        (IsReverse, _rateStart, _startTime) = (reverse, rate, World.Clock.Time);
        (IsPlaying, _pausedAt) = (true, null);
        Update();
    }

    private void EndLeg()
    {
        var turns = _tweenType == TweenType.PingPong;
        var wasReverse = IsReverse;
        IsPlaying = false;
        if (!turns || wasReverse == (_direction == Direction.Forward)) onFinish?.Invoke();
        if (_tweenType != TweenType.Once) StartLeg(turns ? !wasReverse : IsReverse, 0);
    }

    private void Place(float rate, float position)
    {
        (_rate, IsPlaying) = (rate, false);
        OnPlaying(position);
    }
}
