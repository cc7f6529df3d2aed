/*
 * Turns a line's tokens into cells with a start and an end in seconds. OfBars and OfSteps split
 * the tokens with Bars and pass them in order to Add, which moves Seconds on by each step, so
 * Seconds is the current position while building and the whole length afterwards.
 */
namespace Tarnel.Content.Sounds;

/// <summary>A token with the time that it takes, the dashes after it included, and with its decibels.</summary>
internal readonly record struct Cell(Token Token, double Start, double End, float Level = 0);

/// <summary>The tokens of a line, placed in time: "-" holds the one before, "." is a rest.</summary>
internal sealed class Grid
{
    private readonly List<Cell> _cells = [];
    private readonly List<Dynamic> _dynamics = [];
    private bool _isResting = true;

    /// <summary>
    /// Levels are worked out on reading, since a moving mark needs the one after it, which Add may
    /// not have seen yet.
    /// </summary>
    public IEnumerable<Cell> Cells =>
        _cells.Select(cell => cell with { Level = Dynamic.LevelAt(_dynamics, cell.Start) });

    public double Seconds { get; private set; }

    /// <summary>The tokens of each bar share it evenly.</summary>
    public static Grid OfBars(List<Token> tokens, int beats, double beatSeconds)
    {
        var grid = new Grid();
        foreach (var bar in Bars(tokens))
        {
            var steps = bar.Count(token => !Dynamic.Is(token));
            // Steps must divide the bar's quarter beats: 4 beats make 16, so 8 steps fit and 3
            // don't. A bar of nothing but dynamics has 0 steps and is refused before the division.
            if (steps == 0 || 4 * beats % steps != 0)
                throw bar[0].Error($"{steps} steps don't fit a bar of {beats} beats");
            foreach (var token in bar) grid.Add(token, beats * beatSeconds / steps);
        }
        return grid;
    }

    /// <summary>Each token takes one step.</summary>
    public static Grid OfSteps(List<Token> tokens, double step, int times)
    {
        var grid = new Grid();
        // Marks repeat with the notes, and a "-" that opens a turn holds the last note of the turn
        // before.
        foreach (var token in Enumerable.Repeat(Bars(tokens), times).SelectMany(bars => bars.SelectMany(bar => bar)))
            grid.Add(token, step);
        return grid;
    }

    private static List<List<Token>> Bars(List<Token> tokens)
    {
        List<List<Token>> bars = [[]];
        foreach (var token in tokens)
        {
            if (token.Text == "|") bars.Add([]);
            else if (token.Text == "%") bars[^1].AddRange(Before(token, bars));
            else bars[^1].Add(token);
        }
        // Empty bars are dropped, so a bar line at either end or a doubled one changes nothing.
        return bars.FindAll(bar => bar.Count > 0);

        static List<Token> Before(Token sign, List<List<Token>> bars) =>
            bars.SkipLast(1).LastOrDefault(bar => bar.Count > 0)
            ?? throw sign.Error("\"%\" has no bar to repeat");
    }

    private void Add(Token token, double seconds)
    {
        if (Dynamic.Is(token))
        {
            _dynamics.Add(Dynamic.Read(token, Seconds));
            return;
        }
        var end = Seconds + seconds;
        if (token.Text == "-")
        {
            // This also refuses a "-" that opens the line, and so ensures that there is a last
            // cell to lengthen.
            if (_isResting) throw token.Error("there is no note for \"-\" to hold");
            _cells[^1] = _cells[^1] with { End = end };
        }
        else if (!(_isResting = token.Text == ".")) _cells.Add(new Cell(token, Seconds, end));
        Seconds = end;
    }
}
