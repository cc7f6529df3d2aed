using System.Globalization;
using Tarnel.Engine.Documents;

namespace Tarnel.Content.Sounds;

/// <summary>A word of a score, and where it stands.</summary>
internal readonly record struct Token(string Text, string File, int Line)
{
    public DocumentException Error(string what) => new(File, Line, what);
}

/// <summary>"head words setting=value: notes". Lines that begin with a bar line go on with the notes before.</summary>
internal sealed class ScoreLine(Token head)
{
    private readonly Dictionary<string, Token> _settings = [];
    private readonly HashSet<string> _asked = [];

    public Token Head => head;
    public List<Token> Words { get; } = [];
    public List<Token> Notes { get; private init; } = [];

    public Token Name => Words is [var name] ? name : throw head.Error($"\"{head.Text}\" needs one name");

    public static List<ScoreLine> ReadAll(string file)
    {
        var lines = new List<ScoreLine>();
        foreach (var (index, whole) in File.ReadLines(file).Index())
        {
            var text = whole.Split("//")[0].Trim();
            if (text == "") continue;
            var halves = text[0] == '|' ? ["", text] : text.Split(':', 2);
            var (front, notes) = (halves[0], halves.ElementAtOrDefault(1) ?? "");
            if (front != "") lines.Add(Read(Tokens(front)));
            if (lines.Count == 0) throw new DocumentException(file, index + 1, "these notes belong to nothing");
            lines[^1].Notes.AddRange(Tokens(notes));

            Token[] Tokens(string words) =>
                [.. from word in words.Split(' ') where word != "" select new Token(word, file, index + 1)];
        }
        return lines;
    }

    /// <summary>Takes the settings of another line, but for those that it has itself.</summary>
    public ScoreLine Inherit(ScoreLine? other)
    {
        foreach (var (name, value) in other?._settings ?? []) _settings.TryAdd(name, value);
        return this;
    }

    /// <summary>A line with the settings of this one and the notes of another.</summary>
    public ScoreLine Repeat(ScoreLine original, Token name) =>
        new ScoreLine(name) { Notes = original.Notes }.Inherit(this).Inherit(original);

    public Token? Find(string name)
    {
        _asked.Add(name);
        return _settings.TryGetValue(name, out var value) ? value : null;
    }

    /// <summary>Reads a setting that no other line is to inherit.</summary>
    public Token? Take(string name) => _settings.Remove(name, out var value) ? value : null;

    public float[] Numbers(string name, float least, float most) => Find(name) is { } list
        ? Array.ConvertAll(list.Text.Split(','), item => Number(list with { Text = item }, name, least, most))
        : [];

    public float? Number(string name, float least, float most) =>
        Find(name) is { } value ? Number(value, name, least, most) : null;

    /// <summary>To be called when all that the line may say has been asked for.</summary>
    public void RefuseOthers()
    {
        foreach (var (name, value) in _settings.Where(setting => !_asked.Contains(setting.Key)))
            throw value.Error($"\"{head.Text}\" has no setting \"{name}\"{NearMiss.Hint(name, _asked)}");
    }

    private static ScoreLine Read(Token[] tokens)
    {
        var line = new ScoreLine(tokens[0]);
        foreach (var token in tokens[1..])
        {
            if (token.Text.Split('=', 2) is [var name, var value]) line._settings[name] = token with { Text = value };
            else line.Words.Add(token);
        }
        return line;
    }

    private static float Number(Token value, string name, float least, float most) =>
        float.TryParse(value.Text, CultureInfo.InvariantCulture, out var number) && number >= least && number <= most
            ? number
            : throw value.Error($"{name} is a number from {least} to {most}, not \"{value.Text}\"");
}
