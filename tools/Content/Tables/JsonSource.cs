/*
 * Turns a JSON file into a tree of SourceValue, each with its file and line, so that a later check
 * can still say where a wrong value stands. Read parses the file and Convert walks down the nodes.
 * The accessors of SourceValue throw a SourceException when the value is of another kind;
 * RowReader catches it entry by entry and keeps its Problem.
 */
using System.Globalization;
using System.Text.Json;
using Tarnel.Engine.Documents;

namespace Tarnel.Content.Tables;

/// <summary>A value with the place it stands at: long, double, bool, string, a list or named values.</summary>
public sealed record SourceValue(object Value, string File, int Line)
{
    public IReadOnlyList<SourceValue> Items => Value as List<SourceValue> ?? throw Error("a list belongs here");

    /// <summary>
    /// The cast fits only the exact list type that Convert builds; the names of tuple members don't
    /// matter to it.
    /// </summary>
    public IReadOnlyList<(string Name, SourceValue Value)> Fields =>
        Value as List<(string, SourceValue)> ?? throw Error("an object belongs here");

    public string Text => Value as string ?? throw Error("a text belongs here");

    public SourceException Error(string text) => new(new Problem(File, Line, text));
}

public sealed class SourceException(Problem problem) : Exception(problem.ToString())
{
    public Problem Problem { get; } = problem;
}

/// <summary>Reads a document into plain values that keep their places.</summary>
public static class JsonSource
{
    public static SourceValue Read(string file)
    {
        try
        {
            return Convert(DataNode.Parse(File.ReadAllBytes(file), file));
        }
        catch (DocumentException e)
        {
            throw new SourceException(new Problem(e.File, e.Line, e.What));
        }
    }

    /// <summary>
    /// "12" becomes a long; "1.5", "1e3" and whole numbers too big for a long become a double. The
    /// cast to object keeps the long from being widened to a double.
    /// </summary>
    private static SourceValue Convert(DataNode node) => new(node.Kind switch
    {
        JsonValueKind.Object => node.Fields.Select(field => (field.Key, Convert(field.Value))).ToList(),
        JsonValueKind.Array => node.Items.Select(Convert).ToList(),
        JsonValueKind.String => node.Text,
        JsonValueKind.Number => long.TryParse(node.Text, CultureInfo.InvariantCulture, out var whole)
            ? whole
            : (object)double.Parse(node.Text, CultureInfo.InvariantCulture),
        JsonValueKind.Null => throw node.Error("null is no value"),
        _ => node.Kind == JsonValueKind.True,
    }, node.File, node.Line);
}
