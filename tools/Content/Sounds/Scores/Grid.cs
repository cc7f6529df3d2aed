namespace Tarnel.Content.Sounds;

/// <summary>A token with the time that it takes, the dashes after it included.</summary>
internal readonly record struct Cell(Token Token, double Start, double End);

/// <summary>The tokens of a line, placed in time: "-" holds the one before, "." is a rest.</summary>
internal sealed class Grid
{
    private readonly List<Cell> _cells = [];
    private bool _isResting = true;

    public IReadOnlyList<Cell> Cells => _cells;
    public double Seconds { get; private set; }

    /// <summary>The tokens of each bar share it evenly.</summary>
    public static Grid OfBars(List<Token> tokens, int beats, double beatSeconds)
    {
        var grid = new Grid();
        foreach (var bar in Bars(tokens))
        {
            if (4 * beats % bar.Count != 0) throw bar[0].Error($"{bar.Count} steps don't fit a bar of {beats} beats");
            foreach (var token in bar) grid.Add(token, beats * beatSeconds / bar.Count);
        }
        return grid;
    }

    /// <summary>Each token takes one step.</summary>
    public static Grid OfSteps(List<Token> tokens, double step, int times)
    {
        var grid = new Grid();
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
            else bars[^1].Add(token);
        }
        return bars.FindAll(bar => bar.Count > 0);
    }

    private void Add(Token token, double seconds)
    {
        var end = Seconds + seconds;
        if (token.Text == "-")
        {
            if (_isResting) throw token.Error("there is no note for \"-\" to hold");
            _cells[^1] = _cells[^1] with { End = end };
        }
        else if (!(_isResting = token.Text == ".")) _cells.Add(new Cell(token, Seconds, end));
        Seconds = end;
    }
}
