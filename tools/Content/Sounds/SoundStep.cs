/*
 * Brings the cue sheets up to date with their scores. Run stops if the folder has problems, picks
 * the stale scores, has Record render and check their cues on several threads, and lets SheetOf
 * join the takes before it writes. A cue with faults is missing from what Record returns, and Run
 * goes by that.
 */
using System.Collections.Concurrent;
using System.Text.Json;
using Tarnel.Engine.Sound;

namespace Tarnel.Content.Sounds;

/// <summary>Renders each score in content/sounds/ to a cue sheet, and lists all cues in the key table.</summary>
public sealed class SoundStep : IContentStep
{
    public void Run(ContentJob job)
    {
        var folder = new ScoreFolder(job);
        job.Problems.AddRange(folder.Problems);
        if (folder.Problems.Count > 0) return;

        // A change of how they are played changes them all.
        var own = new DirectoryInfo(Path.Combine(job.Source, "../tools/Content/Sounds"));
        var players = own.Exists ? own.GetFiles("*.cs", SearchOption.AllDirectories).Select(file => file.FullName) : [];
        string[] shared = [folder.InstrumentsFile, .. players];
        var stale = folder.Scores.FindAll(score => job.IsStale(FileOf(score), [score.File, .. shared]));

        var cues = Record(stale.SelectMany(score => score.Cues), job.Problems);
        // One faulty cue holds back the whole sheet of its score, while sheets of other scores are
        // still written.
        foreach (var score in stale.Where(score => score.Cues.TrueForAll(cues.ContainsKey)))
            job.Write(FileOf(score), SheetOf(score, cues).Write());

        // Comes from the folder and not from what was recorded, so it is written even when no
        // score was stale.
        var keys = new { list = folder.Sheets.Select(entry => new SoundKeyTable.Entity(entry.Key, entry.Value)) };
        var table = SoundKeyTable.Address + ".json";
        job.Write(table, JsonSerializer.SerializeToUtf8Bytes(keys, JsonSerializerOptions.Web));
    }

    private static string FileOf(Score score) => CueSheet.AddressOf(score.Sheet) + CueSheet.Extension;

    /// <summary>
    /// Arrays are equal only if they are the same one: takes come together here because ScoreReader
    /// gives one names array to all takes of a cue.
    /// </summary>
    private static CueSheet SheetOf(Score score, ConcurrentDictionary<CueScore, Cue> cues) => new(
    [
        .. from takes in score.Cues.GroupBy(cue => cue.Names, cue => cues[cue])
           select takes.First() with { Takes = [.. takes.SelectMany(take => take.Takes)] },
    ]);

    /// <summary>Gives those without a fault.</summary>
    private static ConcurrentDictionary<CueScore, Cue> Record(IEnumerable<CueScore> scores, List<Problem> problems)
    {
        var cues = new ConcurrentDictionary<CueScore, Cue>();
        // One at a time to each thread: a tune takes as long as a hundred effects.
        var longestFirst = scores.OrderByDescending(score => score.Seconds);
        // With the longest first, no tune starts last and keeps one thread busy after the others
        // have run out of work.
        var queue = Partitioner.Create(longestFirst, EnumerablePartitionerOptions.NoBuffering);
        Parallel.ForEach(queue, new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount }, score =>
        {
            var sound = new Recording(score);
            Problem[] faults = [.. LevelRules.Check(sound)];
            lock (problems) problems.AddRange(faults);
            // Ends the work on this cue only; the others go on.
            if (faults.Length > 0) return;
            var channels = sound.IsNarrow ? 1 : 2;
            var samples = sound.Samples(channels);
            var file = score.IsLong
                ? OpusWriter.Write(samples, channels, sound.LoopStart, score.Category.BitRate)
                : QoaWriter.Write(samples, channels, Signal.Rate);
            var names = Array.ConvertAll(score.Names, name => name.Text);
            cues[score] = new Cue(names, score.Category.Name, [file], sound.LoopStart, score.Vary);
        });
        return cues;
    }
}
