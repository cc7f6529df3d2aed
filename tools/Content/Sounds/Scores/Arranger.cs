namespace Tarnel.Content.Sounds;

/// <summary>Turns the lines of a cue's sections into its notes, and refuses those that would sound wrong.</summary>
internal sealed class Arranger(CueScore cue, ScoreLine head, Dictionary<string, Instrument> instruments)
{
    private const double Rounding = 1e-6;
    private const float Accent = 4, Ghost = -6;

    // A breath after a note takes so many seconds of it, and of a short one no more than this share. A plucked string
    // can't be slurred, but it is struck more softly.
    private const double Breath = 0.16, ShortBreath = 0.35;
    private const float Softer = -3;

    // Decibels of what falls on the first or the middle beat of a bar, and of what falls between two.
    private const float Strong = 1, Weak = -1.2f;

    // No player is exact: seconds and decibels to either side. Further takes of an effect mix their parts anew.
    private const float LooseTime = 0.007f, LooseLevel = 1.2f, LooseMix = 2.5f;

    private readonly double? _beat = 60.0 / head.Number("tempo", 20, 600);
    private readonly int _beats = (int)(head.Number("beats", 1, 12) ?? 4);
    private readonly float _step = head.Number("step", 0.005f, 10) ?? 0.1f;
    private readonly float _wet = head.Number("wet", 0, 1) ?? 0.2f;
    private readonly Harmony? _key = head.Find("key") is { } key ? Harmony.ReadKey(key) : null;
    private readonly Random _chance = new(1 + cue.Take);

    /// <summary>The same for all takes of a cue, so that no two of them play a note the same way.</summary>
    private readonly Random _ways = new(1);
    private List<(Cell Cell, Harmony Chord)> _chords = [];

    /// <summary>Where the latest single note begins, and what it has come to.</summary>
    private (double Start, double End) _phrase;

    /// <summary>A section is as long as its longest line. In bars, shorter ones repeat to fill it.</summary>
    public void Append(List<ScoreLine> lines)
    {
        var grids = lines.ToDictionary(line => line, GridOf);
        var seconds = grids.Values.Max(grid => grid.Seconds);
        var chords = lines.Find(line => line.Head.Text == "chords");
        _chords = chords is null ? [] : [.. Cells(chords).Select(cell => (cell, Harmony.ReadChord(cell.Token)))];
        foreach (var line in lines.Where(line => line != chords))
        {
            var part = new Part(line, instruments);
            var length = _beat is null ? grids[line].Seconds : seconds;
            foreach (var cell in Cells(line)) Play(part, cell, cell.Start / length);
        }
        foreach (var line in lines) line.RefuseOthers();
        cue.Seconds += seconds;

        IEnumerable<Cell> Cells(ScoreLine line) =>
            _beat is null ? grids[line].Cells : Repeat(line, grids[line], seconds);
    }

    private Grid GridOf(ScoreLine line) => _beat is { } beat
        ? Grid.OfBars(line.Notes, _beats, beat)
        : Grid.OfSteps(line.Notes, line.Number("step", 0.005f, 30) ?? _step, (int)(line.Number("times", 1, 200) ?? 1));

    private IEnumerable<Cell> Repeat(ScoreLine line, Grid grid, double seconds)
    {
        var (own, all) = (Bars(grid.Seconds), Bars(seconds));
        if (own == 0 || all % own != 0) throw line.Head.Error($"{own} bars don't fill a section of {all}");
        return from turn in Enumerable.Range(0, all / own)
               from cell in grid.Cells
               let offset = turn * grid.Seconds
               select cell with { Start = cell.Start + offset, End = cell.End + offset };

        int Bars(double time) => (int)Math.Round(time / _beat!.Value / _beats);
    }

    private void Play(Part part, Cell cell, double progress)
    {
        if (part.Instrument.IsHeld && IsSlurred(part, cell))
        {
            Slur(part, cell);
            return;
        }
        _phrase = (cell.Start, cell.Token.Text.Contains('+') ? double.NaN : cell.End);
        var text = cell.Token.Text.TrimStart('~');
        var level = part.Level + part.Swell * (float)progress + cell.Level + (text == cell.Token.Text ? 0 : Softer);
        (text, cell) = (text.TrimEnd('\''), cell with { End = EndOf(cell) });
        level += text[^1] switch { '!' => Accent, '?' => Ghost, _ => 0 };
        var names = text.TrimEnd('!', '?').Split('+').Select(name => cell.Token with { Text = name }).ToArray();
        var spans = names.Any(FollowsChord) ? ByChords(cell) : [(cell, null)];
        if (spans.Count == 0) throw cell.Token.Error($"\"{text}\" follows the chords, but there is none");
        foreach (var (span, chord) in spans)
        {
            var pitches = names.SelectMany(name => PitchesOf(name, part, span, chord)).ToArray();
            // Several notes together are as loud as one.
            var share = level - 10 * MathF.Log10(pitches.Length);
            foreach (var (index, pitch) in pitches.Index()) Add(part, pitch, span, index * part.Strum, share);
        }
    }

