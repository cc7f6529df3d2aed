namespace VkoUI;

/// <summary>Plays the clips "ZoomIn" and "ZoomOut" of a character's or a memory gem's card.</summary>
public sealed class CharacterDetailsCardAnimation : Component
{
    private ClipRun _run;
    private string _currentState = "";

    public Action? onCompletedZoomModeAnimation { private get; set; }
    public Action? onCompletedCancelZoomModeAnimation { private get; set; }

    private ClipPlayer Player => Object.GetOrAdd<ClipPlayer>();

    public void Play(string state) => _run = Player.Play(_currentState = state);
    public bool IsPlaying() => _run.IsPlaying;

    public void Stop(string state)
    {
        if (state == _currentState) Player.Stop();
    }

    [ClipEnd("ZoomIn")]
    public void OnCompletedZoomMode() => onCompletedZoomModeAnimation?.Invoke();

    [ClipEnd("ZoomOut")]
    public void OnCompletedCancelZoomMode() => onCompletedCancelZoomModeAnimation?.Invoke();
}

/// <summary>Shows or hides the panel on its object.</summary>
public sealed class CharacterDetailsPanelAnimation : Component
{
    public void Transition(bool isIn)
    {
        var group = Object.GetOrAdd<CanvasGroup>();
        (group.Alpha, group.BlocksTouches) = (isIn ? 1 : 0, isIn);
    }
}
