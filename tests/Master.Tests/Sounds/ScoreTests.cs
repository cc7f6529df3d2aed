/*
 * Writes scores as text into a temporary content root and looks at what becomes of them. Read only
 * parses a score and returns its first cue, for tests of notes; Recording renders such a cue, for
 * tests of sound; Run carries out the whole SoundStep and returns its job, for tests of problems
 * and written sheets. Put and SheetFile know where scores and sheets lie below the root.
 */
using System.Numerics;
using Tarnel.Content;
using Tarnel.Content.Sounds;
using Tarnel.Content.Tables;
using Tarnel.Content.Tables.Rules;
using Tarnel.Engine.Content;
using Tarnel.Engine.Sound;

namespace Tarnel.Master.Tests;

public sealed class ScoreTests : IDisposable
{
    private const string Tune = "cue TUNE category=BGM key=C-major tempo=60\n";
    private const string Effect = "cue TAP category=SYSTEM_SE\n";

    private readonly TemporaryFolder _root = new();

    public ScoreTests()
    {
        var shipped = new ContentJob(ContentJob.FindRoot(AppContext.BaseDirectory)).Source;
        // The scores below name instruments without defining them, so the shipped definitions have
        // to be in the folder before any is read.
        Put("_instruments", File.ReadAllText(Path.Combine(shipped, "sounds/_instruments.score")));
    }

    public void Dispose() => _root.Dispose();

    [Fact]
    public void BarsHoldsChordsAndRepeatsBecomeNotes()
    {
        var cue = Read(Tune + """
            section A
              chords: C | F G/B
              tune by=harp: E4 - . G4
                | - A4 B4+D5 -
              bass low=C2: 1 5
            loop
            section B
              again chords
              again tune shift=12
              harp low=A3: * | .
            """);

        // Two sections of two bars with four beats each make 16 seconds; the loop begins with the
        // second section.
        Assert.Equal((16, 8), (cue.Seconds, cue.LoopStart));
        // The hold that opens the second bar carries G4 over the bar line: 67@3+2. Section B plays
        // the tune 8 seconds later and 12 half tones higher, so 64@0+2 comes back as 76@8+2.
        Assert.Equal("64@0+2 67@3+2 69@5+1 71@6+2 74@6+2 76@8+2 79@11+2 81@13+1 83@14+2 86@14+2", Notes("tune"));
        // One bar of bass serves both bars of chords, and its degrees follow the chord of the
        // moment: 1 and 5 are C2 and G2 over C, then F2 over F and D3 over G/B.
        Assert.Equal("36@0+2 43@2+2 41@4+2 50@6+2", Notes("bass"));
        Assert.Equal("60@8+4 64@8+4 67@8+4", Notes("harp"));

        string Notes(string part) => string.Join(' ',
            cue.Notes.Where(note => note.Part == part).Select(note => $"{note.Pitch}@{note.Start:0}+{note.Seconds}"));
    }

    [Fact]
    public void APhraseIsSlurredBreathesAndGrowsAndABarCanBeRepeated()
    {
        var cue = Read(Tune + """
            flute: p< C4 ~G4 E4' . | f C4 D4 E4 F4 | %
            reed legato=2: C4 D4 E4 G4 | C4 E4 F4! . | .
            """);

        // The slurred G4 is no note of its own: C4 lasts both beats and moves up by 7 half tones.
        // The breath after E4 cuts it from 1 to 0.84 seconds, and the last four notes are the bar
        // that "%" repeats.
        Assert.Equal("60@0+2~7 64@2+0.84 60@4+1 62@5+1 64@6+1 65@7+1 60@8+1 62@9+1 64@10+1 65@11+1", Notes("flute"));
        // With legato=2, C4 and D4 become one note. E4 and G4, three half tones apart, stay two,
        // and so does F4 with its "!", though E4 is only one away.
        Assert.Equal("60@0+2~2 64@2+1 67@3+1 60@4+1 64@5+1 65@6+1", Notes("reed"));
        // The slur counts as one note, so the first three levels are those of C4, E4 and the C4
        // marked f.
        var levels = cue.Notes.Where(note => note.Part == "flute").Select(note => note.Level).ToArray();
        Assert.True(levels[0] + 1 < levels[1] && levels[1] + 1 < levels[2], "from soft to loud");

        string Notes(string part) => string.Join(' ', cue.Notes.Where(note => note.Part == part).Select(note =>
            $"{note.Pitch}@{note.Start:0}+{note.Seconds}{string.Concat(note.Slurs.Select(to => "~" + to.HalfTones))}"));
    }

