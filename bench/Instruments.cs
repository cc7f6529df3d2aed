/*
 * Yields the worst swing in level of a held note and the greatest likeness of two takes of one
 * cue, each with the name it belongs to. For the first, Swings writes a score with one cue for
 * each held instrument, compiles it and measures the clips. For the second, Takes compares the
 * clips of sheets that must already lie compiled under artifacts/content. Both get their samples
 * through Read, which makes one channel of them.
 */
using System.Text.RegularExpressions;
using Tarnel.Engine.Sound;

namespace Tarnel.Bench;

/// <summary>What the ear tires of: notes that wobble while they are held, and blows that are copies of each other.</summary>
internal static partial class Instruments
{
    private const double Window = 0.1;

    // Attack and release are left out.
    private const double From = 1, To = 3.5;

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        var (name, swing) = Swings().MaxBy(one => one.Decibels);
        yield return ($"decibels that a held note swings by, at most: {name}", swing, 3);
        var (cue, likeness) = Takes().MaxBy(one => one.Likeness);
        yield return ($"likeness of two takes of a cue, at most: {cue}", likeness, 0.95);
    }

    private static List<(string Instrument, double Decibels)> Swings()
    {
        using var desk = new ScoreDesk("_instruments.score");
        // Each cue is named after the instrument that it plays, which is how the name comes back
        // from the compiled sheet below.
        var score = "defaults category=Voice step=4 wet=0 room=0.1\n" + string.Concat(
            HeldOnes().Select(one => $"cue {one}\n  {one}: x\n"));
        File.WriteAllText(desk.PathOf("voice_held.score"), score);
        desk.Compile();
        return [.. desk.Read("voice_held").Cues.Select(cue => (cue.Names[0], SwingOf(cue.Clips.First())))];
    }

    /// <summary>What is blown, bowed or sung in tunes and by people.</summary>
    private static IEnumerable<string> HeldOnes()
    {
        // Only files whose names begin with "bgm" or "v" count as music and voices.
        var music = ScoreDesk.AllShipped.Where(file => Path.GetFileName(file) is ['b', 'g', 'm', ..] or ['v', ..]);
        var played = music.SelectMany(file => Player().Matches(File.ReadAllText(file))).Select(match => match.Groups[1].Value);
        // Each piece after the split begins with an instrument's name; [1..] drops what stands
        // before the first. What has a ring line or mentions decay fades by itself and would show
        // as a swing.
        var instruments = File.ReadAllText(ScoreDesk.Shipped("_instruments.score")).Split("\ninstrument ")[1..]
            .Where(one => one.Contains("\n  tone") && !one.Contains("\n  ring") && !one.Contains("decay"))
            .Select(one => one.Split(' ', '\n')[0]);
        // This also drops repeated names, and words that the pattern caught but that name no
        // instrument.
        return instruments.Intersect(played);
    }

    /// <summary>
    /// Compares the mean power of stretches of a tenth of a second, 25 of them in the 2.5 seconds.
    /// A loudest stretch with twice the power of the quietest gives 10 * log10(2), about 3 dB,
    /// which is the bound.
    /// </summary>
    private static double SwingOf(SoundClip clip)
    {
        var samples = Read(clip, (int)(From * clip.Rate), (int)(To * clip.Rate));
        var levels = samples.Chunk((int)(Window * clip.Rate)).Select(part => part.Average(sample => sample * sample)).ToList();
        return 10 * Math.Log10(levels.Max() / levels.Min());
    }

    /// <summary>Of the two takes of each cue that are most alike: 1 where one is the other, louder or softer.</summary>
    private static IEnumerable<(string Cue, double Likeness)> Takes() =>
        from file in ScoreDesk.AllShipped.Select(file => Path.GetFileNameWithoutExtension(file))
        where file[0] != '_'
        from cue in SheetOf(file).Cues
        where cue.Takes.Length > 1
        let takes = cue.Clips.Select(clip => Read(clip, 0, (int)clip.Frames)).ToArray()
        select (cue.Names[0], (from i in Enumerable.Range(0, takes.Length)
                               from j in Enumerable.Range(0, i)
                               select LikenessOf(takes[i], takes[j])).Max());

    private static CueSheet SheetOf(string name) => CueSheet.Read(
        File.ReadAllBytes(ScoreDesk.Shipped("../../artifacts/content/" + CueSheet.AddressOf(name) + CueSheet.Extension)));

    /// <summary>
    /// The products are divided by the energy of both, so loudness cancels out: against a copy
    /// twice as loud it is 2S / sqrt(S * 4S) = 1. The absolute value makes an inverted copy count
    /// as alike too. Zip ends with the shorter take, while the energies cover the whole of each, so
    /// a longer tail lowers the likeness.
    /// </summary>
    private static double LikenessOf(double[] one, double[] other)
    {
        var both = one.Zip(other, (a, b) => a * b).Sum();
        return Math.Abs(both) / Math.Sqrt(one.Sum(sample => sample * sample) * other.Sum(sample => sample * sample));
    }

    /// <summary>
    /// The bounds are in frames, and a frame has one sample for each channel, so the buffer is
    /// larger by that factor. The channels of a frame are averaged into one value.
    /// </summary>
    private static double[] Read(SoundClip clip, int from, int to)
    {
        var samples = new short[(to - from) * clip.Channels];
        clip.Read(from, samples);
        return [.. samples.Chunk(clip.Channels).Select(frame => frame.Average(sample => (double)sample))];
    }

    /// <summary>
    /// Catches the word after an indent of exactly two spaces and the one after "by=": "  flute: x
    /// by=horn" gives flute and horn.
    /// </summary>
    [GeneratedRegex(@"(?:^  |by=)(\w+)", RegexOptions.Multiline)]
    private static partial Regex Player();
}
