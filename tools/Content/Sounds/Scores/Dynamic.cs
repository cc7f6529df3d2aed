namespace Tarnel.Content.Sounds;

/// <summary>"p" or "f" among the notes: how loud they are from there on, or how loud a change begins.</summary>
/// <param name="Start">Seconds.</param>
/// <param name="Level">Decibels.</param>
/// <param name="Moves">Written "p&lt;" or "f&gt;": from there it goes evenly to the next.</param>
internal readonly record struct Dynamic(double Start, float Level, bool Moves)
{
    private static readonly Dictionary<string, float> Levels =
        new() { ["pp"] = -9, ["p"] = -6, ["mp"] = -3, ["mf"] = 0, ["f"] = 2.5f, ["ff"] = 5 };

    public static bool Is(Token token) => Levels.ContainsKey(token.Text.TrimEnd('<', '>'));

    public static Dynamic Read(Token token, double start) =>
        new(start, Levels[token.Text.TrimEnd('<', '>')], token.Text[^1] is '<' or '>');

    public static float LevelAt(List<Dynamic> marks, double time)
    {
        var at = marks.FindLastIndex(mark => mark.Start <= time);
        if (at < 0) return 0;
        if (!marks[at].Moves || at + 1 == marks.Count) return marks[at].Level;
        var way = (time - marks[at].Start) / (marks[at + 1].Start - marks[at].Start);
        return float.Lerp(marks[at].Level, marks[at + 1].Level, (float)way);
    }
}
