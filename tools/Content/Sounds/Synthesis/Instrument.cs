using Tarnel.Engine.Documents;

namespace Tarnel.Content.Sounds;

/// <summary>Layers that sound together.</summary>
internal sealed class Instrument(ScoreLine line)
{
    private static readonly Dictionary<string, Func<ScoreLine, Layer>> Kinds = new()
    {
        ["ring"] = line => new RingLayer(line),
        ["tone"] = line => new ToneLayer(line),
        ["noise"] = line => new NoiseLayer(line),
    };

    private readonly List<Layer> _layers = [];

    /// <summary>What "x" plays, and the note that its decays and noises are given for.</summary>
    public int Pitch { get; } = line.Find("pitch") is { } pitch ? Sounds.Pitch.Read(pitch) : Sounds.Pitch.MiddleC;

    /// <summary>
    /// In how many ways it plays each note: a drum that repeats itself exactly sounds like a machine.
    /// </summary>
    public int Takes { get; } = (int)(line.Number("takes", 1, 16) ?? 1);

    /// <summary>Seconds that a slow instrument begins early, to be heard on the beat.</summary>
    public float Lead { get; } = line.Number("lead", 0, 5) ?? 0;

    /// <summary>Whether it can go on to another note in one breath or stroke.</summary>
    public bool IsHeld => _layers.TrueForAll(layer => layer is not RingLayer);

    public static Dictionary<string, Instrument> ReadAll(string file)
    {
        var instruments = new Dictionary<string, Instrument>();
        Instrument? last = null;
        foreach (var line in ScoreLine.ReadAll(file))
        {
            var head = line.Head;
            if (head.Text == "instrument")
            {
                if (!instruments.TryAdd(line.Name.Text, last = new(line))) throw head.Error("this name is taken");
            }
            else if (last is not null && Kinds.TryGetValue(head.Text, out var read)) last._layers.Add(read(line));
            else throw head.Error($"an instrument or a layer is expected{NearMiss.Hint(head.Text, Kinds.Keys)}");
            line.RefuseOthers();
        }
        return instruments;
    }

    /// <summary>One note, held for so long, with all that rings after it.</summary>
    public float[] Play(int pitch, double seconds, int take, Slur[] slurs)
    {
        var chance = new Random(pitch * 100 + take);
        var key = new Keystroke(Sounds.Pitch.Hertz(pitch), Math.Pow(2, (pitch - Pitch) / 12.0), seconds, slurs, chance);
        var layers = _layers.ConvertAll(layer => (Start: Signal.Frames(layer.Delay), Samples: layer.Play(key)));
        var note = new float[layers.Select(layer => layer.Start + layer.Samples.Length).DefaultIfEmpty().Max()];
        foreach (var (start, samples) in layers) Signal.Add(note.AsSpan(start), samples, 1);
        return note;
    }
}

/// <summary>What a layer is to play.</summary>
/// <param name="Height">The note's frequency as a multiple of the instrument's own.</param>
internal sealed record Keystroke(double Hertz, double Height, double Seconds, Slur[] Slurs, Random Chance)
{
    private const double SlurTime = 0.045;

    /// <summary>Half tones above its first note, so long after its beginning.</summary>
    public double BendAt(double time)
    {
        var bend = 0.0;
        foreach (var (at, to) in Slurs)
            if (time > at) bend += (to - bend) * Signal.Smooth((float)Math.Min(1, (time - at) / SlurTime));
        return bend;
    }
}
