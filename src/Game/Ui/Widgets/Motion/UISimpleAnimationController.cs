namespace VkoUI;

/// <summary>Plays the clips of its object by name, and hands their events on.</summary>
public class UISimpleAnimationController : Component
{
    private const string DefaultState = "Default";

    /// <summary>Whether its object is shown only from Play to Stop.</summary>
    [Field] private bool _isActiveCtrl = false;

    private bool _isStartCtrl;
    private Tween _missingEnd;

    public string animationState { get; private set; } = "";
    public Action? onCompletedAnimation { get; set; }
    public Action? onPlayAnimationSe { get; set; }

    private ClipPlayer Player => Object.GetOrAdd<ClipPlayer>();

    /// <summary>A clip always plays from its beginning. One that is missing completes with the next frame.</summary>
    public ClipRun Play(string animState = DefaultState)
    {
        (_isStartCtrl, animationState) = (true, animState);
        if (_isActiveCtrl) Object.ActiveSelf = true;
        _missingEnd.End();
        if (animState != DefaultState && !Player.Has(animState))
            _missingEnd = World.Tweens.Call(this, 0, OnCompletedAnimation);
        return Player.Play(animState);
    }

    public void Stop()
    {
        _isStartCtrl = true;
        _missingEnd.End();
        Player.Stop();
        if (_isActiveCtrl) Object.ActiveSelf = false;
    }

    public void Rewind() => Player.Rewind();

    public void Rewind(string animState)
    {
        if (animState == animationState) Rewind();
    }

    public void RewindAndPlay(string animState, bool isAllStates = false)
    {
        if (isAllStates) Rewind();
        Play(animState);
    }

    // For the events of clips.
    public void OnCompletedAnimation() => onCompletedAnimation?.Invoke();
    public void OnPlayAnimationSe() => onPlayAnimationSe?.Invoke();

    protected override void OnStart()
    {
        if (!_isStartCtrl && _isActiveCtrl) Object.ActiveSelf = false;
    }
}
