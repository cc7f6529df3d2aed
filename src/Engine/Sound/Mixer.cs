namespace Tarnel.Engine.Sound;

/// <summary>Adds up all playing sounds. A device may ask for samples from a thread of its own.</summary>
/// <param name="rate">Frames per second of the mix.</param>
public sealed class Mixer(int rate) : ISoundOutput
{
    private readonly Lock _lock = new();
    private readonly List<MixedSound> _sounds = [];
    private short[] _scratch = [];
    private float _gain = 1;

    public int Rate => rate;

    public IPlayingSound Start(SoundClip clip, bool loop, in SoundLevels levels, long from = 0)
    {
        var sound = new MixedSound(_lock, clip, loop, levels, from);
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
        Limit(stereo);
    }

    /// <summary>Lets time pass in which nobody listens.</summary>
    public void Skip(double seconds)
    {
        lock (_lock)
        {
            foreach (var sound in _sounds) sound.Skip(seconds);
            _sounds.RemoveAll(static sound => sound.IsOver);
        }
    }

    public void Dispose()
    {
        lock (_lock) _sounds.Clear();
    }

    /// <summary>
    /// Turns a mix that is too loud down at once: cut off, it would crackle. It comes up again within a quarter of a
    /// second, or the music would duck under each blow.
    /// </summary>
    private void Limit(Span<float> stereo)
    {
        var recovery = 4f / rate;
        for (var i = 0; i < stereo.Length; i += 2)
        {
            var peak = Math.Max(Math.Abs(stereo[i]), Math.Abs(stereo[i + 1]));
            _gain = Math.Min(_gain + recovery, 1 / Math.Max(1, peak));
            stereo[i] *= _gain;
            stereo[i + 1] *= _gain;
        }
    }
}
