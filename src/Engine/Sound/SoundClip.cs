namespace Tarnel.Engine.Sound;

/// <summary>A recorded sound that is read while it plays. A frame is one sample of each channel.</summary>
public abstract class SoundClip
{
    protected SoundClip(int rate, int channels, long frames)
    {
        if (rate is < 8000 or > 192000 || channels is < 1 or > 2 || frames < 0)
            throw new FormatException($"A sound of {frames} frames, {channels} channels at {rate} Hz can't be played");
        (Rate, Channels, Frames) = (rate, channels, frames);
        LoopEnd = frames;
    }

    public int Rate { get; }
    public int Channels { get; }
    public long Frames { get; }
    public double Seconds => (double)Frames / Rate;

    /// <summary>
    /// The part that repeats when the sound is played in a loop; what stands before it is heard once.
    /// </summary>
    public long LoopStart { get; private set; }
    public long LoopEnd { get; private set; }

    /// <summary>Reads a sound file: wave, QOA or, for music, Opus.</summary>
    public static SoundClip Load(byte[] file) =>
        file.AsSpan().StartsWith("qoaf"u8) ? new QoaClip(file)
        : file.AsSpan().StartsWith(OpusClip.Signature) ? new OpusClip(file)
        : new WaveClip(file);

    public void SetLoop(long start, long end)
    {
        if (start < 0 || end > Frames || end <= start)
            throw new ArgumentException($"A sound of {Frames} frames can't repeat its frames {start} to {end}");
        (LoopStart, LoopEnd) = (start, end);
    }

    /// <summary>What is heard after playing so long.</summary>
    internal long FrameAt(double seconds, bool loop)
    {
        var frame = (long)(seconds * Rate);
        return loop && frame >= LoopEnd ? LoopStart + (frame - LoopStart) % (LoopEnd - LoopStart) : frame;
    }

    /// <summary>
    /// The highest sample, from 0 to 1, of the sixtieth of a second that is heard after playing so long.
    /// </summary>
    internal float PeakAt(double seconds, bool loop)
    {
        var start = FrameAt(seconds, loop);
        Span<short> samples = stackalloc short[(int)Math.Clamp(Frames - start, 0, Rate / 60) * Channels];
        if (!samples.IsEmpty) Read(start, samples);
        var peak = 0;
        foreach (int sample in samples) peak = Math.Max(peak, Math.Abs(sample));
        return peak / 32768f;
    }

    /// <summary>Copies frames that all lie within the sound, their channels side by side.</summary>
    public abstract void Read(long start, Span<short> into);
}
