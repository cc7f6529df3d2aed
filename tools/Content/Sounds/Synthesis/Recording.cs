namespace Tarnel.Content.Sounds;

/// <summary>A cue as it sounds, at the loudness that its score asks for.</summary>
internal sealed class Recording
{
    /// <summary>Decibels between what the sides share and what they don't.</summary>
    private const double Narrow = -16;

    /// <summary>What is higher than so many decibels is no sharp beginning, but too loud.</summary>
    private const double MostRounding = 4;

    private static readonly float Inaudible = Signal.Gain(-62);
    private static readonly float Knee = Signal.Gain(-7), Ceiling = Signal.Gain(-2.2);

    private readonly Dictionary<Played, float[]> _played;

    /// <summary>A tune is played slower or faster by a hair, so that its loop ends with a packet.</summary>
    private readonly double _stretch = 1;

    public Recording(CueScore cue)
    {
        Cue = cue;
        if (cue is { IsLong: true, LoopStart: { } from }) _stretch = Whole(cue.Seconds - from) / (cue.Seconds - from);
        _played = cue.Notes.Select(Played.Of).Distinct().AsParallel().Select(note => (note, Samples: note.Play()))
            .ToDictionary(played => played.note, played => played.Samples);
        var ringsUntil = cue.Notes.Max(note => Place(note.Start) + SamplesOf(note).Length);
        var tail = Math.Max(0, ringsUntil - Place(cue.Seconds)) + Signal.Frames(cue.Room + 0.1);
        // A loop is played on into its second round until the first has died away, and repeats from there: so its end
        // rings over its beginning each time but the first.
        if (cue.LoopStart is { } start)
        {
            if (cue.IsLong) tail += (OpusWriter.Grain - (Place(start) + tail) % OpusWriter.Grain) % OpusWriter.Grain;
            LoopStart = Place(start) + tail;
        }
        var frames = Place(cue.Seconds) + tail;
        (Left, Right) = (new float[frames], new float[frames]);
        Perform();
        _played.Clear();
        Master();
        if (LoopStart is null) Trim();
    }

    public CueScore Cue { get; }
    public float[] Left { get; private set; }
    public float[] Right { get; private set; }
    public int? LoopStart { get; }
    public Loudness Loudness { get; private set; }

    /// <summary>What repeats is judged as a whole, all else by its loudest moment.</summary>
    public double Heard => LoopStart is null ? Loudness.Loudest : Loudness.Mean;

    public float Peak => Math.Max(Signal.Peak(Left), Signal.Peak(Right));

    /// <summary>Whether its two sides are all but the same; one is then enough.</summary>
    public bool IsNarrow
    {
        get
        {
            var (middle, side) = (0.0, 0.0);
            for (var i = 0; i < Left.Length; i++)
            {
                middle += (Left[i] + Right[i]) * (Left[i] + Right[i]);
                side += (Left[i] - Right[i]) * (Left[i] - Right[i]);
            }
            return Signal.Decibels(Math.Sqrt(side / middle)) < Narrow;
        }
    }

    /// <summary>Sixteen bits. Two channels lie side by side, left and right; one has what both share.</summary>
    public short[] Samples(int channels = 2)
    {
        if (channels == 1) return [.. Left.Zip(Right, (left, right) => Whole((left + right) / 2))];
        var samples = new short[2 * Left.Length];
        for (var i = 0; i < Left.Length; i++) (samples[2 * i], samples[2 * i + 1]) = (Whole(Left[i]), Whole(Right[i]));
        return samples;

        static short Whole(float sample) =>
            (short)Math.Clamp(float.ConvertToIntegerNative<int>(sample * 32768), -32768, 32767);
    }

    /// <summary>The nearest time that packets fill.</summary>
    private static double Whole(double seconds) =>
        Math.Round(seconds * Signal.Rate / OpusWriter.Grain) * OpusWriter.Grain / Signal.Rate;

    /// <summary>The frames of what repeats, or of all.</summary>
    private int Round => Place(Cue.Seconds - (Cue.LoopStart ?? 0));

    private int Place(double seconds) => Signal.Frames(seconds * _stretch);

    private float[] SamplesOf(Note note) => _played[Played.Of(note)];

    private void Perform()
    {
        var room = new float[Left.Length];
        var round = Round;
        foreach (var note in Cue.Notes)
        {
            var (samples, gain) = (SamplesOf(note), Signal.Gain(note.Level));
            var (right, left) = MathF.SinCos((note.Pan + 1) * MathF.PI / 4);
            for (var at = Place(note.Start); at < room.Length; at += round)
            {
                Signal.Add(Left.AsSpan(at), samples, gain * left);
                Signal.Add(Right.AsSpan(at), samples, gain * right);
                Signal.Add(room.AsSpan(at), samples, gain * note.Wet);
                if (!note.Repeats) break;
            }
        }
        Reverb.Add(room, Cue.Room, Left, Right);
    }

    private void Master()
    {
        Clean(Left);
        Clean(Right);
        Loudness = Loudness.Of(Left, Right);
        var change = Cue.Category.Usual + Cue.Loudness - Heard;
        Signal.Scale(Left, Signal.Gain(change));
        Signal.Scale(Right, Signal.Gain(change));
        Loudness = new Loudness(Loudness.Mean + change, Loudness.Loudest + change);
        if (!Cue.Category.IsHard || Signal.Decibels(Peak) > MostRounding) return;
        RoundOff(Left);
        RoundOff(Right);
    }

    /// <summary>
    /// The first thousandths of a second of a blow are so much higher than the rest that it could never be loud. Bent down
    /// smoothly, they sound as hard as before.
    /// </summary>
    private static void RoundOff(Span<float> samples)
    {
        foreach (ref var sample in samples)
        {
            var above = Math.Abs(sample) - Knee;
            if (above > 0) sample = MathF.CopySign(Knee + (Ceiling - Knee) * MathF.Tanh(above / (Ceiling - Knee)), sample);
        }
    }

    /// <summary>Takes away what only moves the air, and lets in some of it.</summary>
    private void Clean(Span<float> samples)
    {
        var (rumble, shelf) = (new Filter(30, 0.7), new Filter(3800, 0.707));
        var air = Signal.Gain(Cue.Air / 2);
        foreach (ref var sample in samples)
        {
            sample = rumble.Next(sample).High;
            if (Cue.Air == 0) continue;
            var (low, band, high) = shelf.Next(sample);
            sample = low + air * (band + air * high);
        }
    }

    /// <summary>A sound holds a source for as long as it lasts.</summary>
    private void Trim()
    {
        var frames = Left.Length;
        while (frames > 1 && Math.Abs(Left[frames - 1]) + Math.Abs(Right[frames - 1]) < 2 * Inaudible) frames--;
        (Left, Right) = (Left[..frames], Right[..frames]);
        var fade = frames / 10;
        for (var i = 0; i < fade; i++)
        {
            Left[^(i + 1)] *= (float)i / fade;
            Right[^(i + 1)] *= (float)i / fade;
        }
    }

    /// <summary>Many notes of a cue are played alike.</summary>
    private readonly record struct Played(Instrument Instrument, int Pitch, double Seconds, int Take, Slur[] Slurs)
    {
        public static Played Of(Note note) =>
            new(note.Instrument, note.Pitch, note.Seconds, note.Take, note.Slurs);

        public float[] Play() => Instrument.Play(Pitch, Seconds, Take, Slurs);
    }
}
