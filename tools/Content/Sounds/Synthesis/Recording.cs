namespace Tarnel.Content.Sounds;

/// <summary>A cue as it sounds, at the loudness that its score asks for.</summary>
internal sealed class Recording
{
    private static readonly float Inaudible = Signal.Gain(-62);

    private readonly Dictionary<(Instrument, int Pitch, double Seconds, int Take), float[]> _played = [];

    public Recording(CueScore cue)
    {
        Cue = cue;
        var ringsUntil = cue.Notes.Max(note => Signal.Frames(note.Start) + SamplesOf(note).Length);
        var tail = Math.Max(0, ringsUntil - Signal.Frames(cue.Seconds)) + Signal.Frames(cue.Room + 0.1);
        // A loop is played on into its second round until the first has died away, and repeats from there: so its end
        // rings over its beginning each time but the first.
        if (cue.LoopStart is { } start) LoopStart = Signal.Frames(start) + tail;
        var frames = Signal.Frames(cue.Seconds) + tail;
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

    /// <summary>Sixteen bits, left and right in turn.</summary>
    public short[] Samples()
    {
        var samples = new short[2 * Left.Length];
        for (var i = 0; i < Left.Length; i++) (samples[2 * i], samples[2 * i + 1]) = (Whole(Left[i]), Whole(Right[i]));
        return samples;

        static short Whole(float sample) =>
            (short)Math.Clamp(float.ConvertToIntegerNative<int>(sample * 32768), -32768, 32767);
    }

    private float[] SamplesOf(Note note)
    {
        var key = (note.Instrument, note.Pitch, note.Seconds, note.Take);
        if (_played.TryGetValue(key, out var samples)) return samples;
        return _played[key] = note.Instrument.Play(note.Pitch, note.Seconds, note.Take);
    }

    private void Perform()
    {
        var room = new float[Left.Length];
        var round = Signal.Frames(Cue.Seconds) - Signal.Frames(Cue.LoopStart ?? 0);
        foreach (var note in Cue.Notes)
        {
            var (samples, gain) = (SamplesOf(note), Signal.Gain(note.Level));
            var (right, left) = MathF.SinCos((note.Pan + 1) * MathF.PI / 4);
            for (var at = Signal.Frames(note.Start); at < room.Length; at += round)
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
        var (left, right) = (new Filter(30, 0.7), new Filter(30, 0.7));
        for (var i = 0; i < Left.Length; i++)
            (Left[i], Right[i]) = (left.Next(Left[i]).High, right.Next(Right[i]).High);
        Loudness = Loudness.Of(Left, Right);
        var change = Cue.Category.Usual + Cue.Loudness - Heard;
        Signal.Scale(Left, Signal.Gain(change));
        Signal.Scale(Right, Signal.Gain(change));
        Loudness = new Loudness(Loudness.Mean + change, Loudness.Loudest + change);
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
}
