using Tarnel.Engine.Documents;

namespace Tarnel.Content.Sounds;

/// <summary>How a line of notes is played.</summary>
internal sealed class Part(ScoreLine line, Dictionary<string, Instrument> instruments)
{
    public string Name { get; } = line.Head.Text;
    public Instrument Instrument { get; } = Find(line.Find("by") ?? line.Head, instruments);

    /// <summary>Decibels. At 0 single notes of all instruments are equally loud.</summary>
    public float Level { get; } = line.Number("level", -60, 12) ?? 0;

    /// <summary>Decibels more at the end of the line than at its beginning.</summary>
    public float Swell { get; } = line.Number("swell", -60, 60) ?? 0;
    public float Pan { get; } = line.Number("pan", -1, 1) ?? 0;

    /// <summary>How far its notes stray from there to either side.</summary>
    public float Spread { get; } = line.Number("spread", 0, 1) ?? 0;

    /// <summary>A factor on the cue's share of reverberation.</summary>
    public float Wet { get; } = line.Number("wet", 0, 4) ?? 1;
    public int Shift { get; } = (int)(line.Number("shift", -48, 48) ?? 0);

    /// <summary>
    /// Half tones. Between strong beats it goes on to notes as near as that without a new breath or stroke.
    /// </summary>
    public float Legato { get; } = line.Number("legato", 0, 12) ?? 0;

    /// <summary>The lowest note that a chord's root may take.</summary>
    public int Low { get; } = line.Find("low") is { } low ? Pitch.Read(low) : Pitch.MiddleC - 12;

    /// <summary>Seconds between notes that are written as one.</summary>
    public float Strum { get; } = line.Number("strum", 0, 1) ?? 0;

    /// <summary>Seconds that the line begins late.</summary>
    public float At { get; } = line.Number("at", 0, 60) ?? 0;

    private static Instrument Find(Token name, Dictionary<string, Instrument> instruments) =>
        instruments.GetValueOrDefault(name.Text)
        ?? throw name.Error($"there is no instrument \"{name.Text}\"{NearMiss.Hint(name.Text, instruments.Keys)}");
}