    private static double EndOf(Cell cell) => cell.Token.Text.EndsWith('\'')
        ? cell.End - Math.Min(Breath, ShortBreath * (cell.End - cell.Start))
        : cell.End;

    private bool IsSlurred(Part part, Cell cell)
    {
        var text = cell.Token.Text;
        if (text is ['~', _, ..]) return true;
        if (part.Legato == 0 || !char.IsAsciiLetterUpper(text[0]) || text[^1] == '!' || text.Contains('+')
            || Weight(cell.Start) == Strong || !HasNoteBefore(part, cell))
        {
            return false;
        }
        var last = cue.Notes[^1];
        var pitch = Pitch.Read(cell.Token with { Text = text.Trim('\'', '?') }) + part.Shift;
        var step = Math.Abs(pitch - last.Pitch - last.Slurs.LastOrDefault().HalfTones);
        return step > 0 && step <= part.Legato;
    }

    private bool HasNoteBefore(Part part, Cell cell) =>
        cue.Notes.Count > 0 && cue.Notes[^1].Part == part.Name && Math.Abs(_phrase.End - cell.Start) < Rounding;

    /// <summary>The note before goes on to this one, and isn't blown or bowed anew.</summary>
    private void Slur(Part part, Cell cell)
    {
        if (!HasNoteBefore(part, cell))
            throw cell.Token.Error($"there is no note for {cell.Token.Text} to come from");
        var last = cue.Notes[^1];
        var name = cell.Token with { Text = cell.Token.Text.Trim('~', '\'', '!', '?') };
        var pitch = Pitch.Read(name) + part.Shift;
        Check(name, pitch, cell);
        cue.Notes[^1] = last with
        {
            Seconds = Math.Round(EndOf(cell) - _phrase.Start, 3),
            Slurs = [.. last.Slurs, new Slur(cell.Start - _phrase.Start, pitch - last.Pitch)],
        };
        _phrase.End = cell.End;
    }

    private static bool FollowsChord(Token name) => name.Text == "*" || int.TryParse(name.Text, out _);

    /// <summary>What follows the chords is played anew where they change.</summary>
    private List<(Cell Span, Harmony? Chord)> ByChords(Cell cell) =>
    [
        .. from chord in _chords
           let span = new Cell(cell.Token, Math.Max(cell.Start, chord.Cell.Start), Math.Min(cell.End, chord.Cell.End))
           where span.End - span.Start > Rounding
           select (span, (Harmony?)chord.Chord),
    ];

    private IEnumerable<int> PitchesOf(Token name, Part part, Cell span, Harmony? chord)
    {
        if (name.Text == "x") return [part.Instrument.Pitch + part.Shift];
        if (name.Text == "*") return chord!.Voicing(part.Low + part.Shift);
        if (int.TryParse(name.Text, out var degree))
            return [chord!.Degree(degree, part.Low) + part.Shift ?? throw name.Error($"a chord has no note {degree}")];
        var pitch = Pitch.Read(name) + part.Shift;
        Check(name, pitch, span);
        return [pitch];
    }

    private void Check(Token name, int pitch, Cell cell)
    {
        var chords = ByChords(cell);
        if (_key is not null && !_key.Has(pitch) && !chords.Exists(under => under.Chord!.Has(pitch)))
            throw name.Error($"{name.Text} is neither in the key of {_key.Name} nor in its chord");
        foreach (var (span, chord) in chords)
        {
            if (chord!.Clashes(pitch) && span.End - span.Start > _beat + Rounding)
                throw name.Error($"{name.Text} clashes with {chord.Name} for more than a beat");
        }
    }

    private void Add(Part part, int pitch, Cell span, float delay, float level)
    {
        var start = cue.Seconds + part.At + span.Start + delay;
        if (_beat is not null)
        {
            start = Math.Max(0, start - part.Instrument.Lead + Stray(LooseTime));
            level += Weight(span.Start) + Stray(LooseLevel);
        }
        else if (cue.Take > 0) level += Stray(LooseMix);
        cue.Notes.Add(new Note(part.Name, part.Instrument, pitch, start, Math.Round(span.End - span.Start, 3))
        {
            Level = level,
            Pan = Math.Clamp(part.Pan + Stray(part.Spread), -1, 1),
            Wet = _wet * part.Wet,
            // An effect of many takes never comes back to a way that an earlier one had.
            Take = _ways.Next(part.Instrument.Takes) + part.Instrument.Takes * cue.Take,
            Repeats = cue.LoopStart is not null,
        });
    }

    private float Weight(double start)
    {
        var halfBeats = Math.Round(2 * start / _beat!.Value, 3);
        return halfBeats % 2 != 0 ? Weak : halfBeats % _beats == 0 ? Strong : 0;
    }

    private float Stray(float most) => most * (2 * _chance.NextSingle() - 1);
}