    [Theory]
    [InlineData(Tune + "harp: C4 D4\n | F#4", 3, "F#4 is neither in the key of C-major nor in its chord")]
    [InlineData(Tune + "chords: C\nharp: F4 E4", 3, "F4 clashes with C for more than a beat")]
    [InlineData(Tune + "harp: C4 D4 E4", 2, "3 steps don't fit a bar of 4 beats")]
    [InlineData(Tune + "chords: C | F | G\nharp: 1 | 5", 3, "2 bars don't fill a section of 3")]
    [InlineData(Tune + "chords: Cmaj9\nharp: 1", 2, "\"Cmaj9\" is no chord; did you mean \"Cmaj7\"?")]
    [InlineData(Tune + "harp: 1", 2, "\"1\" follows the chords, but there is none")]
    [InlineData(Tune + "harp: . -", 2, "there is no note for \"-\" to hold")]
    [InlineData(Tune + "flute: C4 . ~D4 -", 2, "there is no note for ~D4 to come from")]
    [InlineData(Tune + "flute: % | C4", 2, "\"%\" has no bar to repeat")]
    [InlineData(Tune + "also CRY..9\nflute: C4", 2, "\"CRY..9\" is no row of names")]
    [InlineData(Tune + "take\nharp: C4\nloop\nharp: C4", 1, "what repeats has one take")]
    [InlineData(Tune + "harp: C4\nloop", 1, "there is nothing to play")]
    [InlineData(Tune + "again harp", 2, "there is no \"harp\" to play again")]
    [InlineData(Effect + "hrap: C4", 2, "there is no instrument \"hrap\"; did you mean \"harp\"?")]
    [InlineData(Effect + "harp levle=3: C4", 2, "\"harp\" has no setting \"levle\"; did you mean \"level\"?")]
    [InlineData(Effect + "harp pan=2: C4", 2, "pan is a number from -1 to 1, not \"2\"")]
    [InlineData(Effect + "harp: H4", 2, "\"H4\" is no note")]
    [InlineData(Effect + "harp: C4\n" + Effect + "harp: C4", 3, "se_test has TAP already")]
    [InlineData(Effect + "harp: . C4", 1, "TAP begins with silence")]
    [InlineData("cue TAP category=SYSTEM_SE loudness=4\nwood: x", 1, "TAP clips")]
    [InlineData("cue TAP category=SYSTEM_SE loudness=6\nflute: C5 - -", 1, "TAP is -12 LUFS loud; SYSTEM_SE goes")]
    [InlineData("cue TAP category=BGM loudness=-9\nflute: C5 - -", 1, "TAP is -28 LUFS loud; BGM goes")]
    [InlineData(Tune + "loop\nflute: C5 . . . | . | . | .", 1, "TUNE has a moment that is")]
    public void FaultsAreToldWithTheirLineAndLeaveNoSheet(string score, int line, string text)
    {
        Put("se_test", score);
        var job = Run();

        // Exactly one: a fault must not draw further problems after it.
        var problem = Assert.Single(job.Problems);
        Assert.StartsWith(text, problem.Text);
        Assert.Equal(line, problem.Line);
        Assert.False(File.Exists(SheetFile("se_test")));
    }

    [Theory]
    [InlineData("harp")]
    [InlineData("bass")]
    [InlineData("flute")]
    [InlineData("horn")]
    [InlineData("musicBox")]
    public void InstrumentsAreInTuneToATenthOfAHalfTone(string instrument)
    {
        var sound = new Recording(Read(Effect + $"{instrument} step=1: A4")).Left;

        // A step is a thirtieth of a half tone, as 360 of them make an octave. The search covers a
        // half tone to each side of A4, and 3 steps are the tenth that is allowed.
        var strongest = Enumerable.Range(-30, 61).MaxBy(step => Strength(440 * Math.Pow(2, step / 360.0)));
        Assert.InRange(strongest, -3, 3);

        // The size of a single Fourier term at this frequency, over 9,600 samples. The first 4,800
        // are left out, so the very start of the note has no say.
        double Strength(double hertz) => Enumerable.Range(4800, 9600)
            .Select(i => Complex.FromPolarCoordinates(sound[i], Math.Tau * hertz * i / Signal.Rate))
            .Aggregate(Complex.Add).Magnitude;
    }

    [Fact]
    public void LoudnessIsMeasuredAsTheStandardSays()
    {
        // An amplitude of 0.1 is 20 dB below full scale, and the same sine in both channels makes
        // up for the 3 dB that one alone would lack.
        var sine = Enumerable.Range(0, Signal.Rate)
            .Select(i => 0.1f * (float)Math.Sin(Math.Tau * 997 * i / Signal.Rate)).ToArray();

        Assert.Equal(-20, Loudness.Of(sine, sine).Mean, 0.1);
    }

    [Fact]
    public void ALoopSoundsAsIfItsBarsWereWrittenOutAgainAndAgain()
    {
        // The last note rings over the loop's end, the one before the loop must not come back.
        const string Head = "cue A category=EVENT_SE step=0.25 room=1\nbell: C4\n";
        var loop = new Recording(Read(Head + "loop\nbell: E5 . G5"));
        var written = new Recording(Read(Head + "section B\nbell times=16: E5 . G5"));

        var (start, end) = (loop.LoopStart!.Value, loop.Left.Length);
        // The two recordings may differ in their overall level, so the loop is scaled by the ratio
        // of the peaks before they are compared.
        var gain = Signal.Peak(written.Left) / Signal.Peak(loop.Left);
        // Compares the loop with the second and third pass of the written bars. The first is no
        // measure, since no G5 from an earlier pass rings into it yet.
        var error = Enumerable.Range(0, 2 * (end - start))
            .Max(i => Math.Abs(written.Left[end + i] - gain * loop.Left[start + i % (end - start)]));
        Assert.InRange(error, 0, 0.001);
    }

