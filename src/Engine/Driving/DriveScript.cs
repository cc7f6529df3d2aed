using System.Globalization;
using System.Text;

namespace Tarnel.Engine.Driving;

/// <summary>One line of a drive: what to do, with what.</summary>
public sealed record DriveStep(string Place, string Verb, IReadOnlyList<string> Words)
{
    public override string ToString() =>
        string.Join(
            ' ', Words.Prepend(Verb).Select(w => w.Length == 0 || w.AsSpan().ContainsAny(' ', '#') ? $"\"{w}\"" : w));

    /// <summary>The number at that place of the line.</summary>
    internal float Number(int index) =>
        float.TryParse(Words[index], NumberStyles.Float, CultureInfo.InvariantCulture, out var value) && value >= 0
            ? value
            : throw new DriveException($"{Place}: \"{Words[index]}\" is no number of 0 or more");
}

/// <summary>A list of steps to play against the program, read from text with one step a line.</summary>
public sealed record DriveScript(IReadOnlyList<DriveStep> Steps)
{
    public static DriveScript Load(string file) => Parse(File.ReadAllText(file), file);

    public static DriveScript Parse(string text, string name = "drive")
    {
        var steps = new List<DriveStep>();
        var line = 0;
        foreach (var content in text.EnumerateLines())
        {
            line++;
            var place = $"{name}:{line}";
            var words = Split(content, place);
            if (words.Count == 0) continue;
            var step = new DriveStep(place, words[0], words[1..]);
            DriveVerb.Check(step);
            steps.Add(step);
        }
        return new DriveScript(steps);
    }

    /// <summary>One script for each start of the program: a "restart" ends one with "quit".</summary>
    public IEnumerable<DriveScript> Runs()
    {
        var run = new List<DriveStep>();
        foreach (var step in Steps)
        {
            run.Add(step.Verb == "restart" ? step with { Verb = "quit" } : step);
            if (step.Verb != "restart") continue;
            yield return new DriveScript(run);
            run = [];
        }
        yield return new DriveScript(run);
    }

    /// <summary>
    /// Cuts a line into words; a text in quotes is one, with \" and \\ for a quote and a backslash in it.
    /// </summary>
    private static List<string> Split(ReadOnlySpan<char> line, string place)
    {
        var words = new List<string>();
        var word = new StringBuilder();
        for (var i = 0; i < line.Length; i++)
        {
            if (char.IsWhiteSpace(line[i])) continue;
            if (line[i] == '#') break;
            word.Clear();
            if (line[i] == '"')
            {
                while (++i < line.Length && line[i] != '"')
                {
                    if (line[i] == '\\' && i + 1 < line.Length) i++;
                    word.Append(line[i]);
                }
                if (i >= line.Length) throw new DriveException($"{place}: a text lacks its closing quote");
            }
            else
            {
                for (; i < line.Length && !char.IsWhiteSpace(line[i]); i++) word.Append(line[i]);
            }
            words.Add(word.ToString());
        }
        return words;
    }
}
