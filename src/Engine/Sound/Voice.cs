namespace Tarnel.Engine.Sound;

/// <summary>One playing of a clip. It ends when the clip's length has passed, with or without a sound device.</summary>
public sealed class Voice
{
    private const double Rounding = 1e-6;

    private readonly World _world;
    private readonly ISoundOutput _output;
    private IPlayingSound? _sound;
    private SoundLevels _levels;

    internal Voice(World world, ISoundOutput output, SoundClip clip, SoundCategory category, float volume, bool loop)
    {
        (_world, _output, Clip, Category, Volume, Loops) = (world, output, clip, category, volume, loop);
        category.Sounding++;
    }

    /// <summary>Raised once, when it is over or stopped.</summary>
    public event Action? Ended;

    public SoundClip Clip { get; }
    public SoundCategory Category { get; }
    public float Volume { get; set; }

    /// <summary>A factor for one that begins together with its equals.</summary>
    internal float Share { get; set; } = 1;
    internal bool IsNew => _sound is null;
    public bool Loops { get; }

    /// <summary>From -1, left, to 1, right.</summary>
    public float Pan { get; set; }

    /// <summary>2 is an octave up and twice as fast.</summary>
    public float Pitch { get; set; } = 1;
    public bool Paused { get; set; }

    /// <summary>Seconds of sound that have passed; goes on counting in a loop.</summary>
    public double Time { get; private set; }
    public bool HasEnded { get; private set; }

    /// <summary>Its peak right now, from 0 to 1, for a meter; with or without a sound device.</summary>
    public float Level => Paused || HasEnded ? 0 : Volume * Share * Category.Level * Clip.PeakAt(Time, Loops);

    /// <summary>Moves the volume there; a fade that is under way gives way to the new one.</summary>
    public void Fade(float volume, float seconds, bool thenStop = false)
    {
        if (HasEnded) return;
        _world.Tweens.EndOf(this);
        var fade = _world.Tweens.Run(this, Volume, volume, seconds, static (voice, value) => voice.Volume = value)
            .On(_world.RealClock);
        if (thenStop) fade.Then(Stop);
    }

    /// <summary>Begins so many seconds after its beginning. Later than with its first frame that can't be had.</summary>
    public void StartAt(double seconds)
    {
        if (IsNew && !HasEnded) Time = seconds;
    }

    public void Stop()
    {
        if (HasEnded) return;
        _sound?.Stop();
        End();
    }

    internal void Step(float delta)
    {
        if (HasEnded) return;
        Send();
        if (Paused) return;
        Time += delta * Pitch;
        if (!Loops && Time >= Clip.Seconds - Rounding) End();
    }

    /// <summary>
    /// Tells the output once a frame, so that a sound which is paused right after its start is never heard.
    /// </summary>
    private void Send()
    {
        var levels = new SoundLevels(Volume * Share * Category.Level, Pan, Pitch, Paused);
        if (_sound is null) _sound = _output.Start(Clip, Loops, levels, Clip.FrameAt(Time, Loops));
        else if (levels != _levels) _sound.Change(levels);
        _levels = levels;
    }

    private void End()
    {
        HasEnded = true;
        Category.Sounding--;
        _world.Tweens.EndOf(this);
        if (Ended is { } ended) _world.Guard(this, "The end of a sound", ended);
    }
}