    [Fact]
    public void OnlyWhatChangedIsRenderedAgain()
    {
        Put("se_one", "cue ONE category=SYSTEM_SE\nalso UNO EIN_08..11\nchime: C5");
        Put("bgm_two", "cue TWO category=BGM\nloop\nflute: C5 - D5 -");
        Assert.Empty(Run().Problems);
        var sheet = CueSheet.Read(File.ReadAllBytes(SheetFile("se_one")));
        Assert.Equal(("SYSTEM_SE", null), (sheet.Find("UNO")!.Category, sheet.Find("ONE")!.LoopStart));
        // EIN_08..11 stands for a row of names, EIN_10 among them, and all lead to the same cue.
        Assert.Same(sheet.Find("ONE"), sheet.Find("EIN_10"));

        File.WriteAllText(SheetFile("se_one"), "left alone");
        File.WriteAllText(SheetFile("bgm_two"), "older than its score");
        // An hour back is before its score was written, so this sheet is due again. The other is
        // newer than its score and has to keep even a text that is no sheet.
        File.SetLastWriteTimeUtc(SheetFile("bgm_two"), DateTime.UtcNow.AddHours(-1));
        Run();

        Assert.Equal("left alone", File.ReadAllText(SheetFile("se_one")));
        Assert.NotNull(CueSheet.Read(File.ReadAllBytes(SheetFile("bgm_two"))).Find("TWO")!.LoopStart);
    }

    [Fact]
    public void ACueHasAsManyRecordingsAsItIsPlayedAndNoTwoAreAlike()
    {
        Put("se_test", $"cue KNOCK category=SYSTEM_SE takes=2\nwood: x\ntake\nwood: A4\n{Effect}wood: x");
        Assert.Empty(Run().Problems);

        var sheet = CueSheet.Read(File.ReadAllBytes(SheetFile("se_test")));
        Assert.Single(sheet.Find("TAP")!.Takes);
        // Two written takes, each recorded twice, make 4. Distinct would compare byte arrays by
        // reference, so they are compared as text.
        Assert.Equal(4, sheet.Find("KNOCK")!.Takes.Select(Convert.ToBase64String).Distinct().Count());
    }

    [Fact]
    public void RowsMayOnlyNameCuesAndSheetsThatHaveAScore()
    {
        Put("se_test", Effect + "wood: x");
        var tables = new TableSet();
        Add("MasterQuestStage", "Bgm", "TAP");
        Add("MasterQuestStage", "Bgm", "TAPP");
        Add("MasterEnemy", "SeCueSheet", "se_test");
        Add("MasterEnemy", "SeCueSheet", "TAP");
        Add("MasterVoiceLabelEnemy", "VoiceLabel7", "GROWL");

        var problems = CueRules.Check(tables, new ScoreFolder(new ContentJob(_root.Path)));
        // TAP is a cue and se_test a sheet, so Bgm may name the one and SeCueSheet the other. What
        // remains is TAPP, which is no cue, TAP where a sheet is wanted, and GROWL, which has no
        // score. The name is taken from between the first two apostrophes of the problem's text.
        Assert.Equal(["GROWL", "TAP", "TAPP"], problems.Select(problem => problem.Text.Split('\'')[1]).Order());

        void Add(string table, string column, string value) =>
            tables[table].Add(new SourceRow(MasterTables.All[table], table, 1) { Values = { [column] = value } });
    }

    private void Put(string sheet, string text) =>
        File.WriteAllText(
            $"{Directory.CreateDirectory(Path.Combine(_root.Path, "content/sounds"))}/{sheet}.score", text);

    private string SheetFile(string sheet) =>
        Path.Combine(_root.Path, "artifacts/content", CueSheet.AddressOf(sheet) + CueSheet.Extension);

    /// <summary>
    /// Fails at once if the score has a problem, so it suits only sound scores. For Scores[0] to be
    /// se_test, the folder must not list _instruments as a score before it.
    /// </summary>
    private CueScore Read(string score)
    {
        Put("se_test", score);
        var folder = new ScoreFolder(new ContentJob(_root.Path));
        Assert.Empty(folder.Problems);
        return folder.Scores[0].Cues[0];
    }

    /// <summary>
    /// Each call has a new job, so problems don't carry over from one run to the next, while the
    /// scores and sheets in the folder do.
    /// </summary>
    private ContentJob Run()
    {
        var job = new ContentJob(_root.Path);
        new SoundStep().Run(job);
        return job;
    }
}
