namespace Tarnel.Content.Sounds;

/// <summary>One note of a cue. Times are seconds, levels decibels.</summary>
internal sealed record Note(string Part, Instrument Instrument, int Pitch, double Start, double Seconds)
{
    public float Level { get; init; }
    public float Pan { get; init; }

    /// <summary>How much of it goes into the room.</summary>
    public float Wet { get; init; }

    /// <summary>Which of the instrument's ways to play it.</summary>
    public int Take { get; init; }

    /// <summary>The notes that it goes on to in the same breath.</summary>
    public Slur[] Slurs { get; init; } = [];

    /// <summary>Whether it stands in the loop.</summary>
    public bool Repeats { get; init; }
}

/// <summary>
/// So many seconds after its beginning a note goes on to another, so many half tones above its first.
/// </summary>
internal readonly record struct Slur(double At, int HalfTones);

/// <summary>One recording of a cue, as it is written.</summary>
/// <param name="Names">Its own, then others that it answers to.</param>
/// <param name="Loudness">Decibels above what is usual in its category.</param>
/// <param name="Room">Seconds until its reverberation has died away.</param>
/// <param name="Air">Decibels that all above some 4 kHz is raised by.</param>
/// <param name="Vary">Half tones that each playing may be off.</param>
internal sealed record CueScore(Token[] Names, Category Category, float Loudness, float Room, float Air, float Vary)
{
    public Token Name => Names[0];

    /// <summary>Which of the cue's recordings it is. All share their list of names.</summary>
    public int Take { get; init; }
    public List<Note> Notes { get; } = [];

    /// <summary>Up to the end of its last bar; notes ring on after it.</summary>
    public double Seconds { get; set; }

    /// <summary>From where it repeats.</summary>
    public double? LoopStart { get; set; }

    /// <summary>Tunes are packed smaller than effects, which must start at once and by the dozen.</summary>
    public bool IsLong => Seconds > 1;
}

/// <summary>The cues of one file, which become one cue sheet.</summary>
internal sealed record Score(string File, List<CueScore> Cues)
{
    public string Sheet => Path.GetFileNameWithoutExtension(File);
}
