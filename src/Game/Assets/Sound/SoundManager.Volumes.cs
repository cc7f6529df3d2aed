namespace Tarnel;

public sealed partial class SoundManager
{
    private const float RestoreTime = 0.3f;

    private readonly List<ChangeVolume> _fadeVolumes = [];
    private ChangeVolume? _bgmFade;

    /// <summary>Whether a fade of a single sound is under way.</summary>
    public bool IsFading => _fadeVolumes.Count > 0;

    /// <summary>The player's setting, from 0 to 1; it is stored.</summary>
    public void SetSystemVolume(MainGroup category, float volume) =>
        _module.SetSystemVolume(category.ToString(), volume);
    public float GetSystemVolume(MainGroup category) => _module.GetSystemVolume(category.ToString());

    /// <summary>The game's own attenuation, on top of the player's setting.</summary>
    public void SetInternalVolume(MainGroup category, float volume) =>
        _module.SetInternalVolume(category.ToString(), volume);

    public float GetInternalVolume(MainGroup category) => _module.GetInternalVolume(category.ToString());
    [Spare] public float GetVolume(MainGroup category) => _module.GetVolume(category.ToString());

    /// <summary>Moves the internal volume of all music. While one such fade runs, another is dropped.</summary>
    public void FadeBGM(float duration, float targetVolume)
    {
        if (_bgmFade is not null) return;
        if (duration > 0)
        {
            _bgmFade = new ChangeVolume(GetInternalVolume(MainGroup.BGM), targetVolume, duration);
            return;
        }
        SoundLogger.Log($"[{nameof(SoundManager)}] FadeVolume : duration <= 0f");
        SetInternalVolume(MainGroup.BGM, targetVolume);
    }

    /// <summary>Also out of a fade, which was meant for the music before.</summary>
    private void RestoreBGM()
    {
        if (_bgmFade is { To: < 1 }) _bgmFade = null;
        if (GetInternalVolume(MainGroup.BGM) < 1) FadeBGM(RestoreTime, 1);
    }

    /// <summary>Moves the internal volume of one sound. The fade waits while that loads, and ends with it.</summary>
    public void Fade(ISoundHandler handler, float duration, float to)
    {
        if (handler is FenwaEmptySoundHandler) return;
        _fadeVolumes.Add(new ChangeVolume(handler.internalVolume, to, duration, handler));
    }

    public void ResetFade() => _fadeVolumes.Clear();

    private void StepFades()
    {
        var delta = _world.RealClock.Delta;
        if (_bgmFade is not null)
        {
            SetInternalVolume(MainGroup.BGM, _bgmFade.Advance(delta));
            if (_bgmFade.IsDone) _bgmFade = null;
        }
        foreach (var fade in _fadeVolumes)
        {
            if (fade.Handler!.isPlaying) fade.Handler.internalVolume = fade.Advance(delta);
        }
        _fadeVolumes.RemoveAll(static fade => fade.IsDone || fade.Handler is { isPlaying: false, isLoading: false });
    }

    private sealed class ChangeVolume(float from, float to, float duration, ISoundHandler? handler = null)
    {
        // Frames add up in floating point: a fade of 18 frames must end with the 18th.
        private const float Rounding = 1e-5f;

        private float _elapse;

        public ISoundHandler? Handler => handler;
        public float To => to;
        public bool IsDone { get; private set; }

        public float Advance(float seconds)
        {
            _elapse += seconds;
            IsDone = _elapse + Rounding >= duration || from == to;
            var volume = float.Lerp(from, to, _elapse / duration);
            return Math.Clamp(IsDone || float.IsNaN(volume) ? to : volume, 0, 1);
        }
    }
}
