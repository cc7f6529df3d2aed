namespace Pelk.Animation;

public sealed class SimpleCuePlayBGMSignal : Marker
{
    [Field] public string CueName { get; set; } = "";
}

public sealed class SimpleCuePlaySystemSoundSignal : Marker
{
    [Field] public string CueName { get; set; } = "";
}

public sealed class SimpleCueStopBGMSignal : Marker;

/// <summary>Sound for the events of clips.</summary>
public class SimpleCueSoundPlayer : Component
{
    public void PlaySound(string soundParam) => SoundManager.Instance.PlaySystemSe(soundParam);
    public void PlayBGM(string cueName) => SoundManager.Instance.PlayBGM(cueName);
    public void StopBGM() => SoundManager.Instance.StopBGM();
    public void FadeOutBGM(float duration) => SoundManager.Instance.FadeBGM(duration, 0);
    public void FadeInBGM(float duration) => SoundManager.Instance.FadeBGM(duration, 1);
}

/// <summary>The same for the signals of a timeline beside it.</summary>
public sealed class SimpleCueSoundReceiver : SimpleCueSoundPlayer, IMarkerReceiver
{
    public void OnNotify(TimelinePlayer origin, Marker notification, object? context)
    {
        switch (notification)
        {
            case SimpleCuePlaySystemSoundSignal sound: PlaySound(sound.CueName); break;
            case SimpleCuePlayBGMSignal music: PlayBGM(music.CueName); break;
            case SimpleCueStopBGMSignal: StopBGM(); break;
        }
    }
}
