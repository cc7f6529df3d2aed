namespace Tarnel;

/// <summary>While somebody speaks, shows the mouths below it in turn; the first is the one at rest.</summary>
public sealed class AdvLipSyncAnimation : Component, IUpdate
{
    private ISoundHandler? _voice;
    private float _lipSyncTime, _nextMouthTime;
    private int _mouthIndex;
    private bool _isPlaying;

    [Field] public float PlaySpeed { get; set; } = 1;

    /// <summary>Seconds in which one mouth gives way to the next, and at least from change to change.</summary>
    [Field] public float FadeTime { get; set; } = 0.07f;
    [Field] public float ChangeTime { get; set; } = 0.16f;

    public Action? OnStopCallback { get; set; }

    public bool IsPlaying() => _isPlaying;

    /// <summary>As long as the voice lasts; without one, for the time given.</summary>
    public void PlayLipSync(ISoundHandler? voiceHandle, float voiceTime, float playSpeed = 0)
    {
        (_voice, _lipSyncTime, _isPlaying) = (voiceHandle, voiceTime, true);
        if (playSpeed > 0) PlaySpeed = playSpeed;
        ChangeDefaultState();
    }

    public void StopLipSync()
    {
        if (!_isPlaying) return;
        (_voice, _isPlaying) = (null, false);
        OnStopCallback?.Invoke();
    }

    public void ChangeDefaultState()
    {
        _mouthIndex = 0;
        for (var i = 0; i < Object.Children.Count; i++) Mouth(i).StartFade(i == 0 ? 1 : 0, 0, autoActive: true);
    }

    public void Update()
    {
        if (!_isPlaying) return;
        var delta = Object.Clock.Delta;
        if (Object.Children.Count > 1 && (_nextMouthTime -= delta * PlaySpeed) <= 0)
        {
            Mouth(_mouthIndex).StartFade(0, FadeTime / PlaySpeed, autoActive: true);
            Mouth(_mouthIndex = (_mouthIndex + 1) % Object.Children.Count).StartFade(0, 1, FadeTime / PlaySpeed, true);
            _nextMouthTime = ChangeTime * (1 + World.Current.Chance.NextSingle() * 0.2f);
        }
        if (_voice is null ? (_lipSyncTime -= delta) <= 0 : !_voice.isPlaying) StopLipSync();
    }

    private ScaleFader Mouth(int index) => Object.Children[index].GetOrAdd<ScaleFader>();
}
