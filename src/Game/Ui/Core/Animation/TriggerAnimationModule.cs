namespace VkoUI;

/// <summary>Starts the clips "In" and "Out" on further players of a view. Nobody waits for them.</summary>
public sealed class TriggerAnimationModule
{
    private bool _isIn;

    [Field] public ClipPlayer[] inOutTriggerAnimators { get; set; } = [];
    [Field] public string inAnimationStateName { get; set; } = "In";
    [Field] public string outAnimationStateName { get; set; } = "Out";

    public void In() => Play(true, inAnimationStateName);
    public void Out() => Play(false, outAnimationStateName);

    private void Play(bool isIn, string clip)
    {
        if (_isIn == isIn) return;
        _isIn = isIn;
        foreach (var player in inOutTriggerAnimators)
        {
            if (player.IsRunning) player.Play(clip);
        }
    }
}
