using System.Runtime.InteropServices;

namespace Tarnel.Content.Sounds;

/// <summary>For whoever writes a score: saves cues as wave files, and prints what can be measured of them.</summary>
internal static class Audition
{
    public const string Option = "--listen";

    /// <param name="beginnings">Of the names of cues.</param>
    public static int Run(ContentJob job, string[] beginnings)
    {
        var folder = new ScoreFolder(job);
        folder.Problems.ForEach(Console.Error.WriteLine);
        var cues = folder.Scores.SelectMany(score => score.Cues).Where(cue => beginnings.Any(cue.Name.Text.StartsWith));
        Directory.CreateDirectory("out");
        foreach (var line in cues.AsParallel().AsOrdered().Select(Play)) Console.WriteLine(line);
        return folder.Problems.Count == 0 ? 0 : 1;
    }

    private static string Play(CueScore cue)
    {
        var sound = new Recording(cue);
        var file = Path.Combine("out", cue.Name.Text + (cue.Take > 0 ? $"-{cue.Take + 1}" : "") + ".wav");
        Save(file, sound.Samples());
        var (seconds, peak) = ((double)sound.Left.Length / Signal.Rate, Signal.Decibels(sound.Peak));
        var summary = $"{file}: {seconds:0.00} s, peak {peak:0.0} dB, {sound.Heard:0.0} LUFS, "
            + $"{OnSmallSpeakers(sound):0.0} on small speakers; {string.Join(", ", Balance(cue))}{Tune(cue)}";
        return string.Join('\n', [summary, .. LevelRules.Check(sound).Select(problem => problem.ToString())]);
    }

    /// <summary>Those of a laptop give nothing below 200 Hz.</summary>
    private static double OnSmallSpeakers(Recording sound)
    {
        var loudness = Loudness.Of(Thin(sound.Left), Thin(sound.Right));
        return sound.LoopStart is null ? loudness.Loudest : loudness.Mean;

        static float[] Thin(float[] samples)
        {
            var (first, second) = (new Filter(200, 0.54), new Filter(200, 1.3));
            return Array.ConvertAll(samples, sample => second.Next(first.Next(sample).High).High);
        }
    }

    /// <summary>Whether one can hum it: how often a tune goes on by a step, and how many half tones it spans.</summary>
    private static string Tune(CueScore cue)
    {
        int[] pitches =
        [
            .. cue.Notes.Where(note => note.Part == "tune")
                .SelectMany(note => note.Slurs.Select(slur => note.Pitch + slur.HalfTones).Prepend(note.Pitch)),
        ];
        int[] ways = [.. pitches.Zip(pitches.Skip(1), (from, to) => Math.Abs(to - from)).Where(way => way > 0)];
        return ways.Length < 20 ? ""
            : $"; {100 * ways.Count(way => way <= 2) / ways.Length} % of the tune are steps, over {pitches.Max() - pitches.Min()}";
    }

    /// <summary>How loud each part is while it plays, in decibels below the loudest.</summary>
    private static IEnumerable<string> Balance(CueScore cue)
    {
        var parts = cue.Notes.GroupBy(note => note.Part).Select(part => (part.Key, Level: LevelOf([.. part]))).ToList();
        return parts.Select(part => $"{part.Key} {part.Level - parts.Max(other => other.Level):0}");
    }

    private static double LevelOf(Note[] notes)
    {
        var energy = notes.GroupBy(note => (note.Instrument, note.Pitch, note.Seconds, note.Slurs)).Sum(alike =>
        {
            var samples = alike.Key.Instrument.Play(alike.Key.Pitch, alike.Key.Seconds, 0, alike.Key.Slurs);
            return samples.Length * alike.Sum(note => Math.Pow(10, (Loudness.Of(samples).Mean + note.Level) / 10));
        });
        var seconds = notes.SelectMany(note => Enumerable.Range((int)note.Start, 1 + (int)note.Seconds));
        return 10 * Math.Log10(energy / seconds.Distinct().Count());
    }

    private static void Save(string file, short[] stereo)
    {
        using var writer = new BinaryWriter(File.Create(file));
        var samples = MemoryMarshal.AsBytes(stereo.AsSpan());
        writer.Write("RIFF"u8);
        writer.Write(36 + samples.Length);
        writer.Write("WAVEfmt "u8);
        // Its size; plain samples, two channels; frames and bytes a second; bytes a frame, bits a sample.
        writer.Write(MemoryMarshal.AsBytes<int>([16, 1 | 2 << 16, Signal.Rate, 4 * Signal.Rate, 4 | 16 << 16]));
        writer.Write("data"u8);
        writer.Write(samples.Length);
        writer.Write(samples);
    }
}
