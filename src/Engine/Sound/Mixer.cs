namespace Tarnel.Engine.Sound;

/// <summary>Adds up all playing sounds. A device may ask for samples from a thread of its own.</summary>
/// <param name="rate">Frames per second of the mix.</param>
public sealed class Mixer(int rate) : ISoundOutput
{
    private readonly Lock _lock = new();
    private readonly List<MixedSound> _sounds = [];
    private short[] _scratch = [];

    public int Rate => rate;

    public IPlayingSound Start(SoundClip clip, bool loop, in SoundLevels levels)
    {
        var sound = new MixedSound(_lock, clip, loop, levels);
        lock (_lock) _sounds.Add(sound);
        return sound;
    }

    /// <summary>Writes the next part of the mix, left and right in turn, each sample from -1 to 1.</summary>
    public void Mix(Span<float> stereo)
    {
        stereo.Clear();
        lock (_lock)
        {
            foreach (var sound in _sounds) sound.AddTo(stereo, rate, ref _scratch);
            _sounds.RemoveAll(static sound => sound.IsOver);
        }
        foreach (ref var sample in stereo) sample = Math.Clamp(sample, -1, 1);
    }

    public void Dispose()
    {
        lock (_lock) _sounds.Clear();
    }
}
