namespace Tarnel.Content.Sounds;

/// <summary>One source of an instrument's sound, with its way in and out. Times are seconds.</summary>
internal abstract class Layer(ScoreLine line)
{
    private const double UsualLoudness = -20;

    /// <summary>Decibels. At 0 all layers are equally loud, whatever they are made of.</summary>
    private readonly float _level = line.Number("level", -60, 12) ?? 0;

    /// <summary>It begins so many half tones off its note, and arrives there in the time to glide.</summary>
    private readonly float _glide = line.Number("glide", -36, 36) ?? 0;
    private readonly float _glideTime = line.Number("glideTime", 0.001f, 10) ?? 0.05f;

    /// <summary>From the end of the note to silence. What decays by itself rings out without it.</summary>
    private readonly float? _release = line.Number("release", 0.005f, 10);

    public float Delay { get; } = line.Number("delay", 0, 5) ?? 0;

    protected float Attack { get; } = line.Number("attack", 0.0002f, 10) ?? 0.001f;

    /// <summary>Until it has died away; without it, it is held as long as the note.</summary>
    protected float? Decay { get; } = line.Number("decay", 0.005f, 20);

    public float[] Play(Keystroke key)
    {
        var held = key.Seconds + (_release ?? (Decay is null ? 0.05 : double.PositiveInfinity));
        var frames = Signal.Frames(Math.Min(held, Attack + DecayOf(key) ?? held));
        var samples = _glide == 0 ? Make(key, frames) : Glide(key, frames);

        var attack = Math.Min(frames, Signal.Frames(Attack));
        for (var i = 0; i < attack; i++) samples[i] *= Signal.Smooth((float)i / attack);
        var release = Math.Min(frames, Signal.Frames(key.Seconds) < frames && _release is { } time
            ? Signal.Frames(Math.Min(time, (double)frames / Signal.Rate - key.Seconds))
            : Signal.Frames(Decay is null ? 0.05 : 0.004));
        for (var i = 0; i < release; i++) samples[^(i + 1)] *= Signal.Smooth((float)i / release) * i / release;

        var beginning = samples.AsMemory(0, Math.Min(frames, Signal.Frames(Attack + 0.4)));
        Signal.Scale(samples, Signal.Gain(UsualLoudness + _level - Loudness.Of(beginning).Loudest));
        return samples;
    }

    protected abstract float[] Make(Keystroke key, int frames);

    protected virtual double? DecayOf(Keystroke key) => Decay;

    /// <summary>Lets it die away from the end of its attack on.</summary>
    protected void Fall(Span<float> samples)
    {
        if (Decay is not { } decay) return;
        var (gain, factor) = (1f, (float)Math.Exp(-Signal.DiedAway / (decay * Signal.Rate)));
        foreach (ref var sample in samples[Math.Min(samples.Length, Signal.Frames(Attack))..]) sample *= gain *= factor;
    }

    /// <summary>Plays it faster or slower at first, as a drum's skin slackens after the blow.</summary>
    private float[] Glide(Keystroke key, int frames)
    {
        var gliding = Signal.Frames(_glideTime);
        var straight = Make(key, frames + 2 + (int)(gliding * Math.Max(0, Math.Pow(2, _glide / 12))));
        var samples = new float[frames];
        var place = 0.0;
        for (var i = 0; i < frames; i++)
        {
            samples[i] = float.Lerp(straight[(int)place], straight[(int)place + 1], (float)(place - (int)place));
            var left = 1 - (float)i / gliding;
            place += left > 0 ? float.Exp2(_glide / 12 * left * left) : 1;
        }
        return samples;
    }
}
