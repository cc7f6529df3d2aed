namespace Tarnel.Engine.Sound;

/// <summary>How a sound is heard right now.</summary>
/// <param name="Pan">From -1, left, to 1, right.</param>
/// <param name="Pitch">2 is an octave up and twice as fast.</param>
public readonly record struct SoundLevels(float Volume, float Pan, float Pitch, bool Paused);

/// <summary>
/// Where sounds are heard. Nothing ever waits for it: the length of a sound alone decides when it is over.
/// </summary>
public interface ISoundOutput : IDisposable
{
    IPlayingSound Start(SoundClip clip, bool loop, in SoundLevels levels, long from = 0);
}

/// <summary>A sound inside an output.</summary>
public interface IPlayingSound
{
    void Change(in SoundLevels levels);

    /// <summary>Ends it before its time; one that is over needs no call.</summary>
    void Stop();
}

/// <summary>Serves where there is no sound device.</summary>
public sealed class SilentOutput : ISoundOutput, IPlayingSound
{
    public IPlayingSound Start(SoundClip clip, bool loop, in SoundLevels levels, long from = 0) => this;
    public void Change(in SoundLevels levels) { }
    public void Stop() { }
    public void Dispose() { }
}
