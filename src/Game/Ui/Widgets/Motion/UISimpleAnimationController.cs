using Tarnel.Engine.Clips;

namespace VkoUI;

/// <summary>Plays the clips of its object by name, and hands their events on.</summary>
public class UISimpleAnimationController : Component
{
    /// <summary>Whether its object is shown only from Play to Stop.</summary>
    [Field] private bool _isActiveCtrl = false;

    private bool _isStartCtrl;

    public string animationState { get; private set; } = "";
    public Action? onCompletedAnimation { get; set; }
    public Action? onPlayAnimationSe { get; set; }

    private ClipPlayer Player => Object.GetOrAdd<ClipPlayer>();

    /// <summary>A clip always plays from its beginning.</summary>
    public ClipRun Play(string animState = "Default")
    {
        (_isStartCtrl, animationState) = (true, animState);
        if (_isActiveCtrl) Object.ActiveSelf = true;
        return Player.Play(animState);
    }

    public void Stop()
    {
        _isStartCtrl = true;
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
