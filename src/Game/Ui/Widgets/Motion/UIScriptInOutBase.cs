namespace VkoUI;

/// <summary>A way to come and go that is written as routines. One runs at a time.</summary>
public abstract class UIScriptInOutBase : Component
{
    public enum State { WAIT, IN, IN_LOOP, OUT, OUT_LOOP }

    /// <summary>Whether it refuses to go where it is, or is on its way to.</summary>
    [Field] protected bool _isDisableTransitSameInOut;

    private bool _isInitialize;
    private Routine? _routine;
    private int _moves;

    public event Action? onWait, onIn, onFinishedIn, onOut, onFinishedOut;

    public State state { get; private set; }
    public bool isAnimation => state is State.IN or State.OUT;
    public bool isInType => state is State.IN or State.IN_LOOP;
    [Spare] public bool isOutType => state is State.OUT or State.OUT_LOOP;

    public virtual void Initialize(bool isNormalInit)
    {
        if (_isInitialize) return;
        _isInitialize = true;
        OnInitialize(isNormalInit);
        Wait();
    }

    public virtual void Wait()
    {
        Prepare();
        state = State.WAIT;
        DoWait();
        onWait?.Invoke();
    }

    public virtual void In()
    {
        if (_isDisableTransitSameInOut && isInType) return;
        Prepare();
        Move(State.IN, DoIn());
        onIn?.Invoke();
    }

    public virtual void InLoop()
    {
        if (state == State.OUT || (_isDisableTransitSameInOut && state == State.IN_LOOP)) return;
        Prepare();
        DoInLoop();
        var wasComing = state == State.IN;
        state = State.IN_LOOP;
        if (wasComing) onFinishedIn?.Invoke();
    }

    public virtual void Out()
    {
        if (_isDisableTransitSameInOut && !isInType) return;
        Prepare();
        Move(State.OUT, DoOut());
        onOut?.Invoke();
    }

    /// <summary>The routines call it when their movement has ended.</summary>
    public virtual void FinishedAnimation()
    {
        if (!isAnimation) return;
        state = isInType ? State.IN_LOOP : State.OUT_LOOP;
        (isInType ? onFinishedIn : onFinishedOut)?.Invoke();
    }

    protected virtual void OnInitialize(bool isNormalInit) { }
    protected virtual void DoWait() { }
    protected abstract IEnumerator<Yield> DoIn();
    protected virtual void DoInLoop() { }
    protected abstract IEnumerator<Yield> DoOut();

    protected void StopAnimationRoutine()
    {
        _moves++;
        _routine?.End();
        _routine = null;
    }

    protected override void OnStart() => Initialize(true);

    /// <summary>Routines end with their object: who waits for the movement is told.</summary>
    protected override void OnDisable()
    {
        if (!World.IsClosing) FinishedAnimation();
    }

    private void Prepare()
    {
        Initialize(false);
        StopAnimationRoutine();
    }

    private void Move(State way, IEnumerator<Yield> steps)
    {
        state = way;
        if (!Object.IsActive)
        {
            FinishedAnimation();
            return;
        }

        // The first step runs at once, and may end in a listener that begins the next movement.
        var move = _moves;
        var routine = StartRoutine(steps);
        if (move == _moves) _routine = routine;
    }
}
