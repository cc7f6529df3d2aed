/*
 * Turns a score file into cues that can be recorded. Read goes through the lines in order: each
 * "cue" line opens a new reader, and Add sorts the lines below it into sections, takes and a loop.
 * Arrange runs only after the last line, since further names, takes and the loop may stand
 * anywhere below the cue. Settings come down from earlier lines, but a line's own value wins.
 */
using Tarnel.Engine.Documents;

namespace Tarnel.Content.Sounds;

/// <summary>Reads one cue: its sections, which are played in the order written, and their parts.</summary>
internal sealed class ScoreReader
{
    /// <summary>
    /// Begins with an unnamed section for parts written before any "section". _takes and _loopsFrom
    /// hold indexes into this list.
    /// </summary>
    private readonly List<(string Name, List<ScoreLine> Lines)> _sections = [("", [])];
    private readonly List<Token> _otherNames = [];

    /// <summary>The first section of each take.</summary>
    private readonly List<int> _takes = [0];
    private int? _loopsFrom;

    private List<ScoreLine> Lines => _sections[^1].Lines;

    public static Score Read(string file, Dictionary<string, Instrument> instruments)
    {
        var cues = new List<(ScoreLine Head, ScoreReader Body)>();
        ScoreLine? defaults = null;
        foreach (var line in ScoreLine.ReadAll(file))
        {
            // A second "defaults" line keeps what the first gave unless it sets it anew; cues
            // above it stay as they were.
            if (line.Head.Text == "defaults") defaults = line.Inherit(defaults);
            else if (line.Head.Text == "cue") cues.Add((line.Inherit(defaults), new ScoreReader()));
            else if (cues.Count > 0) cues[^1].Body.Add(line);
            else throw line.Head.Error("a line \"cue NAME\" must come first");
        }
        return new Score(file, [.. cues.SelectMany(cue => cue.Body.Arrange(cue.Head, instruments))]);
    }

    private void Add(ScoreLine line)
    {
        switch (line.Head.Text)
        {
            case "section":
                line.RefuseOthers();
                _sections.Add((line.Name.Text, []));
                break;
            case "also":
                _otherNames.AddRange(line.Words.SelectMany(Names));
                break;
            case "take":
                line.RefuseOthers();
                _takes.Add(_sections.Count);
                _sections.Add(("", []));
                break;
            case "loop":
                _loopsFrom = _sections.Count;
                _sections.Add(("", []));
                break;
            case "again":
                AddAgain(line);
                break;
            default:
                if (line.Notes.Count == 0)
                    throw line.Head.Error($"\"{line.Head.Text}\" has no notes; they follow a colon");
                // Leaves out the current section, so two lines of one part within it don't take
                // each other's settings. The line found has inherited in its turn, so a setting
                // goes on from section to section until replaced.
                Lines.Add(line.Inherit(Latest(line.Head.Text, _sections.SkipLast(1))));
                break;
        }
    }

    /// <summary>"CRY_002..011" stands for ten names.</summary>
    private static IEnumerable<Token> Names(Token word)
    {
        if (word.Text.Split("..") is not [var first, var last]) return [word];
        var stem = first.TrimEnd([.. "0123456789"]);
        if (!int.TryParse(first[stem.Length..], out var low) || !int.TryParse(last, out var high) || high < low)
            throw word.Error($"\"{word.Text}\" is no row of names; write it as CRY_002..011");
        // Keeps the width of the first number: CRY_002 gives the stem CRY_ and the format 000, so
        // 2 becomes CRY_002 and 11 becomes CRY_011.
        return from number in Enumerable.Range(low, high - low + 1)
               select word with { Text = stem + number.ToString(new string('0', first.Length - stem.Length)) };
    }

    private void AddAgain(ScoreLine line)
    {
        // Both are removed from the line here, because Repeat hands on whatever settings are left
        // to the new part.
        var (from, newName) = (line.Take("from"), line.Take("as"));
        var sections = _sections.FindAll(section => from is not { } name || section.Name == name.Text);
        foreach (var name in line.Words)
        {
            var known = sections.SelectMany(section => section.Lines).Select(part => part.Head.Text);
            var original = Latest(name.Text, sections)
                ?? throw name.Error($"there is no \"{name.Text}\" to play again{NearMiss.Hint(name.Text, known)}");
            Lines.Add(line.Repeat(original, newName ?? name));
        }
    }

    private static ScoreLine? Latest(string part, IEnumerable<(string Name, List<ScoreLine> Lines)> sections) =>
        sections.SelectMany(section => section.Lines).LastOrDefault(line => line.Head.Text == part);

    /// <summary>Each take in its turn; "takes" plays what is written so often, never quite alike.</summary>
    private List<CueScore> Arrange(ScoreLine head, Dictionary<string, Instrument> instruments)
    {
        Token[] names = [head.Name, .. _otherNames];
        var times = (int)(head.Number("takes", 1, 8) ?? 1);
        if (_loopsFrom is not null && _takes.Count * times > 1) throw head.Name.Error("what repeats has one take");
        // With two written takes and takes=3 there are six: take / times gives 0, 0, 0, 1, 1, 1.
        // Each plays the sections from its written take's start up to the next one's, or to the
        // end.
        return
        [
            .. from take in Enumerable.Range(0, _takes.Count * times)
               let written = take / times
               let end = written + 1 < _takes.Count ? _takes[written + 1] : _sections.Count
               select Arrange(head, names, take, _takes[written]..end, instruments),
        ];
    }

    private CueScore Arrange(
        ScoreLine head, Token[] names, int take, Range sections, Dictionary<string, Instrument> instruments)
    {
        var cue = new CueScore(
            names,
            Category.Read(head.Find("category") ?? throw head.Name.Error("a cue needs a category")),
            head.Number("loudness", -30, 30) ?? 0,
            head.Number("room", 0.1f, 6) ?? 1,
            head.Number("air", 0, 12) ?? 0,
            head.Number("vary", 0, 6) ?? 0) { Take = take };
        var arranger = new Arranger(cue, head, instruments);
        // Refuses what nobody has asked for by now, so whatever reads the head must do so above.
        head.RefuseOthers();
        foreach (var index in Enumerable.Range(0, _sections.Count).Take(sections))
        {
            // Must come before Append, while Seconds is still the length of what precedes the
            // loop.
            if (index == _loopsFrom) cue.LoopStart = cue.Seconds;
            if (_sections[index].Lines.Count > 0) arranger.Append(_sections[index].Lines);
        }
        // The two are equal when nothing to play follows "loop"; without a loop, null equals no
        // length.
        if (cue.Notes.Count == 0 || cue.LoopStart == cue.Seconds) throw head.Name.Error("there is nothing to play");
        return cue;
    }
}
