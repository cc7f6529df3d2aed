namespace VkoUI;

/// <summary>Moves what is wider than its window from its start to its end, pauses, and begins again.</summary>
public sealed class MarqueeController : Component, IUpdate, INeedsParts
{
    /// <summary>What moves; it is held at the left of its parent, which is the window.</summary>
    [Field] private readonly RectTransform _target = null!;

    private float _seconds;

    public enum RunType { None, OnStart }

    public enum State { Stop, BeforeMove, Moving, AfterMove }

    [Field] public float delayBefore { get; set; } = 1;
    [Field] public float delayAfter { get; set; } = 1;

    /// <summary>Units per second.</summary>
    [Field] public float speed { get; set; } = 80;

    [Field] public KeyCurve animationCurve { get; set; } = KeyCurve.Straight();
    [Field] public RunType runType { get; set; } = RunType.OnStart;

    public State state { get; private set; }

    public void Init()
    {
        Stop();
        Shift(0);
    }

    public void StartBeforeMove()
    {
        Enter(State.BeforeMove);
        Shift(0);
    }

    public void Stop() => Enter(State.Stop);

    public void Update()
    {
        if (state == State.Stop) return;
        var distance = _target.Size.X - _target.Object.Parent!.Rect.Size.X;
        _seconds += Object.Clock.Delta;

        // A text that has become short enough goes back to its start.
        if (distance <= 0 || (state == State.AfterMove && _seconds > delayAfter)) StartBeforeMove();
        else if (state == State.BeforeMove && _seconds > delayBefore) Enter(speed > 0 ? State.Moving : State.Stop);
        else if (state == State.Moving) Move(distance);
    }

    protected override void OnStart()
    {
        if (runType == RunType.OnStart) StartBeforeMove();
    }

    private void Move(float distance)
    {
        var progress = _seconds * speed / distance;
        Shift(distance * (progress < 1 ? Math.Clamp(animationCurve.At(progress), 0, 1) : 1));
        if (progress >= 1) Enter(State.AfterMove);
    }

    private void Enter(State next) => (state, _seconds) = (next, 0);

    private void Shift(float left) => _target.AnchoredPosition = _target.AnchoredPosition with { X = -left };
}
