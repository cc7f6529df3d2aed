namespace Tarnel.Battle;

/// <summary>Shows its object for one run of the clip "Play", with cards that it has borrowed.</summary>
public abstract class CutinPlayer : Component, INeedsParts
{
    private Action? _onReStart, _onComplete;
    private bool _isPlaying;

    /// <summary>Its scene stands still with the battle, and needn't be drawn anew below the cut-in.</summary>
    private Camera? _still;

    /// <summary>For the clip's event: the battle goes on from here, or else from the clip's end.</summary>
    public void OnNextReceiver()
    {
        var restart = _onReStart;
        _onReStart = null;
        Get<CanvasGroup>()?.BlocksTouches = false;
        _still?.HoldsPicture = false;
        restart?.Invoke();
    }

    public void PlaySe(string cue) => UISoundPlayer.Play(cue);

    protected void Play(Action? onReStart, Action? onComplete)
    {
        (_onReStart, _onComplete, _isPlaying) = (onReStart, onComplete, true);
        Object.ActiveSelf = true;
        Get<CanvasGroup>()?.BlocksTouches = true;
        _still = World.Cameras.Main;
        _still?.HoldsPicture = true;
        Get<ClipPlayer>()!.Play("Play");
    }

    protected override void OnDisable() => End();

    [ClipEnd("Play")]
    protected void End()
    {
        if (!_isPlaying || World.IsClosing) return;
        _isPlaying = false;
        foreach (var slot in Object.GetBelow<CharacterAnimationManager>().ToArray()) slot.RevertCard();
        Object.ActiveSelf = false;
        var complete = _onComplete;
        _onComplete = null;
        OnNextReceiver();
        complete?.Invoke();
    }
}
