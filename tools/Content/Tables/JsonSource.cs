using System.Text.Json;

namespace Tarnel.Content.Tables;

/// <summary>A value with the place it stands at: long, double, bool, string, a list or a list of named values.</summary>
public sealed record SourceValue(object Value, string File, int Line)
{
    public IReadOnlyList<SourceValue> Items => Value as List<SourceValue> ?? throw Error("a list belongs here");

    public IReadOnlyList<(string Name, SourceValue Value)> Fields =>
        Value as List<(string, SourceValue)> ?? throw Error("an object belongs here");

    public string Text => Value as string ?? throw Error("a text belongs here");

    public SourceException Error(string text) => new(new Problem(File, Line, text));
}

public sealed class SourceException(Problem problem) : Exception(problem.ToString())
{
    public Problem Problem { get; } = problem;
}

/// <summary>Reads JSON with comments, and keeps the line of each value.</summary>
public static class JsonSource
{
    private static readonly JsonReaderOptions s_options = new()
    {
        CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true,
    };

    public static SourceValue Read(string file) => Read(file, File.ReadAllBytes(file));

    public static SourceValue Read(string file, byte[] json)
    {
        var lines = new LineCounter(json);
        var reader = new Utf8JsonReader(json, s_options);
        try
        {
            reader.Read();
            return Value(ref reader, file, lines);
        }
        catch (JsonException e)
        {
            throw new SourceException(new Problem(file, (int)(e.LineNumber ?? 0) + 1, e.Message));
        }
    }

    private static SourceValue Value(ref Utf8JsonReader reader, string file, LineCounter lines)
    {
        var line = lines.At(reader.TokenStartIndex);
        object? value = reader.TokenType switch
        {
            JsonTokenType.StartObject => Fields(ref reader, file, lines),
            JsonTokenType.StartArray => Items(ref reader, file, lines),
            JsonTokenType.String => reader.GetString(),
            JsonTokenType.Number => reader.TryGetInt64(out var whole) ? (object)whole : reader.GetDouble(),
            JsonTokenType.True => true,
            JsonTokenType.False => false,
            _ => null,
        };
        return new SourceValue(value ?? throw new SourceException(new Problem(file, line, "null is no value")), file, line);
    }

    private static List<(string, SourceValue)> Fields(ref Utf8JsonReader reader, string file, LineCounter lines)
    {
        var fields = new List<(string Name, SourceValue)>();
        while (reader.Read() && reader.TokenType != JsonTokenType.EndObject)
        {
            var name = reader.GetString()!;
            reader.Read();
            var value = Value(ref reader, file, lines);
            if (fields.Exists(field => field.Name == name)) throw value.Error($"'{name}' stands here twice");
            fields.Add((name, value));
        }
        return fields;
    }

    private static List<SourceValue> Items(ref Utf8JsonReader reader, string file, LineCounter lines)
    {
        var items = new List<SourceValue>();
        while (reader.Read() && reader.TokenType != JsonTokenType.EndArray) items.Add(Value(ref reader, file, lines));
        return items;
    }

    /// <summary>Turns rising places into line numbers in one pass.</summary>
    private sealed class LineCounter(byte[] json)
    {
        private int _place;
        private int _line = 1;

        public int At(long place)
        {
            _line += json.AsSpan(_place, (int)place - _place).Count((byte)'\n');
            _place = (int)place;
            return _line;
        }
    }
}
