using Tarnel.Engine.Sound;

namespace Tarnel;

/// <summary>Belongs to one playback: whatever its source plays later is out of its reach.</summary>
public sealed class FenwaSoundHandler(FenwaSoundSource source, string key) : ISoundHandler
{
    private Voice? _voice;
    private bool _isPause;

    public string soundKey => key;
    public bool isPlaying => _voice is { HasEnded: false };
    public bool isLoading { get; private set; } = true;
    public float volume => systemVolume * internalVolume;

    public float pan3dAngle { get; set => Set(ref field, value); }
    public float pan3dDistance { get; set => Set(ref field, value); } = 1;
    public float systemVolume { get; set => Set(ref field, value); } = 1;
    public float internalVolume { get; set => Set(ref field, value); } = 1;

    /// <summary>Whether it would go on for ever.</summary>
    internal bool Repeats => _voice is { Loops: true };

    /// <summary>Seconds from its beginning. It can only be set before the sound is first heard.</summary>
    internal double Position
    {
        get => _voice?.Time ?? field;
        set
        {
            field = value;
            _voice?.StartAt(value);
        }
    }

    public void Pause() => Set(ref _isPause, true);
    public void Resume() => Set(ref _isPause, false);

    public void Dispose()
    {
        Stop();
        // Its source remembers it until the next play, and the voice would keep a sheet that is unloaded.
        _voice = null;
        source.Release(this);
    }

    internal void Start(Voice voice)
    {
        isLoading = false;
        voice.StartAt(Position);
        Set(ref _voice, voice);
        // Its source keeps it until its next play, and a voice keeps its clip, such as a whole piece of music.
        voice.Ended += () => _voice = null;
    }

    internal void Stop()
    {
        isLoading = false;
        _voice?.Stop();
        _voice = null;
    }

    private void Set<T>(ref T member, T value)
    {
        member = value;
        if (_voice is null) return;
        _voice.Volume = volume;
        _voice.Pan = MathF.Sin(float.DegreesToRadians(pan3dAngle)) * pan3dDistance;
        _voice.Paused = _isPause;
    }
}
