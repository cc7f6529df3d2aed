namespace VkoUI;

/// <summary>
/// Plays a view's clips "In" and "Out", or the default motion, and tells the view of each end exactly once.
/// </summary>
public sealed class InOutAnimationModule
{
    private UIClassBase _view = null!;
    private DefaultMotion? _motion;
    private ClipRun _run;
    private IDisposable? _watch;
    private bool _hasComeIn;

    /// <summary>Players that are brought up to date at the first frame and before each In.</summary>
    [Field] public ClipPlayer[] resetAnimatorList { get; set; } = [];

    /// <summary>Whether it plays also when the view is in, or out, already.</summary>
    [Field] public bool isPlayableIgnoreState { get; set; }

    [Field] public string inAnimationStateName { get; set; } = "In";
    [Field] public string outAnimationStateName { get; set; } = "Out";

    /// <summary>While it holds, In plays nothing.</summary>
    public bool IsIn { get; set; }

    public bool isPlaying => _watch is not null;

    // A clip that loops counts as ended after its first round.
    private bool IsMoving => _view.Object.IsActive
        && (_run is { IsPlaying: true, Layer.NormalizedTime: <= 1 } || _motion is { IsPlaying: true });

    public void Start()
    {
        foreach (var player in resetAnimatorList)
        {
            if (player.Exists() && player.Object.ActiveSelf) player.Evaluate();
        }
    }

    public void In()
    {
        if (IsIn && !isPlayableIgnoreState)
        {
            _view.InAnimationFinish();
            return;
        }
        Start();
        Play(comesIn: true);
    }

    public void Out()
    {
        // A new record lets the view come in again, but it is still there and has to go out.
        if (IsIn || _hasComeIn || isPlayableIgnoreState) Play(comesIn: false);
        else _view.OutAnimationFinish();
    }

    internal InOutAnimationModule BoundTo(UIClassBase view)
    {
        _view = view;
        return this;
    }

    /// <summary>Reports the end of an In that still plays.</summary>
    internal void EndIn()
    {
        if (_hasComeIn) End();
    }

    internal void EndOut()
    {
        if (!_hasComeIn) End();
    }

    /// <summary>
    /// Answers whether the view is to be seen again: one that a clip took out needs its clip to come back.
    /// </summary>
    internal bool UndoDefaultOut()
    {
        if (_view.animator?.Has(outAnimationStateName) == true) return false;
        EndOut();
        _motion?.Reset();
        return true;
    }

    private void Play(bool comesIn)
    {
        End();
        IsIn = _hasComeIn = comesIn;

        var name = comesIn ? inAnimationStateName : outAnimationStateName;
        var player = _view.animator is { Enabled: true } enabled ? enabled : null;
        _run = player?.Play(name) ?? default;
        if (player?.Has(name) == true || !_view.UsesDefaultMotion) _motion?.Reset();
        else (_motion ??= new DefaultMotion(_view)).Play(comesIn);

        // The world watches, not the view: hiding or destroying it must not leave anybody waiting.
        if (IsMoving) _watch = _view.World.On(FramePhase.AfterAnimation, Watch);
        else Report();
    }

    private void Watch()
    {
        if (!IsMoving) End();
    }

    private void End()
    {
        if (_watch is null) return;
        _watch.Dispose();
        _watch = null;
        Report();
    }

    private void Report()
    {
        if (!_hasComeIn) _view.OutAnimationFinish();
        else if (!_view.IsDestroyed) _view.InAnimationFinish();
    }
}
