/*
 * Reads the instruments, then each score in the folder, and gathers what is wrong in Problems
 * instead of stopping at the first error. All the work is done in the constructor; without the
 * folder the lists stay empty.
 */
using Tarnel.Engine.Documents;

namespace Tarnel.Content.Sounds;

/// <summary>All scores of content/sounds/, played by the instruments of its "_instruments.score".</summary>
internal sealed class ScoreFolder
{
    public ScoreFolder(ContentJob job)
    {
        var folder = Path.Combine(job.Source, "sounds");
        InstrumentsFile = Path.Combine(folder, "_instruments.score");
        if (!Directory.Exists(folder)) return;
        Dictionary<string, Instrument> instruments = [];
        // No score can be read without instruments, so a failure here leaves only its own problem.
        if (!Try(() => instruments = Instrument.ReadAll(InstrumentsFile))) return;
        var files = Directory.GetFiles(folder, "*.score").Except([InstrumentsFile]).Order(StringComparer.Ordinal);
        foreach (var file in files) Try(() => Add(ScoreReader.Read(file, instruments)));
    }

    public string InstrumentsFile { get; }
    public List<Score> Scores { get; } = [];
    public List<Problem> Problems { get; } = [];

    /// <summary>The sheet that holds each cue.</summary>
    public Dictionary<string, string> Sheets { get; } = [];

    private void Add(Score score)
    {
        // Takes share their names, so only the first is entered; a second would clash with itself.
        foreach (var name in score.Cues.Where(cue => cue.Take == 0).SelectMany(cue => cue.Names))
        {
            if (!Sheets.TryAdd(name.Text, score.Sheet))
                throw name.Error($"{Sheets[name.Text]} has {name.Text} already");
        }
        Scores.Add(score);
    }

    /// <summary>
    /// Only document errors become problems; other exceptions go on to the caller.
    /// </summary>
    private bool Try(Action read)
    {
        try
        {
            read();
            return true;
        }
        catch (DocumentException e)
        {
            Problems.Add(new Problem(e.File, e.Line, e.What));
            return false;
        }
    }
}
